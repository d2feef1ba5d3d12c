/*
 * Checks the writing of durations, the counting of days and the conversion between dates and
 * millisecond timestamps. Language, clock and time zone are state of the whole process, so the
 * tests that change them put them back for those that follow.
 */
#include "core/Utils/Time.h"

#include <gtest/gtest.h>

#include "core/TextLanguage.h"
#include "core/Utils/Text.h"
#include "engine/time/Clock.h"

using namespace Utils;
using namespace std::chrono_literals;
using TQ::Settings::LANGUAGE;

namespace {

// The offset 0 makes the given date and time count as UTC.
int64_t Utc(std::chrono::year_month_day date, std::chrono::milliseconds time) {
    return DateTimeToTimestamp(std::chrono::local_days(date) + time, 0);
}

// Puts the device into a time zone for one test.
struct TimeZone {
    // mBefore is initialized before this body runs, so it still sees the old zone.
    explicit TimeZone(const char* zone) { Set(zone); }
    // An unset TZ and an empty one are both kept as "", and both end up unset.
    ~TimeZone() { mBefore.empty() ? Set(nullptr) : Set(mBefore.c_str()); }

  private:
    static void Set(const char* zone) {
        zone ? setenv("TZ", zone, 1) : unsetenv("TZ");
        // The C library takes over a changed TZ here.
        tzset();
    }
    std::string mBefore = getenv("TZ") ? getenv("TZ") : "";
};

}  // namespace

TEST(UtilsTime, WritesDurations) {
    // Hours run on past 24 in the first form, and the second drops them: 90061 seconds are
    // 25:01:01 and 01:01. The form with days starts above 86400, so exactly one day is still
    // 24:00:00, while 86401 becomes 1d00h.
    struct {
        int64_t seconds;
        const char *hms, *ms, *chinese, *english;
    } cases[] = {
        {0, "00:00:00", "00:00", "00:00:00", "00:00:00"},     {3725, "01:02:05", "02:05", "01:02:05", "01:02:05"},
        {86400, "24:00:00", "00:00", "24:00:00", "24:00:00"}, {86401, "24:00:01", "00:01", "1天00时", "1d00h"},
        {90061, "25:01:01", "01:01", "1天01时", "1d01h"},     {172800, "48:00:00", "00:00", "2天00时", "2d00h"},
        {360000, "100:00:00", "00:00", "4天04时", "4d04h"},
    };
    auto& language = TextLanguage::Instance().language;
    auto before = language;
    for (auto& c : cases) {
        EXPECT_EQ(GetTimeHMS(c.seconds), c.hms);
        EXPECT_EQ(GetTimeMS(c.seconds), c.ms);
        std::string taiwanese = Replace(c.chinese, "时", "時");
        for (auto [spoken, text] : {std::pair(LANGUAGE::CN, c.chinese), std::pair(LANGUAGE::TW, taiwanese.c_str()),
                                    std::pair(LANGUAGE::EN, c.english), std::pair(LANGUAGE::Default, c.english)}) {
            language = spoken;
            EXPECT_EQ(GetTimeDHMS(c.seconds), text);
        }
    }
    language = before;
}

TEST(UtilsTime, CountsCalendarDays) {
    using namespace std::chrono;
    // In the first case one millisecond crosses 16:00 UTC, which makes a new game day but no new
    // UTC day. The second stays within one game day although the UTC date changes. The others
    // cover a leap day and a time before 1970.
    struct {
        int64_t later, earlier, gameDays, utcDays;
    } cases[] = {
        // The game's day begins at 16:00 UTC.
        {Utc(2024y / 1 / 2, 16h), Utc(2024y / 1 / 2, 16h - 1ms), 1, 0},
        {Utc(2024y / 1 / 2, 16h - 1ms), Utc(2024y / 1 / 1, 16h), 0, 1},
        {Utc(2024y / 3 / 1, 0h), Utc(2024y / 2 / 28, 0h), 2, 2},
        {Utc(1970y / 1 / 1, 0h), Utc(1969y / 12 / 31, 15h), 1, 1},
    };
    for (auto& c : cases) {
        SCOPED_TRACE(c.later);
        EXPECT_EQ(GetLocalDaysInterval(c.later, c.earlier), c.gameDays);
        EXPECT_EQ(GetLocalDaysInterval(c.earlier, c.later), -c.gameDays);
        EXPECT_EQ(GetUtcDaysInterval(c.later, c.earlier), c.utcDays);
    }
}

TEST(UtilsTime, TurnsDatesIntoTimestampsAndBack) {
    using namespace std::chrono;
    DateTime noon = local_days(2023y / 6 / 16) + 12h;
    // Noon at offset 8 is 04:00 UTC.
    EXPECT_EQ(DateTimeToTimestamp(noon, 8), 1686888000000);
    EXPECT_EQ(TimestampToDateTime(1686888000000, 8), noon);
    EXPECT_EQ(TimestampToUtcDateTime(1686888000000), noon - 8h);
}

TEST(UtilsTime, ReadsTheDevicesZone) {
    TimeZone zone("EST5EDT,M3.2.0,M11.1.0");
    Clock::SetNow(1686888000123);  // 04:00 UTC on 16 June 2023: midnight of the summer time there
    // Without a format the text is eight hours ahead of UTC, despite the device's zone. With one,
    // as below, it follows that zone.
    EXPECT_EQ(DateTimeFormat(), "2023-06-16 12:00:00");
    EXPECT_EQ(DateTimeFormat("d.M.yy HH:mm"), "16.6.23 00:00");
    EXPECT_EQ(TimestampToLocalDateTime(Clock::Now()), DateTimeNow(-5)) << "summer time does not count here";
    Clock::UseRealTime();
}
