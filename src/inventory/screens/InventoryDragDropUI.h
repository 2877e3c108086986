#pragma once

#include "engine/widgets/layout/DragDropItem.h"
#include "inventory/items/ItemBase.h"

class InventoryCellBaseUI;

/// Sits on the item of a cell: held for a moment, it can be dragged to another cell, or out of the inventory.
class InventoryDragDropUI : public DragDropItem {
 public:
  Ref<InventoryCellBaseUI> _myCellUI;

  /// What a drop on that cell does, or without one a drop beside all cells. Says whether anything moved.
  bool MoveItem(const Ref<InventoryCellBaseUI>& target);
  /// The finger that rests on it drags nothing.
  void CancelPress();

  void Start() override;
  void Update() override;
  void OnDisable() override;
  void OnPress(bool isPressed) override;

 protected:
  void OnDropped(Ref<SceneObject> surface) override;

 private:
  void TakeBack(const ItemPtr& carried) const;
  void CheckItemOnUpgrade(bool isPressed) const;
  void ShowActive() const;

  static thread_local Ref<InventoryDragDropUI> _pressed;  // one at a time
};

/// Nothing can be dropped on its object and below.
class InventoryCellBlock : public Component {};
