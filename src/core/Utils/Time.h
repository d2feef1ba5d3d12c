#pragma once
// Durations as text, and the way between timestamps and calendar dates. A timestamp is in milliseconds since 1970 UTC;
// a DateTime is what a calendar and a clock on the wall show, offsetHour says how many hours east of UTC they hang.

#include <chrono>
#include <cstdint>
#include <string>
#include <string_view>

namespace Utils {

using DateTime = std::chrono::local_time<std::chrono::milliseconds>;

// Durations in seconds.
std::string GetTimeHMS(int64_t t);    // "25:00:00"
std::string GetTimeMS(int64_t t);     // "02:05", without the hours
std::string GetTimeShort(int64_t t);  // "02:05", and from an hour on "1:02:05"
std::string GetTimeHM(int64_t t);     // "05时" or "05h"
std::string GetTimeDHMS(int64_t t);   // as GetTimeHMS up to a whole day, then "1天05时" or "1d05h"

// By the device's clock; WorldTimeManager has the time that can be trusted.
int64_t TimestampNow();
DateTime DateTimeNow(int offsetHour);
// The device's local time. y, M, d, H (of 24), h (of 12), m and s stand for the parts, repeated for their width.
std::string DateTimeFormat(std::string_view strFormat = "yyyy-MM-dd hh:mm:ss");
std::string DateTimeFormat(std::string_view strFormat, int64_t timestamp);

int64_t DateTimeToTimestamp(DateTime time, int offsetHour);
DateTime TimestampToDateTime(int64_t timestamp, int offsetHour);
DateTime TimestampToUtcDateTime(int64_t timestamp);
DateTime TimestampToLocalDateTime(int64_t timestamp);  // in the device's zone, summer time ignored

// How many calendar days time1 lies after time2.
int64_t GetDaysInterval(int64_t time1, int64_t time2, int offsetHour);
int64_t GetLocalDaysInterval(int64_t time1, int64_t time2);  // the game's own days, which begin at midnight UTC+8
int64_t GetUtcDaysInterval(int64_t time1, int64_t time2);

}  // namespace Utils
