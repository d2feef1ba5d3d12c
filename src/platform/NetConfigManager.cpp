/*
 * Fetches named values from the server and works out from them whether the lottery is open. Init
 * starts LoadConfig, which keeps the answer in mNetConfig and then runs OnNetConfigLoaded. The
 * getters for the players' group may be asked before that: Text falls back to the settings for
 * each missing key.
 */
#include "NetConfigManager.h"

#include <optional>

#include "NetAPI.h"
#include "core/GameSettings.h"
#include "core/Utils/Parse.h"
#include "core/WorldTimeManager.h"
#include "engine/Engine.h"
#include "engine/object/Register.h"

COMPONENT(NetConfigManager)

namespace {

using namespace std::chrono;

// Takes three numbers that form a real date: "2023-06-16" gives that day, while "2023-02-30" fails
// ok() and gives nothing. The day has no time zone yet.
std::optional<local_days> DayOf(const std::string& text) {
    auto parts = Utils::ParseIntStrings(text, '-');
    if (parts.size() != 3) return {};
    year_month_day date{year(parts[0]), month(unsigned(parts[1])), day(unsigned(parts[2]))};
    if (!date.ok()) return {};
    return local_days(date);
}

std::string DateText(Utils::DateTime time) {
    year_month_day date(floor<days>(time));
    return fmt::format("{:04}年{:02}月{:02}日", int(date.year()), unsigned(date.month()), unsigned(date.day()));
}

}  // namespace

void NetConfigManager::Created() { KeepAlive(object); }

void NetConfigManager::Init() {
    if (GameSettings::Instance().NetEnable) LoadConfig();
}

Task<> NetConfigManager::LoadConfig() {
    for (int attempt = 1; attempt <= 3; ++attempt) {
        // The first attempt goes out at once, the second and third a second after the failure
        // before them.
        if (attempt > 1) co_await Seconds(1);
        LogInfo(fmt::format("加载服务器配置:{}", attempt));
        // Each attempt has a task of its own. The callbacks hold copies of it, and completing a
        // copy wakes the wait below.
        Task<bool> loaded;
        auto success = [=, this](const Json& config) {
            if (config.is_object()) mNetConfig = config;
            loaded.Complete(true);
        };
        NetAPI::LoadConfig(On(this, success), On(this, [loaded] { loaded.Complete(false); }));
        bool isLoaded = co_await loaded;
        if (isLoaded) {
            LogInfo("加载服务器配置：成功");
            break;
        }
        LogWarning("加载服务器配置：失败");
    }
    // This runs after three failures too. mNetConfig then holds what it did before, at first an
    // empty object, which leaves the lottery closed.
    OnNetConfigLoaded();
}

std::string NetConfigManager::Text(const char* key, const std::string& missing) const {
    // A const Json must not be indexed with a key it lacks, so contains has to come first.
    return mNetConfig.contains(key) ? TextOf(mNetConfig[key]) : missing;
}

std::string NetConfigManager::GetQQKey() const { return Text("androidQQKey", GameSettings::Instance().QQKeyAndroid); }
std::string NetConfigManager::GetQQNum() const { return Text("androidQQNum", GameSettings::Instance().QQNumAndroid); }

std::string NetConfigManager::GetLotteryActiveTime() const { return DateText(mStartTime) + "-" + DateText(mEndTime); }

void NetConfigManager::OnNetConfigLoaded() {
    auto& settings = GameSettings::Instance();
    if (!settings.LotteryEnable) return;
    if (Text("lotteryEnable", "") != "true") {
        mIsLotteryActiveOpen = false;
        return LogInfo("抽奖活动未开启");
    }
    LogInfo("抽奖活动开启");
    std::string start = Text("lotteryStartTime", settings.LotteryStartTime);
    std::string end = Text("lotteryEndTime", settings.LotteryEndTime);
    LogInfo(fmt::format("抽奖活动时间：{}——{}", start, end));
    auto first = DayOf(start), last = DayOf(end);
    // One unreadable date leaves the times and the flag as they were.
    if (!first || !last) return;
    mStartTime = *first;
    // The last day counts in full: an end of 2023-06-22 becomes 23:59:59 on that day.
    mEndTime = *last + days(1) - seconds(1);
    int64_t now = WorldTimeManager::TimestampNow();
    // Days begin by UTC+8 wherever the phone is: 2023-06-16 starts at 16:00 UTC on the 15th. The
    // flag doesn't follow the clock afterwards.
    mIsLotteryActiveOpen =
        Utils::DateTimeToTimestamp(mStartTime, 8) < now && now < Utils::DateTimeToTimestamp(mEndTime, 8);
}
