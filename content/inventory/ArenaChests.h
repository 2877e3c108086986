#pragma once

#include "content/Contribution.h"
#include "inventory/chests/PVPChestConfig.h"

/// Chests that refill during a deathmatch, alone or in teams. Places are on the floor; `turn` is about the upright
/// axis.
///
///   ARENA_CHESTS("pvp1_island") {
///     chests.Weapons({0, 6.3f, 0});
///     chests.Supplies({19, 0, 4}, 90);
///   }
#define ARENA_CHESTS(scene) CONTRIBUTE(ArenaChestsOf, scene, ArenaChests& chests)

struct ArenaChests {
  std::vector<PVPChestConfig> places;

  /// Rounds, medicine and grenades; back soon.
  void Supplies(Vector3 place, float turn = 0);
  void Armor(Vector3 place, float turn = 0);
  /// One of the best. It comes late and seldom, so put it where it is worth a fight.
  void Weapons(Vector3 place, float turn = 0);
};
using ArenaChestsOf = Contribution<std::string_view, ArenaChests>;
