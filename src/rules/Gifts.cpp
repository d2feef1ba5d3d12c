/*
 * Decides from the shop table and the player's state which offers may appear and which rewards
 * wait. An event enters at NotifyGiftPush, which tests the offers with GiftIsDuringPush and hands
 * one of the fitting ones to AutoOpenGiftPush to be shown. The tests of ownership build on each
 * other, from a single good in IsAboard through HasOwnedContent and IsPartOwned up to
 * IsOfferShown. Nothing is remembered here between calls, so an answer holds only until UserModel
 * or the clock changes.
 */
#include "rules/Gifts.h"

#include "StaticData/StaticBattlePass.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticLimitActive.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Gifts.h"
#include "core/Dialogs.h"
#include "core/Goods.h"
#include "core/Utils/Parse.h"
#include "core/Utils/Time.h"
#include "core/WorldTimeManager.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "platform/DataAnalyticsManager.h"
#include "rules/Fleet.h"
#include "rules/Goods.h"
#include "rules/Guns.h"
#include "rules/Unlock.h"
#include "ui/DialogManager.h"

namespace {

using namespace StaticDataInterface;

// In milliseconds, as are the timestamps it is added to: 24 * 60 * 60 * 1000.
constexpr int64_t kDay = 86'400'000;

// Of year/month/day at UTC+8.
std::optional<int64_t> StartOfDay(std::string_view date) {
    // Text without exactly three parts, or a day that its month doesn't have, gives no value
    // instead of a wrong timestamp. IsOnSale then takes the offer as not on sale.
    auto parts = Utils::ParseIntStrings(date, '/');
    if (parts.size() != 3) return std::nullopt;
    std::chrono::year_month_day day{std::chrono::year(parts[0]), std::chrono::month(unsigned(parts[1])),
                                    std::chrono::day(unsigned(parts[2]))};
    if (!day.ok()) return std::nullopt;
    return Utils::DateTimeToTimestamp(std::chrono::local_days(day), 8);
}

bool IsOnSale(const Static_PayShop_t& offer) {
    auto start = StartOfDay(offer.StartTime), lastDay = StartOfDay(offer.EndTime);
    int64_t now = WorldTimeManager::TimestampNow();
    // The last day counts in full, hence the added day. An offer that starts and ends on the same
    // date is on sale for 24 hours.
    return start && lastDay && *start <= now && now < *lastDay + kDay;
}

// An empty key means that there is no condition. A caller for whom "open" is bad news, as with
// LockKey, must therefore check for an empty key first.
bool IsOpen(std::string_view key) { return key.empty() || GameFunction::IsUnlockFunction(key, false); }

bool IsBought(std::string_view offerID) { return UserModel::Instance().mPurchaseGoodsInfos.contains(offerID); }

// A sailor, a skin that can't get any better, the gun in a crate, or another dock once the whole fleet is built.
bool IsAboard(GoodsType type, const std::string& id) {
    if (type == GoodsType::Hero) return GameFunction::IsAlreadyHasHero(id);
    if (type == GoodsType::FleetSkin) return GameFunction::IsFleetSkinComplete(id);
    // This ID is recognised whatever its type, so it comes before the lookup of props.
    if (id == "BuildQueueUp") return GameFunction::IsFleetComplete();
    auto* prop = type == GoodsType::Props ? Props->GetProps(id) : nullptr;
    // Of the other props only gun crates can count as owned. Gold or wood in an offer never hides
    // it.
    return prop && PropType(prop->Type) == PropType::GunTechnology && !GameFunction::JudgeGunIsNew(prop->Parameter);
}

// Whoever could follow this invitation.
bool IsEverybodyAboard(const std::string& invitation) {
    auto* prop = Props->GetProps(invitation);
    // Parameter is the quality and is compared as text, so it must be written as std::to_string
    // writes it. One missing sailor of that quality is enough to make this false. With no sailor
    // of that quality at all it is true.
    return prop && PropType(prop->Type) == PropType::RandomHero && std::ranges::all_of(Hero->Rows(), [&](auto* hero) {
               return std::to_string(hero->Quality) != prop->Parameter || IsAboard(GoodsType::Hero, hero->HeroTypeID);
           });
}

// The position is the number of the VipType, and both conversions below rely on it. A new ID must
// go in at the place that its enum value has.
constexpr std::string_view kVipIDs[] = {"",        "AdsVip1", "AdsVip2",   "AdsVip3",
                                        "AdsVip4", "AdsVip5", "VipGroup1", "VipGroup2"};  // by VipType

}  // namespace

