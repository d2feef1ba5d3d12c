/*
 * Turns durations and timestamps into text, and moves between timestamps and calendar dates by
 * adding or taking away whole hours. The zone conversions and the day counts run through
 * TimestampToDateTime, so a change there shifts them together. Unit signs follow the current text
 * language, which is read afresh on each call.
 */
#include "core/Utils/Time.h"

#include <time.h>

#include "core/TextLanguage.h"
#include "engine/time/Clock.h"

namespace Utils {

using namespace std::chrono;

std::string GetTimeHMS(int64_t t) { return fmt::format("{:02}:{:02}:{:02}", t / 3600, t % 3600 / 60, t % 60); }
std::string GetTimeMS(int64_t t) { return fmt::format("{:02}:{:02}", t % 3600 / 60, t % 60); }
std::string GetTimeShort(int64_t t) { return t < 3600 ? GetTimeMS(t) : fmt::format("{}:{}", t / 3600, GetTimeMS(t)); }
std::string GetTimeHM(int64_t t) {
    bool isSimplified = TextLanguage::Instance().language == TQ::Settings::LANGUAGE::CN;
    return fmt::format("{:02}{}", t / 3600, isSimplified ? "时" : ChineseTexts() ? "時" : "h");
}

std::string GetTimeDHMS(int64_t t) {
    // Exactly one day still reads "24:00:00". 104400 is one day and 18000 seconds, hence "1d05h",
    // with minutes and seconds dropped.
    if (t <= 86400) return GetTimeHMS(t);
    return fmt::format("{}{}{}", t / 86400, ChineseTexts() ? "天" : "d", GetTimeHM(t % 86400));
}

int64_t TimestampNow() { return Clock::Now(); }
DateTime DateTimeNow(int offsetHour) { return TimestampToDateTime(TimestampNow(), offsetHour); }

std::string DateTimeFormat(std::string_view strFormat) { return DateTimeFormat(strFormat, TimestampNow()); }

std::string DateTimeFormat(std::string_view strFormat, int64_t timestamp) {
    time_t seconds = timestamp / 1000;
    tm local{};
    localtime_r(&seconds, &local);
    auto part = [&](char letter, size_t width) {
        switch (letter) {
            case 'y':
                return width > 2 ? local.tm_year + 1900 : local.tm_year % 100;
            case 'M':
                return local.tm_mon + 1;
            case 'd':
                return local.tm_mday;
            case 'H':
                return local.tm_hour;
            case 'h':
                // Hours 0 and 12 both become 12, and 13 becomes 1: (13 + 11) % 12 + 1.
                return (local.tm_hour + 11) % 12 + 1;
            case 'm':
                return local.tm_min;
            case 's':
                return local.tm_sec;
            default:
                return -1;
        }
    };
    std::string text;
    while (!strFormat.empty()) {
        char letter = strFormat[0];
        // A run of one character is a single part, and its length is the least number of digits:
        // March is "3" for M and "03" for MM.
        size_t width = std::min(strFormat.find_first_not_of(letter), strFormat.size());
        int number = part(letter, width);
        if (number < 0)
            text.append(width, letter);
        else
            text += fmt::format("{:0{}}", number, width);
        strFormat.remove_prefix(width);
    }
    return text;
}

int64_t DateTimeToTimestamp(DateTime time, int offsetHour) {
    return (time - hours(offsetHour)).time_since_epoch().count();
}

DateTime TimestampToDateTime(int64_t timestamp, int offsetHour) {
    return DateTime(milliseconds(timestamp) + hours(offsetHour));
}

DateTime TimestampToUtcDateTime(int64_t timestamp) { return TimestampToDateTime(timestamp, 0); }

DateTime TimestampToLocalDateTime(int64_t timestamp) {
    tzset();
    // timezone counts seconds west of UTC and is filled in by tzset, so the sign is turned: -28800
    // becomes 8.
    return TimestampToDateTime(timestamp, int(-timezone / 3600));
}

int64_t GetDaysInterval(int64_t time1, int64_t time2, int offsetHour) {
    // Both times are cut down to their day before subtracting, so 23:59 and 00:01 of the next day
    // are one day apart. An earlier time1 gives a negative count.
    auto day = [&](int64_t time) { return floor<days>(TimestampToDateTime(time, offsetHour)); };
    return (day(time1) - day(time2)).count();
}

int64_t GetLocalDaysInterval(int64_t time1, int64_t time2) { return GetDaysInterval(time1, time2, 8); }
int64_t GetUtcDaysInterval(int64_t time1, int64_t time2) { return GetDaysInterval(time1, time2, 0); }

}  // namespace Utils
