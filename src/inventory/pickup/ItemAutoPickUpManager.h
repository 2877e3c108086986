#pragma once

#include <deque>

#include "engine/core/Component.h"
#include "inventory/items/ItemBase.h"

class BaseChest;
class PlayerBehavior;
class PlayerInventory;

/// Sits on the local player's character, and takes what is worth taking out of the chests that he steps up to.
class ItemAutoPickUpManager : public Component {
 public:
  static constexpr float DISTANCE_AUTO_PICK_UP = 1.2f;

  /// Without being asked: never clothes, and nothing that would replace a weapon, a sight or something as good.
  static bool IsWorthTaking(const ItemPtr& item, const PlayerInventory& inventory);

  void OnEnable() override;
  void OnDisable() override;

 private:
  Routine UpdateChestList();
  Routine SearchChests();
  Routine Search(Ref<BaseChest> chest);
  bool IsInReach(const BaseChest& chest) const;
  bool IsBlocked() const;  // his hands are not free, or he runs past
  void EndWaitResponce(const ItemPtr&) { _isWaitResponce = false; }

  Ref<PlayerBehavior> _player;
  std::vector<int> _lastActualChests;  // in reach, by their ids
  std::deque<Ref<BaseChest>> _newPoolChests;
  bool _isWaitResponce = false;
};
