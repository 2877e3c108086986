#pragma once

#include "engine/text/Enums.h"

NAMED_ENUM(DayOfWeek, Sunday = 0, Monday = 1, Tuesday = 2, Wednesday = 3, Thursday = 4, Friday = 5, Saturday = 6);

/// A moment in seconds since 1970, as the day and the week that rewards and quests count by.
class UnixTime {
 public:
  explicit UnixTime(int timestamp) : _timestamp(timestamp) {}

  int Timestamp() const { return _timestamp; }
  int GetNumDay() const;
  /// Weeks change on Monday at midnight.
  int GetNumWeek() const;
  DayOfWeek GetDayOfWeek() const;

 private:
  int _timestamp;
};
