/*
 * Moves the record's timers on by the clock and keeps the ship's strength, the open activities and
 * the language current. Created subscribes to messages, while Init, which needs the record, starts
 * the Tick of each second. Tick hands a long gap to UpdateOffLineData as a whole and plays a short
 * one second by second. A refresh message works out the attributes first, then the power.
 */
#include "RunningManager.h"

#include "StaticData/StaticDataInterface.h"
#include "StaticData/StaticLimitActive.h"
#include "UserModel.h"
#include "core/CommonEventType.h"
#include "core/Constant.h"
#include "core/MessageManager.h"
#include "core/PlayerPrefsEx.h"
#include "core/Routes.h"
#include "core/TextLanguage.h"
#include "core/WorldTimeManager.h"
#include "engine/Engine.h"
#include "engine/object/Register.h"
#include "rules/Power.h"
#include "rules/Unlock.h"
#include "ui/ShowRewardComponent.h"

COMPONENT(RunningManager)

void RunningManager::Created() {
    KeepAlive(object);
    MessageManager::Hear(this, {CommonEventType::COMMON_EVENT_TYPE_GAME_SHOW}, [this] { mIsBack = true; });
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_REFRESH_SHIP_INFO}, [this] {
        InitShipAttribute();
        SetCurFightPower(GameFunction::GetShipFightPower(-1, ""));
    });
}

void RunningManager::InitStaticData() { UpdateFunctionActiveIsOpen(); }

// Sets the power directly instead of through SetCurFightPower, so the starting value is not shown
// as a gain.
void RunningManager::Init() {
    mIsInited = true;
    Every(1, [this] { Tick(); });
    InitShipAttribute();
    mCurFightPower = GameFunction::GetShipFightPower(-1, "");
}

void RunningManager::Tick() {
    if (!WorldTimeManager::IsWorldTimeSafe()) return;
    auto& player = UserModel::Writable();
    // The flag starts true and is cleared only once the world time is safe, so the first such tick
    // checks too.
    if (std::exchange(mIsBack, false)) player.FixFutureTimes();
    // A longer gap means that the game has slept, or that only now the clock is right.
    int64_t last = player.mLastReflashTime, gap = WorldTimeManager::TimestampNow() - last;
    if (gap > 5000 && WorldTimeManager::IsPlausible(last)) return player.UpdateOffLineData(gap / 1000);
    // On a slow phone a second of the game takes longer than one of the clock: the timers follow the clock.
    bool wasSet = gap <= 0 || gap > 5000;
    // A gap of 2300 ms plays 2 seconds and moves the mark by 2000; the other 300 stay for the next
    // tick.
    int64_t seconds = wasSet ? 1 : std::max<int64_t>(gap / 1000, 1);
    for (int64_t i = 0; i < seconds; ++i) player.UpdateSecond();
    CurOnLineTime += seconds;
    if (!wasSet) player.mLastReflashTime = last + seconds * 1000;  // the rest counts next time
}

void RunningManager::SetCurFightPower(float power) {
    if (power == mCurFightPower) return;
    float old = std::exchange(mCurFightPower, power);
    if (ShowRewardComponent::Exists() && GameFunction::IsUnlockFunctionSeaMap(false))
        ShowRewardComponent::Instance().ShowEffectByFightPower(old, power);
}

void RunningManager::UpdateFunctionActiveIsOpen() {
    FunctionActiveIsOpen = GameFunction::IsUnlockFunction("FunctionActive", false);
    // Only a record without a start gets one, since a new start would shift the rounds of all
    // activities.
    if (FunctionActiveIsOpen && !UserModel::Instance().mActiveIsStart) UserModel::Writable().InitActiveInfo();
}

int64_t RunningManager::IsDuringLimitActive(std::string_view activeID) const {
    constexpr int64_t day = 86'400'000;
    auto& player = UserModel::Instance();
    auto* row = StaticDataInterface::LimitActive->GetActiveData(activeID);
    if (!FunctionActiveIsOpen || !player.mActiveIsStart || !row) return -1;
    int64_t elapsed = WorldTimeManager::TimestampNow() - player.mActiveStartTimestampNow;
    // With StartCD 1, KeepTime 3 and EndCD 2 a period lasts 6 days: day 8 is position 2 of cycle 1
    // and answers 1, day 5 lies past the end at 4 and answers -1. A period of 0 skips the
    // division.
    int64_t start = row->StartCD * day, end = start + row->KeepTime * day, period = end + row->EndCD * day;
    int64_t cycle = period == 0 ? 0 : elapsed / period, position = elapsed - cycle * period;
    return start <= position && position <= end ? cycle : -1;
}

RunningManager::LANGUAGE RunningManager::VersionLanguage() { return TextLanguage::Instance().language; }

void RunningManager::SetVersionLanguage(LANGUAGE language) {
    if (language == VersionLanguage()) return;
    LogWarning(fmt::format("设置语言：{}", EnumName(language)));
    TextLanguage::Instance().language = language;
    // Cleared before the message goes out, so that listeners don't read table data cached under
    // the old language.
    StaticDataInterface::ClearCacheData();
    MessageManager::Instance().EmitMessage(Constant::MSG_CHANGE_LANGUAGE);
    PlayerPrefsEx::SetString(Constant::KEY_VERSION_LANGUARE, std::string(EnumName(language)));
}

std::string RunningManager::LanguageString() {
    return VersionLanguage() == LANGUAGE::Default ? "TW" : std::string(EnumName(VersionLanguage()));
}
