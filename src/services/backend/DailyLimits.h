#pragma once

#include <string>

#include "services/backend/Database.h"

/// Counts what a player does to others, anew each day.
class DailyLimits {
 public:
  explicit DailyLimits(Database& database);

  /// Says whether he may do it once more today, and then counts it.
  bool Take(int64_t player, const std::string& what, int limit);

 private:
  Database& _database;
};
