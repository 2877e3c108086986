#pragma once

#include "engine/core/Component.h"
#include "inventory/items/ItemBase.h"

class Image;
class PlayerInventory;
class Widget;

/// A square of the inventory screen. It shows one item of one storage, and knows what may be dropped on it. A move
/// changes only the inventory; the cells keep their old items until the screen is filled anew.
class InventoryCellBaseUI : public Component {
 public:
  Ref<SceneObject> _itemGO;  // holds icon and label
  Ref<Image> _itemTexture;
  Ref<SceneObject> _activeSprite;        // lit while the item can be dragged
  Ref<SceneObject> _activeHelperSprite;  // lit where a dragged attachment fits
  ::StorageType StorageType = ::StorageType::none;

  const ItemPtr& Item() const { return _item; }
  virtual void SetItem(const ItemPtr& item);

  // --- Asked of the cell that `source` is dropped on ---
  virtual bool IsAvalible(const InventoryCellBaseUI& source) const = 0;
  virtual bool CanAdd(const InventoryCellBaseUI& source) const = 0;
  virtual bool CanSwap(const InventoryCellBaseUI& source) const = 0;
  /// Its item has left the source already.
  virtual bool AddItem(InventoryCellBaseUI& source) = 0;
  virtual bool MoveItem(InventoryCellBaseUI& source) { return source.RemoveItem() && AddItem(source); }
  virtual bool Swap(InventoryCellBaseUI& source) = 0;

  // --- Asked of the cell that is dragged ---
  /// For its own item, without anything else having to go.
  virtual bool CanTakeInExchange(const InventoryCellBaseUI& target) const { return IsAvalible(target); }
  virtual bool RemoveItem() = 0;
  virtual bool ThrowItem() = 0;

 protected:
  static PlayerInventory& Inventory();
  /// "12/90": in the magazine, and in reserve.
  static std::string AmmoText(int rounds, int reserve);

 private:
  ItemPtr _item;
};
