#pragma once

#include <string>

#include "combatants/looks/WearableGraphicType.h"

class PlayerInventory;
class WearableGraphicManager;

/// Dresses a figure as the local player, and names the player properties that say what he wears.
class WearableGrapichInitialisation {
 public:
  static std::string GetKeyMesh(WearableGraphicType type);
  /// Only ever cleared.
  static std::string GetKeyMaterial(WearableGraphicType type);

  /// In his skin and in what he has equipped in the shop, and nothing else.
  static void InitByMarket(WearableGraphicManager& manager);
  /// In what he wears in a match, on top of what the figure has on.
  static void InitByPlayerInventory(WearableGraphicManager& manager, const PlayerInventory& playerInventory);
};
