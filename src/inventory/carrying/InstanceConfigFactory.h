#pragma once

#include <memory>

#include "foundation/TypeGame.h"

class ItemPickUpManagerBase;
class PlayerInventory;

/// What the inventory is like in each game type: its storages, its pick-up rules, and what it starts with.
class InstanceConfigFactory {
 public:
  static constexpr int DEFAULT_STORAGE_COUNT = 8;  // cells without a backpack
  /// Players bring what they own.
  static constexpr TypeGame LoadoutGames =
      TypeGame::normal | TypeGame::Tutorial | (GameTypes::Clocked & ~(GameTypes::Armoured | TypeGame::Boostball));

  /// None in all other game types.
  static std::unique_ptr<PlayerInventory> GetInstance(TypeGame typeGame);
  static std::unique_ptr<ItemPickUpManagerBase> GetPickUpInstance(TypeGame typeGame, PlayerInventory& inventory);
  /// A loadout is only handed to the DeathMatchEquipManager, anew with each call.
  static void StartInitialisation(TypeGame typeGame, PlayerInventory& inventory);
};

class ClothesEquiper {
 public:
  /// Dresses the inventory in what the player wears in the lobby.
  static void Equip(PlayerInventory& inventory);
};
