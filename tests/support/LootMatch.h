#pragma once

#include "inventory/chests/ChestController.h"
#include "support/TestItems.h"
#include "support/TestMatch.h"

/// Players who stand close together, with their inventory panels and no chests yet. By default they play by the battle
/// royale's rules of loot, with its eight cells.
class LootMatch : public TestMatch {
 public:
  explicit LootMatch(int games, TypeGame type = TypeGame::TestScene);

  /// For all, in the middle. Ids count up from 0.
  void AddChest(const std::vector<std::pair<std::string, int>>& items, TypeChest type = TypeChest::LOOTBOX);
  /// The local player walks back to the middle, but not so near that he takes things by himself.
  static void StepNear();
  /// Into the same room, as a new member with a new character.
  void ComeBack(int game);

  /// By id, as Listed writes them.
  std::map<int, std::string> Chests(int game);
  ItemTally Carried(int game);
};

PlayerInventory& MyInventory();
