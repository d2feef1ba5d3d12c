// All timers of the record, while the game runs and for the time that it didn't.

#include "StaticData/StaticConfig.h"
#include "StaticData/StaticPayShop.h"
#include "core/WorldTimeManager.h"
#include "core/helpers/Counts.h"
#include "model/Countdown.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Fleet.h"
#include "rules/OffLine.h"
#include "rules/Unlock.h"

using StaticDataInterface::Configs;

// A time later than now is pulled back to now: 500 becomes 300 if it is 300. Otherwise
// UpdateSecond would skip its checks of the day and the activities until the clock had caught up.
// Times in the past stay.
void UserModel::FixFutureTimes() {
    for (auto* time : {&mLashLoginTime, &mActiveStartTimestampNow})
        *time = std::min(*time, WorldTimeManager::TimestampNow());
}

// Has to be called once for each second of play, as it moves everything by 1. The checks of the
// day come before the timers.
void UserModel::UpdateSecond() {
    Age([this] {
        Add(mGameOnLineTime, 1);
        // A clock that jumps back during play may jump forward again: until then no day and no activity ends or begins.
        if (WorldTimeManager::TimestampNow() >= mLashLoginTime) {
            CkeckDayData();
            UpdateActiveOnLineTime();
            InitActiveGoFishingTask();
            InitGoFishingAchievementTaskInfo();
            InitActiveHeroTaskInfo();
        }
        // The offer lasts for so much time of play.
        if (RunningManager::Instance().IsUnlockThreeDayGift && --mThreeDayGiftDownTime < 0)
            mThreeDayGiftDownTime = Configs->GetLongDataById("ThreeDayDownTime");
        MoveTimers(1);
    });
}

void UserModel::UpdateOffLineData(int64_t offTime) {
    // Without a world time to rely on, the absence moves no timers at all.
    if (WorldTimeManager::IsWorldTimeSafe()) Age([&] { MoveTimers(offTime); });
}

void UserModel::UpdateOffLineTime(int64_t offTime) {
    int64_t most = int64_t(GameFunction::GetMaxOffLineTime()) * 3600;
    // Time already beyond the maximum, which is given in hours, isn't cut back: with 8 hours,
    // 30000 stays although the maximum is 28800.
    if (mOffLineRewardTime >= most) return;
    Add(mOffLineRewardTime, offTime);
    mOffLineRewardTime = std::min(mOffLineRewardTime, most);
}

// Serves single seconds of play as well as a whole absence, so each part has to cope with many
// rounds in one call. The off-line reward therefore grows during play too.
void UserModel::MoveTimers(int64_t seconds) {
    for (auto& [type, box] : mShopBoxInfos) CountDown(box.downTime, seconds);
    for (auto& [type, boost] : mShipBuildBuf) CountDown(boost.bufDownTime, seconds);
    MoveCompass(seconds);
    MoveTrainEvents(seconds);
    MoveCollectibles(seconds);
    MoveGiftPushes(seconds);
    MoveFleet(seconds);
    UpdateOffLineTime(seconds);
    Change(mLastReflashTime) = WorldTimeManager::TimestampNow();
}

// What grows back by itself stops at its maximum; what was granted beyond that stays.
void UserModel::MoveCompass(int64_t seconds) {
    if (!GameFunction::IsUnlockFunctionCompass(false)) return;
    // The most rounds that may be credited: with a maximum of 10 and 7 left it is 3. Above the
    // maximum it is negative.
    int64_t missing = Configs->GetLongDataById("ShipCompassMaxTimes") - mShipCompassTimes;
    Add(mShipCompassTimes,
        CountRounds(mShipCompassRecoveTime, Configs->GetLongDataById("ShipCompassRecoveTime"), seconds, missing));
}

void UserModel::MoveTrainEvents(int64_t seconds) {
    if (!GameFunction::IsUnlockFunctionEvent(false)) return;
    int64_t missing = Configs->GetLongDataById("EventPointMax") - mTrainEventPointCount;
    Add(mTrainEventPointCount,
        CountRounds(mTrainEventPointDownTime, Configs->GetLongDataById("EventPointCD"), seconds, missing));
    // Events are limited by free places, not by points: with room for 5 and 3 waiting, a long
    // absence adds 2 at most.
    int64_t free = Configs->GetLongDataById("EventMaxCount") - int64_t(mTrainEventInfos.size());
    int64_t events = CountRounds(mTrainEventTriggerDownTime, Configs->GetLongDataById("EventTriggerCD"), seconds, free);
    while (events-- > 0) AddTrainEvent();
}

void UserModel::MoveCollectibles(int64_t seconds) {
    // The countdown is the last part of the condition, so a place that isn't being worked on, or
    // whose collectible is gone, keeps its time.
    for (auto& [type, cabin] : mShipBuildInfos)
        for (auto& [index, place] : cabin.collectiblesSlotInfos)
            if (place.makeStatus == TaskStatus::Pending && mCollectInfos.contains(place.collectUID) &&
                CountDown(place.downTime, seconds))
                place.makeStatus = TaskStatus::Completed;
}

