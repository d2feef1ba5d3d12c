/*
 * Answers, for each kind of red notice, whether something waits for the player. Small tests
 * compare the player's state, read through a const reference, with the static tables. The table
 * kNotices ties a RedType to its test, to a condition for the feature being open and to a message.
 * FindRedNotice is the way in from outside: it hands out a row, and the caller runs the tests.
 * Some tests exclude each other on purpose, so that one matter does not light two notices.
 */
#include "RedNotices.h"

#include <algorithm>

#include "StaticData/StaticAdsAssistance.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticChapterProgressReward.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticDungeonType.h"
#include "StaticData/StaticFishTaskPointReward.h"
#include "StaticData/StaticFleetLevel.h"
#include "StaticData/StaticGunCardPool.h"
#include "StaticData/StaticGunType.h"
#include "StaticData/StaticOnlinePointTaskReward.h"
#include "StaticData/StaticPreFunctionReward.h"
#include "StaticData/StaticSevenDayTaskReward.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticShipPart.h"
#include "StaticData/StaticTask.h"
#include "actions/Heroes.h"
#include "core/Goods.h"
#include "core/Routes.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/BattleData.h"
#include "rules/Cabins.h"
#include "rules/Fleet.h"
#include "rules/Gifts.h"
#include "rules/Guns.h"
#include "rules/OffLine.h"
#include "rules/Ship.h"
#include "rules/Tasks.h"
#include "rules/Unlock.h"

using namespace StaticDataInterface;
using namespace GameFunction;

