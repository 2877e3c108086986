#pragma once

#include <set>
#include <string>
#include <vector>

#include "support/Tour.h"

/// Ada does things, if need be to the others.
struct DeedsDay {
  Tour& tour;
  Player ada, bob = ada, cleo = ada;
};

/// Something that an achievement or a task of a day asks for, done as players do it.
struct DeedRow {
  const char* deed;  // "Ada …"
  /// For what it counts, and nothing else: achievements without their numbers, and "Quests/…" of a day. "jump*2" is
  /// twice; "TravelInCar*60" about so many metres.
  const char* counts;
  void (*act)(DeedsDay& day);
};

/// Each achievement and each kind of task stands in a table, or Tour.Deeds fails.
class DeedTable {
 public:
  explicit DeedTable(std::vector<DeedRow> rows);

  void Try(DeedsDay day) const;
  /// What the tables have.
  static std::set<std::string> Tried();
  /// What the game of this thread has.
  static std::set<std::string> Promised();

 private:
  std::vector<DeedRow> _rows;
};
