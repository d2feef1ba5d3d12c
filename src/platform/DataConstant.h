#pragma once
// How reports name the places in the game where an advertisement is shown or the number of diamonds changes.

namespace DataConstant {

inline constexpr char OffLine_Finish_gift_Ads[] = "钓鱼活动广告礼包";

inline constexpr char DiamondChange_Purchase[] = "充值";
inline constexpr char DiamondChange_ThreeDayGift[] = "三日豪礼";
inline constexpr char DiamondChange_Shop[] = "商城购买";

}  // namespace DataConstant
