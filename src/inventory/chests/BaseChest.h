#pragma once

#include "engine/core/Event.h"
#include "engine/core/Routine.h"
#include "engine/maths/Quaternion.h"
#include "foundation/Team.h"
#include "inventory/chests/TypeChest.h"
#include "inventory/items/ItemBase.h"

class ChestItemsPreset;
class ItemContainerUI;
class LootPreviewItem;

/// Items at a place of the match. Every game has its own copy of each chest, which the ChestController keeps equal to
/// the others. It has a model only while somebody is near. A box shows its items in a list on the HUD; on all other
/// chests they lie in the open, and the character bends down for them.
class BaseChest : public Object, public std::enable_shared_from_this<BaseChest> {
 public:
  static constexpr int Nobody = -9999;

  int id = 0;
  TypeChest chestType = TypeChest::NONE;
  Vector3 position;
  Quaternion rotation;
  ItemList listItem;
  Team belongingToTheTeam = Team::None;  // None: to everybody
  bool isLocal = false;                  // the other games do not have it
  bool alwaysShow = false;
  int idPlayer = Nobody;  // who has it on his loot screen; nobody else changes it meanwhile
  Event<bool> OnChestBecameVisible;
  Event<> OnChestBecameEmpty;

  bool chestIsOpen() const { return idPlayer != Nobody; }

  // --- Taking ---
  /// The local player reaches for it.
  void TryGetItem(const ItemPtr& item);
  /// He is told why he cannot have it while somebody else searches it.
  void TakeByHand(const ItemPtr& item);
  /// Of several guns of one product, which it is. All games have them in the same order, under ids of their own.
  int PlaceAmongEquals(const ItemBase& item) const;
  /// The units that it would give of a product.
  int CanGetItem(const std::string& idItem, int canGetCount, int place = 0) const;
  /// Takes them out of this copy. None if there are none; the last where somebody has taken one before.
  ItemPtr GetItemWithID(const std::string& idItem, int countAdd, int place = 0);
  /// They go to the local player.
  void HandOver(const ItemPtr& item);

  // --- Filling and emptying ---
  /// Stacks of one product become one.
  void AddItemInChest(const ItemList& items);
  void RefreshListItems(const ItemList& items);
  /// As much of it as there is; the answer is how much.
  int RemoveItemInChest(const ItemPtr& item);
  /// Whether it holds this very item, which it then shows anew.
  bool GetItem(const ItemPtr& item);

  // --- What is seen of it (BaseChestGraphics.cpp) ---
  Ref<ChestItemsPreset> chestItemsPreset;
  std::vector<Ref<LootPreviewItem>> itemPreviews;

  bool showLootPreviews() const { return chestType < TypeChest::AIRDROP || chestType > TypeChest::PVPChest; }
  void ShowChestGraphics();
  void HideChestGraphics();
  void UpdateChestGraphics();
  /// The local player has come up to it, or leaves.
  void ShowChestUI(bool isNear);

 protected:
  /// The pool of its model.
  virtual std::string GetChestItemsPresetName() = 0;
  virtual void ActionChestBecameEmpty() { OnChestBecameEmpty(); }
  virtual int CanPickUpItem(const ItemPtr& item) const;
  virtual void PickUpItem(const ItemPtr& item);
  virtual void GetOnCreateCallback(LootPreviewItem&) {}

 private:
  ItemPtr FindItem(const std::string& idItem, int place = 0) const;
  static Routine PickUpAfterBending(std::shared_ptr<BaseChest> chest);
  void ShowPreview(const ItemPtr& item);
  void HidePreviews();

  ItemList _listItemsForPickUp;  // taken, while he bends down
  Ref<ItemContainerUI> containerUI;
  std::string _shownPreset;
  bool _isNear = false;
};

/// Leaves the world when it is empty.
class RAVLOChest : public BaseChest {
 protected:
  std::string GetChestItemsPresetName() override;
  void ActionChestBecameEmpty() override;

 private:
  std::string _chestItemsPresetName;
};

/// Stays when it is empty, and is filled again.
class PVPChest : public BaseChest {
 public:
  PVPChestUIType uiType = PVPChestUIType::Common;

 protected:
  std::string GetChestItemsPresetName() override;
};