namespace {

const UserModel& Player() { return UserModel::Instance(); }

bool Contains(const auto& list, const auto& item) { return std::ranges::find(list, item) != list.end(); }

bool IsAnyCompleted(const OrderedMap<std::string, TaskInfo>& tasks) {
    return std::ranges::any_of(tasks, [](auto& task) { return task.second.taskStatus == TaskStatus::Completed; });
}

// A task's reward waits, or the next level.
bool FleetIsRed() {
    // At the highest level the notice stays off, even if a task is still marked as completed.
    return !FleetLevel->FleetLevelIsMax(Player().mFleetLevel) &&
           (IsAnyCompleted(Player().mFleetLevelTaskInfos) || FleetLevelTaskIsComplete());
}

// Points are saved up for the rewards of a list.
bool IsAnyPointReward(const auto& rewards, const std::vector<std::string>& taken, const char* points) {
    // Points are compared, not spent. With 60 points and rewards at 20, 50 and 100, of which the
    // first is taken, the one at 50 makes the notice red.
    return std::ranges::any_of(rewards, [&](auto* row) {
        return row->RequirePoint <= Player().PropCount(points) && !Contains(taken, row->Id);
    });
}

// The activity is a template argument because the table holds plain functions without parameters.
// A string literal cannot be such an argument, so the names have to be constants. An index of 0 or
// more means that the activity is running.
template <const char* activity>
bool IsOn() {
    return RunningManager::Instance().IsDuringLimitActive(activity) >= 0;
}

// --- Tasks and rewards

bool MainTaskIsRed() { return Player().mMainTaskStatus == TaskStatus::Completed; }

// Looks at the days from 1 up to and including the player's current one; later days do not count
// yet. After them come the chests of the round, which are paid for with points.
bool SevenTaskChallengeIsRed() {
    for (int day = 1; day <= Player().mChallengeTaskDayIndex; ++day)
        if (IsChallengeDayRed(day)) return true;
    return std::ranges::any_of(Player().mChallengeTaskRoundRewards, [](auto& chest) {
        // A chest already taken and a chest without a row both end up as null and are passed over.
        auto* row = chest.second ? nullptr : SevenDayTaskReward->GetSevenTaskReward(chest.first);
        return row && row->RequirePoint <= Player().PropCount(Constant::ChallengeTaskRewardPoint);
    });
}

bool SignInIsRed() { return !Player().mIsSignIn; }

bool IsAdsAssintance() {
    // AdsID serves as the number of advertisements needed: if the next row has 5, the notice turns
    // red at the fifth. Without a next row there is nothing left to earn.
    auto* next = AdsAssistance->GetNextTimesReward(Player().mReceiveAdsAsstanceTimes);
    return next && Player().mAdsAsstanceTimes >= next->AdsID;
}

bool PreGameIsRed() {
    return std::ranges::any_of(PreFunctionReward->GetAllData(), [](auto* row) {
        // The reward is due once the function it belongs to is unlocked, and until its Id is among
        // those received.
        return !Contains(Player().mPreFunctionRewardIDs, row->Id) && IsUnlockFunction(row->UnlockKey, false);
    });
}

bool ChapterRewardIsRed() {
    return std::ranges::any_of(ChapterProgressReward->GetAllData(), [](auto* row) {
        return row->ChapterID <= Player().mUnlockChapterID && !Contains(Player().mChapterProcessRewardIDs, row->Id);
    });
}

// Any one of three is enough: a point reward of the current round, a completed task or a completed
// achievement. The round picks the list, so rewards of other rounds are not considered.
bool GoFishIsRed() {
    return IsAnyPointReward(FishTaskPointReward->GetAllDataByRound(Player().mActiveGoFishingRound),
                            Player().mReceiveActiveGoFishingPointReward, Constant::GoFishingTaskPoint) ||
           IsAnyCompleted(Player().mGoFishingTaskInfos) ||
           IsAnyCompleted(Player().mActiveGoFishingAchievementTaskInfos);
}

// It also tells that the festival has begun, until the player has looked at it.
bool GoRecruitIsRed() {
    // The shift by one turns festival index 0 into 1. mSeenHeroFestival is compared in this
    // shifted form, so whoever stores it has to add the one too.
    int64_t festival = RunningManager::Instance().IsDuringLimitActive(Constant::Active_HeroScore) + 1;
    return Player().mSeenHeroFestival != festival || IsAnyCompleted(Player().mActiveHeroTaskInfos);
}

bool OnlineRewardIsRed() {
    return IsAnyPointReward(OnlinePointTaskReward->GetAllDatas(), Player().mReceiveActiveDayOnLinePointReward,
                            Constant::OnlineTimePoint) ||
           std::ranges::any_of(StaticDataInterface::Task->GetTasksByKind(TaskKind::OnLine), [](auto* task) {
               // The division drops the remainder: 299 gives 4, so a task that asks for 5 is due
               // from 300 on.
               return task->CompleteNumber <= Player().mActiveDayOnLineTime / 60 &&
                      !Contains(Player().mReceiveActiveDayOnLineTaskReward, task->ID);
           });
}

bool ThreeDayGiftIsRed() {
    // The two keys lead to the gift IDs in the configuration; one gift being due is enough.
    return std::ranges::any_of(std::array{"ThreeDayGiftId1", "ThreeDayGiftId2"},
                               [](auto* key) { return IsThreeDayGiftDue(Configs->GetDataById(key)); });
}

bool OffRewardTimeIsRed() { return Player().mOffLineRewardTime >= kOffLineRewardFrom; }

// --- The ship and her guns

bool IsBuildRed() {
    // While the whole ship can rise a stage this stays quiet, and the BuildUpStage row speaks
    // instead. Otherwise only parts on the Deck page count, and a part without a row is passed
    // over.
    return !IsBuildUpStage() && std::ranges::any_of(Player().mShipBuildInfos, [](auto& cabin) {
        auto* row = ShipBuild->GetDefaultShipBuildData(cabin.first);
        return row && row->BuildPageType == int(BuildPageType::Deck) && ShipBuildCanUpLv(cabin.first);
    });
}

bool IsCabinBuildRed() {
    // Three things count: a cabin that can be raised, a cabin that can take goods, and a reward
    // that can be collected. The last is asked once for all cabins, outside the loop.
    return std::ranges::any_of(ShipBuild->GetAllOneShipCabineBuildData(),
                               [](auto* row) {
                                   auto type = ShipBuildType(row->BuildTypeId);
                                   return CabinBuildIsCanUpLv(type, true) || CabinBuildIsCanAddGood(type);
                               }) ||
           CabinBuildIsCanGetReward();
}

bool IsGunNew() {
    return std::ranges::any_of(Player().mNewGunRedIds, [](auto& gun) { return gun.second; });
}

// A new gun is better than the worst one aboard: of qualities the lower number is the better.
bool IsChangeGunRed() {
    int worst = 100;
    for (auto& [slot, gun] : Player().mGunSlotInfos)
        if (auto* type = StaticDataInterface::GunType->GetGunTypeData(gun.gunID))
            worst = std::max(worst, type->Quality);
    return std::ranges::any_of(Player().mNewGunRedIds, [worst](auto& gun) {
        auto* type = gun.second ? StaticDataInterface::GunType->GetGunTypeData(gun.first) : nullptr;
        return type && type->Quality < worst;
    });
}

bool IsGunRed() {
    // While a gun is still marked as new, GunIsNew has the say and this test is false.
    return !IsGunNew() &&
           std::ranges::any_of(Player().mGunSlotInfos, [](auto& gun) { return GunIsUp(gun.second.gunSlot, false); });
}

// The quality follows from the furthest chapter unlocked. It is worked out anew at each call, so a
// new chapter can change the answer of both tests below.
int ShopQuality() { return Chapter->GetGunTechnologyQuality(Player().mUnlockChapterID); }
bool IsGunTechnologyNewQuality() { return !Contains(Player().mGunTechnologyUnlockQualitys, ShopQuality()); }
// A quality that is not yet in mGunTechnologyUnlockQualitys belongs to GunTechnologyNew, so this
// test waits until it is listed. Then it takes a card pool, enough technology points and at least
// one gun left to forge; points alone do not turn it red.
bool IsGunTechnologyRed() {
    auto* pool = GunCardPool->GetGunCardData(ShopQuality());
    return pool && !IsGunTechnologyNewQuality() &&
           Player().PropCount(Constant::TechnologyPoint) >= pool->CostTechnologyCount &&
           !GetGunsToForge(pool->ID).empty();
}

bool ShipPartUpIsRed() {
    return std::ranges::any_of(ShipPart->GetAllOneSuitDatas(), [](auto* part) { return ShipPartCanUp(part->PartID); });
}

// --- The crew

bool IsRoleRed() {
    auto& heroes = Player().mMyHeroInfos;
    // A new hero counts wherever he is, but levels and stars are checked only for heroes posted in
    // a cabin. A posted ID that is not among the player's heroes is passed over.
    return std::ranges::any_of(heroes, [](auto& hero) { return hero.second.isNew; }) ||
           std::ranges::any_of(Player().mShipBuildInfos, [&](auto& cabin) {
               return std::ranges::any_of(cabin.second.heroUIDs, [&](int64_t uid) {
                   auto* hero = heroes.Find(uid);
                   return hero && (ApiHelper::HeroCanUpLevel(*hero) || ApiHelper::HeroCanUpStar(*hero));
               });
           });
}

// --- Shop, charts, trials

bool IsShopRed() {
    auto canDraw = [](const char* price) {
        // Both prices are held against diamonds, although the keys speak of gold.
        return Player().PropCount(Constant::Diamond_ID) >= Configs->GetLongDataById(price);
    };
    return canDraw("ShopHeroBoxGold1") || canDraw("ShopHeroBoxGold10") || IsHaveFreGift();
}

bool IsTreasureRed() {
    return Player().PropCount(Constant::SeaMap_ID) >= Configs->GetIntDataById("SeaMapFragmentCount");
}
// Red only when the stock has reached its maximum, not as soon as one compass is there.
bool IsCompass() { return Player().mShipCompassTimes >= Configs->GetLongDataById("ShipCompassMaxTimes"); }

bool DungeonIsRed() {
    return std::ranges::any_of(DungeonType->GetAllData(),
                               [](auto& row) { return IsShowRedDungeons(DungeonsType(row.first)); });
}

constexpr bool kCheap = true;

// Each row gives type, test, opening condition and message, and may end with kCheap; what a row
// leaves out at its end takes its default. A null test means that nothing is worked out here for
// that type, as with HangUp and PreferentialGift. A null condition names no unlocking rule. Keep
// each type to one row, because the search stops at the first match.
const RedNotice kNotices[] = {
    {RedType::MainTask, MainTaskIsRed, nullptr, nullptr, kCheap},
    {RedType::SevenTask, SevenTaskChallengeIsRed, Unlocked<IsUnlockDailyTask>, Constant::MSG_NOTIFY_EXEC_TASK},
    {RedType::HangUp, nullptr},
    {RedType::SignIn, SignInIsRed, Unlocked<IsUnlockSign>, nullptr, kCheap},
    {RedType::Build, IsBuildRed, Unlocked<IsUnlockBuild>, Constant::MSG_NOTIFY_BUILD_SHIP},
    {RedType::Gun, IsGunRed, Unlocked<IsUnlockGun>, Constant::MSG_NOTIFY_CLICK_NEW_GUN},
    {RedType::Treasure, IsTreasureRed, Unlocked<IsUnlockFunctionTreasure>},
    {RedType::Hero, IsRoleRed, Unlocked<IsUnlockCrew>, Constant::MSG_NOTIFY_CHANGE_SHIP_CREW, kCheap},
    {RedType::Shop, IsShopRed},
    {RedType::Compass, IsCompass, Unlocked<IsUnlockFunctionCompass>, nullptr, kCheap},
    {RedType::BuildUpStage, IsBuildUpStage, Unlocked<IsUnlockBuild>, Constant::MSG_NOTIFY_BUILD_SHIP},
    {RedType::AdsAssistance, IsAdsAssintance, Unlocked<IsUnlockFunctionAdsAssintance>,
     Constant::MSG_NOTIFY_CHECK_ADS_ASSISTANCE_RED},
    {RedType::CabinBuild, IsCabinBuildRed, Unlocked<IsUnlockFunctionCabinBuild>, nullptr, kCheap},
    {RedType::GunTechnology, IsGunTechnologyRed, Unlocked<IsUnlockFunctionGunTechnology>,
     Constant::MSG_NOTIFY_CHANGE_SHIP_TURRET},
    {RedType::ChangeGun, IsChangeGunRed, nullptr, nullptr, kCheap},
    {RedType::Dungeons, DungeonIsRed, Unlocked<IsUnlockFunctionDungeon>, nullptr, kCheap},
    {RedType::GunIsNew, IsGunNew, nullptr, Constant::MSG_NOTIFY_CLICK_NEW_GUN},
    {RedType::GunTechnologyNew, IsGunTechnologyNewQuality, Unlocked<IsUnlockFunctionGunTechnology>,
     Constant::MSG_NOTIFY_CHANGE_SHIP_TURRET},
    {RedType::PreGameReward, PreGameIsRed, Unlocked<IsUnlockFunctionPreGame>},
    {RedType::ShipPartUp, ShipPartUpIsRed, Unlocked<IsUnlockShipPart>},
    {RedType::Fish, GoFishIsRed, IsOn<Constant::Active_GoFishing>, nullptr, kCheap},
    {RedType::Recruit, GoRecruitIsRed, IsOn<Constant::Active_HeroScore>, nullptr, kCheap},
    {RedType::OnlineReward, OnlineRewardIsRed, IsOn<Constant::Active_Online>, nullptr, kCheap},
    {RedType::ThreeDayGift, ThreeDayGiftIsRed, nullptr, Constant::MSG_NOTIFY_REFRESH_THREEDAY_GIFT_RED},
    {RedType::BattlePass, IsHaveAvailableForCollection},
    {RedType::PreferentialGift, nullptr},
    {RedType::Fleet, FleetIsRed, nullptr, Constant::MSG_NOTIFY_EXEC_TASK},
    {RedType::FleetBuild, IsFleetBuildRedTip, nullptr, Constant::MSG_NOTFY_REFRESH_BUILD_FLEET_COUNT},
    {RedType::OffRewardTime, OffRewardTimeIsRed, nullptr, nullptr, kCheap},
    {RedType::Privilege, IsAnyVipDayRewardDue, nullptr, Constant::MSG_NOTIFY_PAY_VIP},
    {RedType::ChapterReward, ChapterRewardIsRed, Unlocked<IsUnlockFunctionChapterReward>},
};

}  // namespace

// The pointer leads into the constant table, so it stays valid and nobody has to free it. A type
// without a row gives null, which the caller has to check; a row that is found may still hold a
// null test.
const RedNotice* FindRedNotice(RedType type) {
    auto found = std::ranges::find(kNotices, type, &RedNotice::type);
    return found == std::end(kNotices) ? nullptr : found;
}
