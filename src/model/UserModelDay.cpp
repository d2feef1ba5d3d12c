// What begins anew each day. A flag in mDayDatas says that something has been reset or used today; a new day takes all
// flags away.

#include "StaticData/StaticDungeon.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticHeroCard.h"
#include "StaticData/StaticPayShop.h"
#include "StaticData/StaticSevenDayTaskReward.h"
#include "StaticData/StaticTask.h"
#include "core/Constant.h"
#include "core/Goods.h"
#include "core/Routes.h"
#include "core/Utils/Time.h"
#include "core/WorldTimeManager.h"
#include "model/UserModel.h"
#include "rules/Heroes.h"
#include "rules/Tasks.h"

// May be called many times a day: the flags keep the daily resets from running twice. While the
// time can't be trusted nothing is reset, and the login time stays as it was.
void UserModel::CkeckDayData() {
    if (!WorldTimeManager::IsWorldTimeSafe()) return;
    int64_t now = WorldTimeManager::TimestampNow();
    bool isNewDay = Utils::GetLocalDaysInterval(now, mLashLoginTime) > 0;
    // The flags must go before ClearDayData, which skips each daily reset whose flag it finds.
    if (isNewDay) mDayDatas.clear();
    ClearDayData();
    // Set after the resets, because ClearPurchaseShopGoodsData still needs the previous time to
    // tell whether a week or month has ended.
    Change(mLashLoginTime) = now;
    // Sent last, so that listeners find the new day's data in place.
    if (isNewDay) MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_NEW_DAY);
}

void UserModel::AddDayData(const std::string& key, Value value) { Change(mDayDatas)[key] = std::move(value); }

void UserModel::ClearDayData() {
    auto daily = [this](const char* key, auto reset) {
        // The key's presence is what counts, not the value stored under it.
        if (mDayDatas.contains(key)) return;
        AddDayData(key);
        reset();
    };
    // The first use of the day sets the flag; until then it stays as at the day's beginning.
    auto untilUsed = [this](const char* key, auto reset) {
        // Sets no flag itself, so the reset is repeated at each check until something else sets
        // the key. Such a reset must therefore bear being run again.
        if (!mDayDatas.contains(key)) reset();
    };
    // Shown but not completed turns back to not shown; once completed, it stays shown.
    untilUsed(Constant::KEY_SHOW_FIVE_STAR, [&] { mIsShowFiveStar = mIsShowFiveStar && mIsCompleteFiveStar; });
    untilUsed(Constant::KEY_SIGN_IN, [&] { mIsSignIn = false; });
    daily(Constant::KEY_SHOP_ADS_BOX_TIMES, [&] { RefillShopBoxes(); });
    daily(Constant::KEY_LOGIN_DAY_COUNT, [&] {
        Add(mLoginDayCount, 1);
        // The day is counted even during loading, but the tasks hear of it only when loading is
        // finished.
        if (mIsLoadFinish) GameFunction::ExecTaskEvent(TaskType::LoginDayCount);
    });
    daily(Constant::KEY_7_DAY_CHALLENGE_TASK, [&] { RefreshChallengeDayIndex(); });
    untilUsed(Constant::KEY_SHIP_COMPASS_TIMES, [&] { mShipCompassAdCount = 0; });
    untilUsed(Constant::KEY_CABINBUILD_MULT_SPEED, [&] { mCabinBuildMultSpeedAdCount = 0; });
    untilUsed(Constant::KEY_SEAMAP_TIMES, [&] { mSeaMapAdCount = 0; });
    daily(Constant::KEY_HERO_BADGE_SHOP_REFRESH, [&] { RefreshHeroBadgeShop(); });
    daily(Constant::KEY_DUNGEON_TIMES_REFRESH, [&] {
        for (auto& [type, dungeon] : mDungeonInfos) dungeon.entryTimes = 0;
    });
    daily(Constant::KEY_DUNGEON_REWARD_REFRESH, [&] { InitDungeonRewardInfo(); });
    daily(Constant::KEY_LIMIT_ACTIVE_ONLINE, [&] { ClearActiveDayOnLineTime(); });
    daily(Constant::KEY_LIMIT_ACTIVE_GOFISHING, [&] { InitGoFishingDayTask(); });
    untilUsed(Constant::KEY_SHOP_HERO_BOX_SHARE_TIMES, [&] { mShopHeroShareTimes = 0; });
    // Relies on mLashLoginTime still holding the previous check, so it must run before
    // CkeckDayData renews it.
    daily(Constant::KEY_SHOP_GOODS_DATAS, [&] { ClearPurchaseShopGoodsData(); });
    daily(Constant::KEY_GIFT_PUST_TIMES, [&] {
        for (auto& [id, gift] : mGiftPushInfos) gift.pushTimes = gift.coolTime = 0;
    });
    daily(Constant::KEY_THREE_DAY_GIFT_SIGN, [&] {
        for (auto& [id, gift] : mThreeDayGiftInfos) gift.isSigin = false;
    });
    daily(Constant::KEY_VIP_DAY_REWARD, [&] { mVipDayGifts.clear(); });
    daily(Constant::KEY_DAY_ADS_TIMES, [&] { mDayAdsTimes = 0; });
    untilUsed(Constant::KEY_DAYILY_AD_RESOURCE_TIMES, [&] { mDailyAdResourcreBuyTimes = 0; });
    untilUsed(Constant::KEY_FLEET_ALCHEMY_DAY_TIMES, [&] { FleetClearAlchemy(); });
    untilUsed(Constant::KEY_FUNCTION_DAY_ADS_TIMES, [&] { mFunctionDayAds.clear(); });
    untilUsed(Constant::KEY_SIDE_BAR_REWARD, [&] { mIsReciveSideBarReward = false; });
}

