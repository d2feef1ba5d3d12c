#pragma once
// The offers of the shop: when the game shows one by itself, what the player owns of them, and what privileges and the
// battle pass give them.

#include "StaticData/StaticPayShop.h"
#include "StaticData/StaticUnlock.h"
#include "model/GoodsInfo.h"

namespace GameFunction {

// --- Offers that the game shows by itself
// What has just been unlocked, by the kind of its condition.
using GiftPushParameters = OrderedMap<UnlockFunticonType, std::string>;
// Something has happened that may call for an offer. The most important one that fits is shown, at once or when the
// main screen is idle.
void NotifyGiftPush(GiftPushType type, const GiftPushParameters& parameters = {});
bool GiftIsDuringPush(std::string_view giftID, GiftPushType type, const GiftPushParameters& parameters = {});
void AutoOpenGiftPush(const std::string& giftID);

// --- Privileges
VipType GetVipTypeByVipID(std::string_view vipID);
std::string GetVipIDByVipType(VipType type);
int GetVipColorIndexByVipType(VipType type);
void OpenPrivileges();  // the two pairs, or all privileges where neither pair is shown any more
// A privilege is a prop whose Parameter says how much it gives; "" without it.
std::string GetVipParameter(std::string_view propID);
float GetResourcesPct();  // how much more food, wood and gold every grant brings, as a fraction

// --- What the player has bought and taken
bool IsBuyVip(std::string_view purchaseID);
bool IsSoldOut(const Static_PayShop_t& offer);        // bought as often as it may be
bool HasOwnedContent(const Static_PayShop_t& offer);  // its sailor or gun is on the ship already
bool IsPartOwned(const Static_PayShop_t& offer);      // the same, or an offer that it includes has been bought
// On sale, or still to be seen by its owner. Nobody is sold a pair of which they have a half.
bool IsOfferShown(const Static_PayShop_t& offer);
bool IsVipDayRewardDue(std::string_view vipID);  // today's goods of a privilege wait
bool IsAnyVipDayRewardDue();
bool IsBuyThreeDayGift(std::string_view giftID);
bool IsThreeDayGiftDue(std::string_view giftID);  // today's part of it waits
std::vector<std::string> GetThreeDayGifts();      // those that show
std::vector<std::string> GetPreferentialGifts();  // the sailors and guns that are on offer for a while
bool IsHaveFreGift();                             // the free gift still waits
bool IsGetDayVipGift(std::string_view giftID);
// The chapter offer that the shop shows: the last one open and not bought yet, else the next to open. "" without one.
std::string GetCurChapterGiftId();

// --- Battle pass
bool IsBuyBattlePassReward();
bool IsCanReceivedBattlePassReward(int chapterID, bool isFree, bool isShow);
int FindAvailableForCollectionIndex();  // the first chapter with a reward to take, or -1
bool IsHaveAvailableForCollection();

// How long an activity still lasts, or that it has not begun or is over.
std::string GetActiveDuringDownTime(std::string_view activeID);
std::string GetActiveLeftText(std::string_view activeID);  // the same as a sentence: "2d03h left"

// --- Reports of diamonds gained and spent
void DataAnalyticsByDiamond(const std::vector<GoodsInfo>& goodsList, const std::string& changePosition);
void DataAnalyyticDiamondChange(const std::string& changePosition, int64_t changeNum);

}  // namespace GameFunction