void UserModel::MoveGiftPushes(int64_t seconds) {
    for (auto it = mGiftPushInfos.begin(); it != mGiftPushInfos.end();) {
        auto& gift = it->second;
        auto* offer = StaticDataInterface::PayShop->GetPayShop(it->first);
        // Counted down before the decision and outside its condition; otherwise the cool time
        // would stand still for as long as the offer lasts.
        bool isCool = CountDown(gift.coolTime, seconds);
        // An offer with IsLoopTime 1 begins a new period instead and so never ends here. One
        // without a row counts as not looping and can go.
        bool isOver = false;
        if (offer && offer->IsLoopTime == 1)
            CountRounds(gift.limitTime, int64_t(offer->LimitDownTime) * 60, seconds);
        else
            isOver = CountDown(gift.limitTime, seconds);
        // It has to be known for as long as it may not be offered again.
        if (isOver && isCool)
            it = mGiftPushInfos.erase(it);
        else
            ++it;
    }
}

// --- The fleet

// After how many seconds a supervisor's task ends; without an end it is 0.
static int64_t EndOfSupervision(const FleetSlotInfo& slot) {
    auto& supervisor = slot.supervisorInfo;
    bool runs = supervisor && supervisor->execTask == TaskStatus::Pending && GameFunction::IsFleetShipAtWork(slot) &&
                !GameFunction::FleetSuperbisorIsMaxLevel(supervisor->totalExp);
    if (!runs) return 0;
    // The supervisor's time doesn't run during a pause, so the pause comes on top: 100 seconds of
    // work after a pause of 20 end in 120.
    return Counts::Plus(supervisor->time, slot.heroWorkStatus == FleetShipStatus::Pause ? slot.heroWorkPauseTime : 0);
}

// Cuts the time at the nearest end of a supervision and calls itself for the rest, since the
// ships' speed may change there. With 1000 seconds and ends at 300 and 500, the steps are 300, 200
// and 500. An end counts only above 0, so each step shortens the rest.
void UserModel::MoveFleet(int64_t seconds) {
    // A supervisor speeds up all ships until their time is over: the ships move up to then first, the supervisor last.
    int64_t step = seconds;
    for (auto& [id, slot] : mFleetSlotInfos)
        if (int64_t end = EndOfSupervision(slot); end > 0) step = std::min(step, end);
    for (bool supervises : {false, true})
        for (auto& [id, slot] : mFleetSlotInfos)
            if (slot.supervisorInfo.has_value() == supervises) MoveFleetSlot(slot, step);
    if (step < seconds) MoveFleet(seconds - step);
}

void UserModel::MoveFleetSlot(FleetSlotInfo& slot, int64_t seconds) {
    int id = slot.slotId;
    // Stands before the check for work, so the upgrade also moves on in a ship that isn't working.
    if (slot.upLevelStatus == FleetShipStatus::Pending) FleetSkipUpLevelSlotDowmTime(id, seconds);
    if (!GameFunction::IsFleetShipAtWork(slot)) return;
    if (slot.heroWorkStatus == FleetShipStatus::Pause) {
        // Remembered because CountDown changes it. Of 100 seconds, a pause of 30 leaves 70 for the
        // work below; if the pause outlasts the time, nothing else moves.
        int64_t pause = slot.heroWorkPauseTime;
        if (!CountDown(slot.heroWorkPauseTime, seconds)) return;
        slot.heroWorkStatus = FleetShipStatus::Pending;
        seconds -= pause;
    }
    MoveProduction(slot, seconds);
    FleetSkipDispatchDownTime(id, seconds);
    FleetSkipRecruitTime(id, seconds);
    FleetSkipTradeTime(id, seconds);
    FleetSkipAlchemyTime(id, seconds);
    FleetSupervisorDownTime(id, seconds);
    for (auto& [technology, study] : slot.technologyInfos)
        if (study.studyStatue == TaskStatus::Pending && CountDown(study.downTime, seconds))
            study.studyStatue = TaskStatus::Completed;
    // The workshop makes one order after the other.
    for (auto& order : slot.factoryFormulaList) {
        if (seconds <= 0) break;
        if (order.downTime <= 0) continue;
        // Kept before CountDown changes it. With 90 seconds and two orders of 60, the first is
        // completed and the second has 30 left; a rest of 0 or less stops the loop.
        int64_t needed = order.downTime;
        order.makeStatue = CountDown(order.downTime, seconds) ? TaskStatus::Completed : TaskStatus::Pending;
        seconds -= needed;
    }
}

void UserModel::MoveProduction(FleetSlotInfo& slot, int64_t seconds) {
    int64_t most = GameFunction::GetFleetProduceMaxCount(slot.slotId);
    // A full store makes nothing, and its timer stands still.
    if (slot.produceCount >= most) return;
    int64_t batch = GameFunction::GetFleetProduceCount(slot.slotId, true, true);
    int64_t period = GameFunction::GetFleetProduceCD(slot.slotId);
    // Guards the division below against a batch of 0.
    if (batch <= 0 || period <= 0) return;
    // Rounded up, so that the last batch may be a partial one: at 95 of 100 with batches of 10,
    // one more is allowed, and the minimum below cuts 105 to 100.
    int64_t batches = (most - slot.produceCount + batch - 1) / batch;
    int64_t made = CountRounds(slot.produceDownTime, period, seconds, batches);
    if (made == 0) return;
    slot.produceTotalTime = period;
    slot.produceCount = std::min(slot.produceCount + made * batch, most);
}