namespace GameFunction {

// --- Offers that the game shows by itself

void NotifyGiftPush(GiftPushType type, const GiftPushParameters& parameters) {
    // Holds the fitting offers that share the highest priority so far. If offers of priority 2, 5,
    // 3 and 5 all fit, the 2 is dropped for the first 5, the 3 is skipped, and one of the two 5s
    // is drawn.
    std::vector<const Static_PayShop_t*> best;
    for (auto* offer : PayShop->Rows()) {
        if (!best.empty() && offer->PushPriority < best[0]->PushPriority) continue;
        if (!GiftIsDuringPush(offer->ID, type, parameters)) continue;
        // Cleared only after the offer has passed the test. An important offer that doesn't fit
        // must not push out those that do.
        if (!best.empty() && offer->PushPriority > best[0]->PushPriority) best.clear();
        best.push_back(offer);
    }
    if (!best.empty()) AutoOpenGiftPush(RandomHelper::RandomItem(best)->ID);
}

bool GiftIsDuringPush(std::string_view giftID, GiftPushType type, const GiftPushParameters& parameters) {
    auto& player = UserModel::Instance();
    auto* offer = PayShop->GetPayShop(giftID);
    if (!offer) return false;
    auto* bought = player.mPurchaseGoodsInfos.Find(giftID);
    auto* push = player.mGiftPushInfos.Find(giftID);
    // PushType and PushContionue run in parallel, so this position also finds the condition for
    // the event. If it equals the size, the offer doesn't react to this event.
    size_t at = std::ranges::find(offer->PushType, int(type)) - offer->PushType.begin();
    // A SellTimes of -1 sets no limit. UnlockKey must be open and LockKey, if there is one, must
    // not be. An offer still cooling down from its last push stays away, as does one of which the
    // player owns a part.
    if ((offer->SellTimes != -1 && bought && bought->buyTimes >= offer->SellTimes) || at == offer->PushType.size() ||
        !IsOpen(offer->UnlockKey) || (!offer->LockKey.empty() && IsOpen(offer->LockKey)) || !IsOnSale(*offer) ||
        (push && push->coolTime > 0) || IsPartOwned(*offer))
        return false;

    // The list of conditions may be shorter than that of events, and what is missing counts as 0.
    int condition = at < offer->PushContionue.size() ? Utils::IntParseByString(offer->PushContionue[at]) : 0;
    switch (type) {
        case GiftPushType::Gold_Not_Enough:
        case GiftPushType::Wood_Not_Enough:
        case GiftPushType::Food_Not_Enough:
        case GiftPushType::Technology_Not_Enough:
            // The present shortage is counted in. With a condition of 3, the offer fits once
            // pushTimes has reached 2, and without a record it starts from 0.
            return (push ? push->pushTimes : 0) + 1 >= condition;
        case GiftPushType::Gift_Unlock: {
            auto* feature = Unlock->GetUnlockValue(offer->UnlockKey);
            // It isn't enough that the feature is open. What was just unlocked must be this
            // offer's own condition, the same in kind and in value, or each unlocking would call
            // up older offers too.
            auto* opened = feature ? parameters.Find(UnlockFunticonType(feature->Type)) : nullptr;
            return opened && *opened == feature->Parameter;
        }
        case GiftPushType::PassChapter:
            // A negative condition fits after any chapter, any other only while exactly that
            // chapter is the unlocked one.
            return condition < 0 || condition == player.mUnlockChapterID;
        case GiftPushType::None:
            return false;
        default:
            return true;
    }
}

void AutoOpenGiftPush(const std::string& giftID) {
    auto* offer = PayShop->GetPayShop(giftID);
    if (!offer) return;
    const char* dialog = nullptr;
    // The names of the keys are part of what each dialog receives. The three-day dialog gets
    // giftID where the others get GiftId, so they can't be merged.
    Parameters parameters = {{"isNotifyPushGift", true}, {"GiftId", giftID}};
    switch (offer->GiftType) {
        case 1:
            dialog = Constant::NewVipPushDialog;
            parameters = {{"VIPType", GetVipTypeByVipID(giftID)}};
            break;
        case 2:
            dialog = Constant::ThreeDayDialog;
            parameters = {{"isNotifyPushGift", true}, {"giftID", giftID}};
            break;
        case 3:
        case 4:
            dialog = Constant::CommonPushGiftDialog;
            break;
        case 6:
        case 7:
            dialog = Constant::PreferentialGiftMsgDialog;
            break;
        case 9:
            dialog = Constant::BattlePassDialog;
            parameters = {};
            break;
        // A kind without a dialog leaves here, before a push is recorded for it.
        default:
            return;
    }
    // Before they open, since the dialogs show what comes with the push. The three-day one records it itself.
    if (offer->GiftType != 2) ApiHelper::AddGiftPushInfo(giftID);
    // The battle pass opens at once whatever its IsPop says. The others wait in the queue of
    // RunningManager unless IsPop is 1.
    if (offer->IsPop == 1 || offer->GiftType == 9)
        DialogManager::Instance().CreateDialog(dialog, parameters);
    else
        RunningManager::Instance().AddDelayDialog(dialog, parameters, 0);
}

// --- Privileges

VipType GetVipTypeByVipID(std::string_view vipID) {
    auto* found = std::ranges::find(kVipIDs, vipID);
    // The empty ID would match the first entry, so it is ruled out separately. It and unknown IDs
    // give RemoveAD, which the caller can't tell from a real match.
    return found == std::end(kVipIDs) || vipID.empty() ? VipType::RemoveAD : VipType(found - kVipIDs);
}

std::string GetVipIDByVipType(VipType type) {
    // As size_t a negative value becomes huge, so this one comparison covers both ends of the
    // array.
    return size_t(type) < std::size(kVipIDs) ? std::string(kVipIDs[size_t(type)]) : "";
}

// The comparison serves as the index: 1 for these two, 0 for the rest.
int GetVipColorIndexByVipType(VipType type) { return type == VipType::OffLine || type == VipType::Fleet; }

std::string GetVipParameter(std::string_view propID) {
    // What decides is that the prop has an entry in mProps. Its count isn't looked at.
    auto* prop = UserModel::Instance().mProps.contains(propID) ? Props->GetProps(propID) : nullptr;
    return prop ? prop->Parameter : "";
}

void OpenPrivileges() {
    auto isShown = [](const char* config) {
        auto* pair = PayShop->GetPayShop(Configs->GetDataById(config));
        // A config that names no offer counts as a pair not shown.
        return pair && IsOfferShown(*pair);
    };
    bool isAnyShown = isShown("VipGiftId1") || isShown("VipGiftId2");
    DialogManager::Instance().CreateDialog(isAnyShown ? Constant::PrivilegeDialog : Constant::NewPrivacyDialog);
}

float GetResourcesPct() { return Utils::FloatParseByString(GetVipParameter("VipResourceUp")); }

// --- What the player has bought and taken

bool IsBuyVip(std::string_view purchaseID) { return IsBought(purchaseID); }
bool IsSoldOut(const Static_PayShop_t& offer) {
    auto* bought = UserModel::Instance().mPurchaseGoodsInfos.Find(offer.ID);
    // With a SellTimes of 0 or less, an offer is never sold out here.
    return bought && offer.SellTimes > 0 && bought->buyTimes >= offer.SellTimes;
}
bool HasOwnedContent(const Static_PayShop_t& offer) {
    // Types and IDs belong together by position, and what the longer list has beyond the shorter
    // is ignored.
    for (size_t i = 0; i < std::min(offer.RewardTypes.size(), offer.RewardIds.size()); ++i)
        if (IsAboard(GoodsType(offer.RewardTypes[i]), offer.RewardIds[i])) return true;
    // Who comes along is drawn when the offer begins, among those who are missing.
    if (auto* push = UserModel::Instance().mGiftPushInfos.Find(offer.ID))
        return std::ranges::any_of(push->rewardInfos, [](auto& goods) { return IsAboard(goods.type, goods.ID); });
    // Reached only without a push record, when nobody has been drawn yet. The offer then counts as
    // owned only if one of its invitations could bring nobody new.
    return std::ranges::any_of(offer.ExtraRewardIds, IsEverybodyAboard);
}
bool IsPartOwned(const Static_PayShop_t& offer) {
    // RewardIds may hold the IDs of other offers, which is how a pair names its halves. Each one
    // is therefore also looked up among the purchases.
    return std::ranges::any_of(offer.RewardIds, IsBought) || HasOwnedContent(offer);
}
// The purchase is asked first. Once bought, an offer's own goods make it partly owned, and it
// would otherwise vanish for its owner.
bool IsOfferShown(const Static_PayShop_t& offer) { return IsBought(offer.ID) || !IsPartOwned(offer); }
bool IsVipDayRewardDue(std::string_view vipID) {
    auto* offer = IsBought(vipID) ? PayShop->GetPayShop(vipID) : nullptr;
    return offer && PayShop->GetPayShop(offer->DayRewardGiftID) && !IsGetDayVipGift(vipID);
}
bool IsAnyVipDayRewardDue() { return std::ranges::any_of(kVipIDs, IsVipDayRewardDue); }
bool IsBuyThreeDayGift(std::string_view giftID) { return IsBought(giftID); }
bool IsThreeDayGiftDue(std::string_view giftID) {
    auto* gift = IsBought(giftID) ? UserModel::Instance().mThreeDayGiftInfos.Find(giftID) : nullptr;
    // The gift runs for three days. After that an entry may remain, but nothing is due from it.
    return gift && !gift->isSigin && gift->dayIndex <= 3;
}

std::vector<std::string> GetThreeDayGifts() {
    std::vector<std::string> gifts;
    for (auto* config : {"ThreeDayGiftId1", "ThreeDayGiftId2"}) {
        auto* offer = PayShop->GetPayShop(Configs->GetDataById(config));
        if (offer && IsOfferShown(*offer)) gifts.push_back(offer->ID);
    }
    return gifts;
}

std::vector<std::string> GetPreferentialGifts() {
    constexpr int sailor = 6, gun = 7;
    std::vector<std::string> gifts;
    for (auto& [id, push] : UserModel::Instance().mGiftPushInfos) {
        // What is over is still known until it may come again.
        bool isOver = push.limitTime <= 0 && push.coolTime > 0;
        // An offer is over only when its time has run out and it is cooling down. With both at 0
        // it still counts.
        auto* offer = isOver ? nullptr : PayShop->GetPayShop(id);
        if (offer && (offer->GiftType == sailor || offer->GiftType == gun) && !IsPartOwned(*offer)) gifts.push_back(id);
    }
    return gifts;
}

bool IsHaveFreGift() {
    auto* taken = UserModel::Instance().mPurchaseGoodsInfos.Find(Constant::FreeGift);
    return !taken || taken->buyTimes == 0;
}

bool IsGetDayVipGift(std::string_view giftID) {
    auto& taken = UserModel::Instance().mVipDayGifts;
    return std::ranges::find(taken, giftID) != taken.end();
}

std::string GetCurChapterGiftId() {
    std::string chosen;
    for (auto* offer : PayShop->GetPayShopByGiftType(4)) {
        // The order of the table matters. If the first is bought, the second and third are open
        // and the fourth is locked, the third is chosen, since later open ones replace earlier
        // ones. A locked offer is returned only if no open one was found before it.
        if (!IsOpen(offer->UnlockKey)) {
            if (chosen.empty()) return offer->ID;
        } else if (!IsBought(offer->ID)) {
            chosen = offer->ID;
        }
    }
    return chosen;
}

// --- Battle pass

bool IsBuyBattlePassReward() { return IsBought(Constant::BattlePassVIP); }

bool IsCanReceivedBattlePassReward(int chapterID, bool isFree, bool isShow) {
    auto& player = UserModel::Instance();
    auto* taken = player.mBattlePassRewardInfos.Find(chapterID);
    // The first reason that applies is the one shown. A chapter must lie below the unlocked one:
    // with 5 unlocked, 4 can be collected and 5 can't. The free and the paid reward are recorded
    // apart, so each can be taken once.
    const char* refusal = chapterID >= player.mUnlockChapterID                       ? "请先通关该章节即可领取奖励"
                          : !isFree && !IsBuyBattlePassReward()                      ? "请先购买战令特权"
                          : taken && (isFree ? taken->freeReward : taken->payReward) ? "奖励不能重复领取"
                                                                                     : nullptr;
    // With isShow off the question stays silent, which FindAvailableForCollectionIndex needs, as
    // it asks for row after row.
    if (refusal && isShow) DialogManager::Instance().AddTipDialog(refusal);
    return !refusal;
}

int FindAvailableForCollectionIndex() {
    for (auto* row : BattlePass->Rows()) {
        // The search stops at the first chapter not yet passed, so the rows must be in ascending
        // order of chapter.
        if (row->Chapter >= UserModel::Instance().mUnlockChapterID) return -1;
        if (IsCanReceivedBattlePassReward(row->Chapter, true, false) ||
            IsCanReceivedBattlePassReward(row->Chapter, false, false))
            return row->Chapter;
    }
    return -1;
}

bool IsHaveAvailableForCollection() { return FindAvailableForCollectionIndex() != -1; }

std::string GetActiveDuringDownTime(std::string_view activeID) {
    auto& player = UserModel::Instance();
    auto* row = LimitActive->GetActiveData(activeID);
    if (!RunningManager::Instance().FunctionActiveIsOpen || !player.mActiveIsStart || !row) return Translated("未开启");
    // The three columns are in days and follow one another. With 2, 3 and 5, the activity runs
    // from day 2 to day 5 of a cycle of 10. On day 13 the remainder is 3, so 2 days are left.
    int64_t start = row->StartCD * kDay, end = start + row->KeepTime * kDay, cycle = end + row->EndCD * kDay;
    int64_t time = WorldTimeManager::TimestampNow() - player.mActiveStartTimestampNow;
    // With all three columns at 0 there is no cycle, and the remainder would divide by zero.
    if (cycle != 0) time %= cycle;
    if (time < start) return Translated("未开启");
    return time > end ? Translated("已结束") : Utils::GetTimeDHMS((end - time) / 1000);
}

std::string GetActiveLeftText(std::string_view activeID) {
    // This is asked apart from the text before it. Both must agree on when the activity runs, or
    // the ending would land behind "未开启" or "已结束".
    bool isOn = RunningManager::Instance().IsDuringLimitActive(activeID) >= 0;
    return GetActiveDuringDownTime(activeID) + (isOn ? Translated("后结束") : "");
}

// --- Reports

void DataAnalyticsByDiamond(const std::vector<GoodsInfo>& goodsList, const std::string& changePosition) {
    // Each entry of diamonds is reported on its own, not their sum.
    for (auto& goods : goodsList)
        if (goods.type == GoodsType::Props && goods.ID == Constant::Diamond_ID)
            DataAnalyyticDiamondChange(changePosition, goods.count);
}

void DataAnalyyticDiamondChange(const std::string& changePosition, int64_t changeNum) {
    // The balance is read at the moment of the call. Whether it includes the change depends on the
    // caller having booked the change before.
    DataAnalyticsManager::DiamondChange(changePosition, changeNum,
                                        UserModel::Instance().PropCount(Constant::Diamond_ID));
}

}  // namespace GameFunction
