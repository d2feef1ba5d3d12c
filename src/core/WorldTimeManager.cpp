/*
 * Keeps the offset between the device's clock and network time and adds it whenever the time is
 * asked for. Started begins a round of queries and a repeating check that starts another while the
 * time is not valid; a return to the game ends both the round and the validity. GetWorldTime owns
 * a round, Query feeds answers into it, and mCycle marks the current one, so a second call
 * meanwhile gets 0. UpdateWorldTime builds on this for callers that must wait for a valid time.
 */
#include "WorldTimeManager.h"

#include <fmt/chrono.h>

#include <cstdlib>
#include <optional>

#include "CommonEventType.h"
#include "Constant.h"
#include "GameSettings.h"
#include "MessageManager.h"
#include "PlayerPrefsEx.h"
#include "StaticData/StaticTranslationText.h"
#include "engine/Background.h"
#include "engine/Engine.h"
#include "engine/net/Sntp.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"
#include "ui/DialogManager.h"

COMPONENT(WorldTimeManager)

// One round of queries.
struct WorldTimeManager::Cycle {
    size_t expected = 0;            // queries that have not ended
    std::optional<int64_t> offset;  // by the first answer
};

void WorldTimeManager::Created() { KeepAlive(object); }

void WorldTimeManager::Started() {
    // An answer from before says nothing: it may have lain there for hours, and the clock may have been moved.
    MessageManager::Hear(this, {CommonEventType::COMMON_EVENT_TYPE_GAME_SHOW}, [this] {
        mWorldTimeValid = false;
        // Letting go of the round makes the GetWorldTime that waits for it fail, even if an answer
        // has already come in.
        mCycle = nullptr;
        LogInfo("非安全时间");
    });
    auto& settings = GameSettings::Instance();
    if (settings.GM_TOOL_ENBALE) _addGMOffLineTime = PlayerPrefsEx::GetInt(Constant::KEY_GM_OFFLINE_TIME, 0);
    if (!settings.NTP_CHECK_ENABLE) return;
    GetWorldTime();
    Every(1, [this] {
        if (!mCycle && !mWorldTimeValid) GetWorldTime();
    });
}

int64_t WorldTimeManager::TimestampNow() {
    int64_t now = Clock::Now();
    if (!Exists()) return now;
    now += Instance().mOffsetTime;
    if (GameSettings::Instance().GM_TOOL_ENBALE) now += int64_t(Instance()._addGMOffLineTime) * 1000;
    return now;
}

bool WorldTimeManager::IsWorldTimeSafe() {
    if (!IsPlausible(TimestampNow())) return false;
    return !GameSettings::Instance().NTP_CHECK_ENABLE || (Exists() && Instance().mWorldTimeValid);
}

void WorldTimeManager::AddGMOffLineTime(int offLine) {
    _addGMOffLineTime += offLine;
    PlayerPrefsEx::SetInt(Constant::KEY_GM_OFFLINE_TIME, _addGMOffLineTime);
}

Task<> WorldTimeManager::Query(std::string server, std::shared_ptr<Cycle> cycle) {
    try {
        auto ask = [server](const StopToken& stop) { return SntpQuery(server, stop) - Clock::Now(); };
        auto asking = InBackground(ask);
        int64_t offset = co_await asking;
        if (!cycle->offset) cycle->offset = offset;
    } catch (const std::exception& failure) {
        LogWarning(server + ": " + failure.what());
    }
    // A failed query counts as ended too; otherwise a round in which all fail would last until the
    // timeout.
    --cycle->expected;
}

Task<int64_t> WorldTimeManager::GetWorldTime() {
    if (mCycle) {
        LogWarning("当前正在更新世界时间，无法重复获取");
        co_return 0;
    }
    // Each query shares ownership, so one that ends after its round was dropped writes to its own
    // cycle and not to a newer one.
    auto cycle = std::make_shared<Cycle>();
    mCycle = cycle;
    auto& servers = GameSettings::Instance().NTP_SERVERS;
    // Set before the queries start, since each lowers it as it ends. With no servers it is 0 and
    // the round fails at once.
    cycle->expected = servers.size();
    for (auto& server : servers) Query(server, cycle);
    int64_t timeout = After(10, [this] { mCycle = nullptr; });
    auto isOver = [this, &cycle] { return mCycle != cycle || cycle->offset || cycle->expected == 0; };
    co_await Until(isOver);
    RemoveScheduler(timeout);

    bool counts = mCycle == cycle;
    if (counts) mCycle = nullptr;
    if (!counts || !cycle->offset) {
        LogInfo("获取时间失败");
        co_return 0;
    }
    // Small differences are the network's delay; the game's clock doesn't tremble with them.
    if (std::abs(*cycle->offset - mOffsetTime) > 30000) mOffsetTime = *cycle->offset;
    mWorldTimeValid = true;
    int64_t now = TimestampNow();
    time_t shown = now / 1000 + GameSettings::Instance().TIMEZONE_OFFSET_HOUR * 3600;
    LogInfo(fmt::format("获取时间成功：{:%Y-%m-%d %H:%M:%S} 误差值：{}", fmt::gmtime(shown), mOffsetTime));
    co_return now;
}

Task<> WorldTimeManager::UpdateWorldTime() {
    while (!IsWorldTimeSafe()) {
        LogInfo("UpdateWorldTime");
        auto isIdle = [this] { return !mCycle; };
        // GetWorldTime returns 0 at once while a round is running, so that round is awaited first;
        // if it succeeded, no new one is needed.
        co_await Until(isIdle);
        if (!mWorldTimeValid) co_await GetWorldTime();
        if (mWorldTimeValid) break;
        Task<> confirmed;
        Action<> confirm = Always([confirmed] { confirmed.Complete(); });
        DialogManager::Instance().AddPopDialog(Translated("连接超时，请检查网络后重试"), confirm, nullptr);
        co_await confirmed;
    }
}
