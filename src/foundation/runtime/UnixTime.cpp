/*
 * Derives day and week numbers from the seconds by whole division.
 */
#include "foundation/runtime/UnixTime.h"

#include "foundation/ZAVUtils.h"

int UnixTime::GetNumDay() const { return _timestamp / ZAVUtils::DayToSeconds(1); }

int UnixTime::GetNumWeek() const {
  // Monday, 5 January 1970 is day 4; 4 + 3 = 7 days, so week 1 begins there.
  const int64_t sinceMonday = int64_t{_timestamp} + ZAVUtils::DayToSeconds(3);  // 1970 began on a Thursday
  return static_cast<int>(sinceMonday / ZAVUtils::WeekToSeconds(1));
}

DayOfWeek UnixTime::GetDayOfWeek() const {
  // The 28000 added days are whole weeks, so day 0 still gives 4, Thursday.
  const int64_t shifted = int64_t{_timestamp} + int64_t{4000} * ZAVUtils::WeekToSeconds(1);  // above 0 for all times
  return static_cast<DayOfWeek>((shifted / ZAVUtils::DayToSeconds(1) + 4) % 7);
}
