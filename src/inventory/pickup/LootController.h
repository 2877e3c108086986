#pragma once

#include <optional>
#include <span>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "inventory/carrying/Storage.h"
#include "inventory/items/ItemTally.h"

class BaseChest;
class Collider;
class PlayerInventory;

/// Joins the inventory's `environment` to the world. While the screen is open, that holds what lies in the chests which
/// were opened for this player, and the difference goes into them when it closes. While it is closed, nothing stays
/// there: it goes into a chest at once.
class LootController : public Component {
 public:
  /// None outside of a match.
  static thread_local Ref<LootController> instance;

  bool isOpen() const { return storageController.has_value(); }
  void OpenInventory();
  /// The master has granted it.
  void OpenChest(BaseChest& chest);
  void CloseInventory();

  /// It has just come into `environment`.
  void ThrowItem(const ItemPtr& item);
  /// All that he carries, into a box at his feet. Only where players live on what they find.
  void ThorwAllItems();
  /// It has left a chest for this player. What he cannot carry, he puts down.
  void Receive(const ItemPtr& item);
  /// He must not have these after all; what he no longer carries stays in the tally.
  void GiveBack(ItemTally& owed);

  /// A free spot beside him.
  Vector3 PositionForCreateChest() const;

  void Wake() override { instance = this; }
  void Start() override;
  void LateUpdate() override;

 private:
  void Inventory(bool isOpen) { isOpen ? OpenInventory() : CloseInventory(); }
  /// Leaves `environment` empty.
  ItemList UpdateLoot();
  bool HasLeftAChest() const;
  Vector3 FreeSpotNearby() const;
  void CommitToChests();
  void PutDown(const ItemList& items);
  static bool CollisionWithProps(Vector3 place, Vector3 spot);

  Ref<PlayerInventory> _playerInventory;
  std::optional<StorageController> storageController;  // while it is open
  std::vector<Ref<BaseChest>> myListOpenChest;
  bool _isGathering = false;  // more may be thrown in a moment, and all is put down together
  Vector3 _lastPlace;         // where he lived last
};
