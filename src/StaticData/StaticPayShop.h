#pragma once
// All offers: gift packs, privileges, pushed gifts, the goods of activities and the battle pass.

#include <algorithm>

#include "Table.h"

// What makes the game show an offer.
enum class GiftPushType {
    None,
    Gold_Not_Enough = 101,
    Wood_Not_Enough,
    Food_Not_Enough,
    Technology_Not_Enough,
    Gift_Unlock = 201,
    First_Day_Login,
    PassChapter,
    BattleLose,
    DrawHeroCard_Not_Enough,
    DrawGunCard_Not_Enough,
    Click_Battle_Scale = 301,
    Click_Auto_Battle
};
ENUM_NAMES(GiftPushType, None, Gold_Not_Enough, Wood_Not_Enough, Food_Not_Enough, Technology_Not_Enough, Gift_Unlock,
           First_Day_Login, PassChapter, BattleLose, DrawHeroCard_Not_Enough, DrawGunCard_Not_Enough,
           Click_Battle_Scale, Click_Auto_Battle)

// The privileges on sale, the last two in pairs.
enum class VipType { None, RemoveAD, Diamond, OffLine, ResourceCury, Fleet, RemoveAd_Fleet, Resource_Diamond };
ENUM_NAMES(VipType, None, RemoveAD, Diamond, OffLine, ResourceCury, Fleet, RemoveAd_Fleet, Resource_Diamond)

// How an offer is paid for.
enum class Currency { Money = 1, Diamond, Gold, Advertisement };

struct Static_PayShop_t {
    std::string ID, Name;
    int GiftType = 0;  // 1 privilege, 2 three days, 3 good value, 4 chapter, 5 diamonds, 6 and 7 pushed, 9 battle pass,
                       // 10 fishing, 11 crew, 1001 free
    std::string StartTime;
    std::string EndTime;    // year/month/day at UTC+8, the last day included
    int LimitDownTime = 0;  // minutes
    int IsLoopTime = 0;
    int CurrencyType = 0;  // Currency
    int SellPrice = 0;
    int FakePrice = 0;    // the price crossed out, in cents
    float Favorable = 0;  // how much cheaper it is, in percent
    int ShowDownTime = 0;
    int SellTimes = 0;  // -1: without limit
    std::string UnlockKey, LockKey;
    std::string DayRewardGiftID;  // the offer that an owner gets every day
    std::string OptionalGift;     // the offer of which this is a variant
    int PushPriority = 0;
    std::vector<int> PushType;               // GiftPushType
    std::vector<std::string> PushContionue;  // a condition for each push type
    int IsPop = 0;
    int PushCD = 0;  // seconds
    std::vector<int> BuyOpenLapse;
    int ActiveDate = 0;
    int RefreshType = 0;  // may be bought again 1 daily, 2 weekly, 3 monthly
    std::vector<int> RewardTypes;
    std::vector<std::string> RewardIds;
    std::vector<int> IsHide;  // for each reward
    std::vector<int64_t> RewardCounts;
    std::vector<int64_t> FirstGiveCounts;  // more of each reward with the first purchase
    std::vector<int> ExtraRewardTypes;
    std::vector<std::string> ExtraRewardIds;
    std::vector<int64_t> ExtraRewardCounts;
    std::string RewardIcon, CurrencyIcon, Describe, ShorthandDescribe;
    FIELDS(ID, Name, GiftType, StartTime, EndTime, LimitDownTime, IsLoopTime, CurrencyType, SellPrice, FakePrice,
           Favorable, ShowDownTime, SellTimes, UnlockKey, LockKey, DayRewardGiftID, OptionalGift, PushPriority,
           PushType, PushContionue, IsPop, PushCD, BuyOpenLapse, ActiveDate, RefreshType, RewardTypes, RewardIds,
           IsHide, RewardCounts, FirstGiveCounts, ExtraRewardTypes, ExtraRewardIds, ExtraRewardCounts, RewardIcon,
           CurrencyIcon, Describe, ShorthandDescribe)
};

class StaticPayShop : public KeyedTable<"PayShop", &Static_PayShop_t::ID> {
  public:
    const Row* GetPayShop(std::string_view payShopID) const { return Find(payShopID); }
    const OrderedMap<std::string, Row>& GetAllDatas() const { return All(); }
    // Without the variants of other offers.
    std::vector<const Row*> GetPayShopByGiftType(int t) const {
        return Where([&](auto& row) { return row.GiftType == t && row.OptionalGift.empty(); });
    }
    // The packs that hold this offer.
    std::vector<const Row*> GetPayShopByChildReward(std::string_view payShopID) const {
        return Where([&](auto& row) { return std::ranges::count(row.RewardIds, payShopID) > 0; });
    }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticPayShop> PayShop;
}