// The last day lasts until all chests of the round are taken.
void UserModel::RefreshChallengeDayIndex() {
    // Each entry maps a chest's id to whether it was taken. A round without chests counts as all
    // taken.
    bool isAllTaken = std::ranges::all_of(mChallengeTaskRoundRewards, [](auto& chest) { return chest.second; });
    // Moves one day per call, however long the player was away. Day 6 becomes 7; day 7 stays 7
    // while a chest is left, and otherwise becomes day 1 of the next round.
    if (mChallengeTaskDayIndex < 7) {
        ++mChallengeTaskDayIndex;
    } else if (isAllTaken) {
        mChallengeTaskDayIndex = 1;
        Add(mChallengeTaskRoundIndex, 1);
        // Comes after the round has been raised, since tasks and chests are looked up by that
        // number.
        InitChallengeTaskData();
    }
    MeasureChallengeTasks();
}

// Sets up the round that mChallengeTaskRoundIndex names: no points, its tasks, and its chests as
// not taken. The day index is left to the caller.
void UserModel::InitChallengeTaskData() {
    ClearProps(Constant::ChallengeTaskRewardPoint);
    AddTasks(mAllChallengeTaskInfos, StaticDataInterface::Task->GetChallengeTaskByRound(mChallengeTaskRoundIndex, -1));
    mChallengeTaskRoundRewards.clear();
    for (auto* chest : StaticDataInterface::SevenDayTaskReward->GetTaskRewardByRound(mChallengeTaskRoundIndex))
        mChallengeTaskRoundRewards.Add(chest->Id, false);
    // A round set up outside the daily reset has its first day today. Without the flag the next
    // ClearDayData would move it on to day 2.
    AddDayData(Constant::KEY_7_DAY_CHALLENGE_TASK);
}

void UserModel::RefreshHeroBadgeShop() {
    mHeroBadgeShopInfos.clear();
    int slot = 0;
    for (auto& heroType : RandomHelper::RandomSortList(GameFunction::GetHeroBadgeShopInfos())) {
        // Counted before the check, so a type without a card or hero leaves a gap: if the second
        // of three is missing, slots 1 and 3 are filled.
        ++slot;
        auto* card = StaticDataInterface::HeroCard->GetHeroCardDataByHeroType(heroType);
        auto* hero = StaticDataInterface::Hero->GetMinStarDataByHeroID(heroType);
        if (card && hero) mHeroBadgeShopInfos.Add(slot, {slot, hero->ID, false, card->CostHeroBadgeCount});
    }
    // A refresh asked for during the day also stands for the daily one, which then won't replace
    // the new offers.
    AddDayData(Constant::KEY_HERO_BADGE_SHOP_REFRESH);
}

// Only dungeons at each type's current unlockDiff get an entry, set to true; what was there for
// other difficulties is gone.
void UserModel::InitDungeonRewardInfo() {
    mDungeonRewardInfos.clear();
    for (auto& [type, dungeon] : mDungeonInfos)
        for (int id : StaticDataInterface::Dungeon->GetDungeonIDsByTypeAndDiff(type, dungeon.unlockDiff))
            mDungeonRewardInfos[id] = true;
}

// Used by the new day and by ClearActiveOnLineData alike. The Change on the list marks the record
// for the time as well.
void UserModel::ClearActiveDayOnLineTime() {
    mActiveDayOnLineTime = 0;
    Change(mReceiveActiveDayOnLineTaskReward).clear();
}

void UserModel::ClearPurchaseShopGoodsData() {
    using namespace std::chrono;
    // Cut down to whole days, so the hour of a purchase or login plays no part in the comparisons
    // below.
    auto dayOf = [](int64_t time) { return floor<days>(Utils::TimestampToDateTime(time, 8)); };
    // Gives the Monday that begins the week. The weekday difference runs from 0 to 6: Wednesday
    // goes back 2 days and Sunday 6, so Sunday and the Monday after it fall in different weeks.
    auto weekOf = [](auto day) { return day - (weekday(day) - Monday); };
    // Year and month together, so the same month a year later counts as another one.
    auto monthOf = [](auto day) { return year_month_day(day).year() / year_month_day(day).month(); };
    auto today = dayOf(WorldTimeManager::TimestampNow()), last = dayOf(mLashLoginTime);  // when it was last done
    for (auto& [id, bought] : mPurchaseGoodsInfos) {
        auto* offer = StaticDataInterface::PayShop->GetPayShop(id);
        // Purchases whose offer is no longer in the table keep their count.
        if (!offer) continue;
        // Needs no date comparison, because the day's flag already limits this method to one run a
        // day. Offers with a RefreshType other than 1, 2 or 3 are never reset here.
        bool isDaily = offer->RefreshType == 1;
        bool isWeekly = offer->RefreshType == 2 && weekOf(today) != weekOf(last);
        bool isMonthly = offer->RefreshType == 3 && monthOf(today) != monthOf(last);
        if (isDaily || isWeekly || isMonthly) bought.buyTimes = 0;
    }
}
