/*
 * Holds constant texts in three groups and no logic. Those for advertisements are meant as the
 * adPosition of the advertisement reports, and those for diamonds as the changePosition of
 * DiamondChange. Being inline, each is one object shared by all files that include it.
 */
#pragma once
// How reports name the places in the game where an advertisement is shown, the number of diamonds changes or an offer
// is taken. The texts are the reports' own words and never translated. The two of the three-day gift differ.

namespace DataConstant {

// Advertisements
inline constexpr char AdPosition_EndBattle_ThreeReward[] = "关卡三倍奖励";
// Trying a lost level again and salvaging something from it, below, are separate offers and are
// counted apart.
inline constexpr char AdPosition_EndBattle_Retry[] = "关卡再次尝试";
inline constexpr char AdPosition_EndBattle_Salvaged[] = "关卡失败捞回";
inline constexpr char AdPosition_Shop_Hero_Ads_Box[] = "开启商店英雄广告宝箱";
inline constexpr char AdPosition_Shop_SeaMap_Ads_Box[] = "开启商店海图广告宝箱";
inline constexpr char AdPosition_Shop_Gold_Ads_Box[] = "开启商店元宝广告宝箱";
// The text names the advertisement for a fire on the ship.
inline constexpr char AdPosition_Event_Fire_Ads_Box[] = "船只失火广告";
inline constexpr char AdPosition_Event_Pub_Refresh[] = "酒馆刷新英雄";
inline constexpr char AdPosition_Event_Market_Refresh[] = "黑市刷新物品";
inline constexpr char AdPosition_Event_Altar_Ads_Buy[] = "祭坛广告购买";
inline constexpr char AdPosition_Event_Tribe_Ads_Buy[] = "友善部落广告购买";
// Buying and selling at the trading port have a text each, so the two can be compared.
inline constexpr char AdPosition_Event_Trade_Ads_Buy[] = "贸易港广告购入";
inline constexpr char AdPosition_Event_Trade_Ads_Sell[] = "贸易港广告出售";
inline constexpr char AdPosition_Mult_GetFishReward[] = "双倍钓鱼收获";
inline constexpr char AdPosition_Mult_GetCookReward[] = "双倍料理收获";
// Both belong to the shell game: this one opens more, the next one adds tries.
inline constexpr char AdPosition_SanYuan_Add_OpenCount[] = "三仙归洞多开";
inline constexpr char AdPosition_SanYuan_AddCount[] = "三仙归洞增加次数";
inline constexpr char AdPosition_GetEventPointCount[] = "事件广告";
inline constexpr char AdPosition_GetCompassAdCount[] = "罗盘恢复次数广告";
inline constexpr char AdPosition_GetPuzzleReward[] = "拼图广告奖励";
inline constexpr char AdPosition_MultSpeed_OnCabinBuild[] = "舱内藏品广告加速";
inline constexpr char AdPosition_SeaMap_OnTreasure[] = "宝藏内获取藏宝图";
inline constexpr char AdPosition_RefreshHero_OnShop[] = "刷新可兑换英雄";
inline constexpr char AdPosition_MultReward_OnDungeons[] = "波次双倍奖励";
inline constexpr char AdPosition_Refresh_OnBuyGun[] = "研发刷新火炮";
// From here on some names lack the AdPosition prefix, but they are places of advertisements all
// the same.
inline constexpr char FishTime_AddTime_Ads[] = "钓鱼观看广告增加时间";
inline constexpr char FishTime_BuyGift_Ads[] = "钓鱼观看广告购买礼包";
// Differs from AdPosition_Mult_GetFishReward in its last word only (奖励, not 收获). Reports count
// them as two places, so don't merge them.
inline constexpr char MuiltGet_FishReward_Ads[] = "双倍钓鱼奖励";
inline constexpr char AdPosition_Common_Ads_Buy_Item[] = "通用广告购买资源";
inline constexpr char Super_Supervisor_Ads[] = "超级激励";
inline constexpr char OffLine_Reward_Ads[] = "离线奖励";
// The text speaks of a gift pack in the fishing event, not of offline rewards as the line above
// does.
inline constexpr char OffLine_Finish_gift_Ads[] = "钓鱼活动广告礼包";

// Why the number of diamonds changed
inline constexpr char DiamondChange_GMAdd[] = "GM 获取";
// Diamonds from topping up with money, as opposed to 商城购买 below, a purchase in the shop.
inline constexpr char DiamondChange_Purchase[] = "充值";
inline constexpr char DiamondChange_ThreeDayGift[] = "三日豪礼";
inline constexpr char DiamondChange_MainTask[] = "主线任务";
inline constexpr char DiamondChange_SignIn[] = "签到";
inline constexpr char DiamondChange_Shop[] = "商城购买";
// Earned with the points of the seven-day tasks, and so kept apart from the main tasks and the
// daily sign-in.
inline constexpr char DiamondChange_7Day[] = "七日任务积分奖励";

// Where an offer was bought
inline constexpr char PurchasePosition_Shop[] = "商城";
inline constexpr char PurchasePosition_Vip[] = "特权";
inline constexpr char PurchasePosition_ThreeDayGift[] = "三日好礼";
inline constexpr char PurchasePosition_BattlePass[] = "战令";
inline constexpr char PurchasePosition_PreferentialGift[] = "特惠礼包";
inline constexpr char PurchasePosition_CommonPushGift[] = "推送礼包";
inline constexpr char PurchasePosition_Fish[] = "钓鱼礼包";
inline constexpr char PurchasePosition_HeroRecruitActivity[] = "招募礼包";

}  // namespace DataConstant
