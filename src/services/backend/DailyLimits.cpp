/*
 * Keeps one row per player and kind of act, whose count starts again at 1 on a new day.
 */
#include "services/backend/DailyLimits.h"

#include "engine/core/Clock.h"

DailyLimits::DailyLimits(Database& database) : _database(database) {
  _database.Run(R"(CREATE TABLE IF NOT EXISTS daily (
      player INTEGER NOT NULL REFERENCES players, what TEXT NOT NULL, day INTEGER NOT NULL, count INTEGER NOT NULL,
      PRIMARY KEY (player, what)))");
}

bool DailyLimits::Take(int64_t player, const std::string& what, int limit) {
  constexpr int64_t day = 24 * 3600;
  // With limit 3 and a count of 3 from today, the last WHERE leaves the row alone: 0 rows change,
  // so false.
  return _database.Run(R"(INSERT INTO daily VALUES (?1, ?2, ?3, 1) ON CONFLICT (player, what) DO UPDATE
                          SET count = iif(day = excluded.day, count + 1, 1), day = excluded.day
                          WHERE day <> excluded.day OR count < ?4)",
                       {player, what, Clock::DeviceTime() / day, int64_t{limit}}) > 0;
}
