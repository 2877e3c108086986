#pragma once

#include "inventory/chests/PVPChestConfig.h"

/// Chests that refill during the rounds of those modes that have them. Places are on the floor; `turn` is about the
/// upright axis.
///
///   ARENA("pvp1_island") {
///     arena.chests.Weapons({0, 6.3f, 0});
///     arena.chests.Supplies({19, 0, 4}, 90);
///   }
struct ArenaChests {
  std::vector<PVPChestConfig> places;

  /// Rounds, medicine and grenades; back soon.
  void Supplies(Vector3 place, float turn = 0);
  void Armor(Vector3 place, float turn = 0);
  /// One of the best. It comes late and seldom, so put it where it is worth a fight.
  void Weapons(Vector3 place, float turn = 0);
};
