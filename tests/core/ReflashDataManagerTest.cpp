/*
 * Checks that ReflashDataManager keeps a day's data until midnight in UTC+8. In the first test one
 * manager saves and is destroyed, then a second one reads after the clock was moved. The other
 * test leaves one manager running while days pass.
 */
#include "core/ReflashDataManager.h"

#include "EngineTest.h"
#include "TempFolder.h"
#include "core/GameSettings.h"
#include "core/PlayerPrefsEx.h"

namespace {

TEST_F(EngineTest, DayDataEndsAtMidnightInUtc8) {
    constexpr int64_t kDay = 86'400'000, kHour = 3'600'000, kMidnight = 19'675 * kDay + 16 * kHour;  // 16:00 UTC
    // Crossing midnight loses the data even if two seconds passed, while a minute short of a full
    // day keeps it. In the last case the clock goes back over midnight and the data stays.
    static constexpr struct {
        int64_t last, next;
        bool kept;
    } cases[] = {{kMidnight - 1000, kMidnight + 1000, false},
                 {kMidnight, kMidnight + kDay - 60'000, true},
                 {kMidnight, kMidnight + 5 * kDay, false},
                 {kMidnight + 1000, kMidnight - 1000, true}};
    GameSettings::Instance().NTP_CHECK_ENABLE = false;
    for (auto& [last, next, kept] : cases) {
        TempFolder folder;
        PlayerPrefsEx::SetFolder(folder.path);
        Clock::SetNow(last);
        auto* first = Object::Make("day")->Add<ReflashDataManager>();
        first->Init();
        first->SetBool("lottery", true);
        first->SetInt("box", -3);
        first->SetString("word", "true");
        Destroy(first->object);
        // Destroy needs a step to take effect, so the first manager is gone before the second one
        // starts.
        Run(0.02f);

        Clock::SetNow(next);
        auto* second = Object::Make("day")->Add<ReflashDataManager>();
        second->Init();
        EXPECT_EQ(second->GetBool("lottery"), kept) << last << " " << next;
        EXPECT_EQ(second->GetInt("box"), kept ? -3 : 0);
        EXPECT_EQ(second->GetString("word").has_value(), kept);
        // The stored text "true" must not pass for a bool, even when it was kept.
        EXPECT_FALSE(second->GetBool("word"));
        Destroy(second->object);
        Run(0.02f);
    }
}

TEST_F(EngineTest, DayDataWaitsForASafeTime) {
    TempFolder folder;
    PlayerPrefsEx::SetFolder(folder.path);
    auto& settings = GameSettings::Instance();
    settings.NTP_CHECK_ENABLE = false;
    auto* today = Object::Make("day")->Add<ReflashDataManager>();
    today->Init();
    today->SetInt("box", 1);
    settings.NTP_CHECK_ENABLE = true;
    Clock::SetNow(kStart + 2 * 86'400'000);
    // While the time check is on, the data stays although two days have passed. Once it is off,
    // the running manager clears the data without another Init.
    Run(61, 0.5f);
    EXPECT_EQ(today->GetInt("box"), 1);
    settings.NTP_CHECK_ENABLE = false;
    Run(61, 0.5f);
    EXPECT_EQ(today->GetInt("box"), 0);
}

}  // namespace
