#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "inventory/items/ItemBase.h"

class Finger;
class Image;
class InventoryHoldCellUI;
class InventoryShowInfoGunPanel;
class Label;
class Sprite;

/// The popup that tells about an item while its cell is held.
class InventoryInfoHolder : public Component {
 public:
  /// There with the inventory screen.
  static thread_local Ref<InventoryInfoHolder> instance;

  Ref<Sprite> _uiSpriteInfoHolder;  // its background, with all else below it
  Ref<Label> _uiLabelNameItem, _uiLabelCategoryItem, _uiLabelInfoProperty;
  Ref<Image> _textureItem, _textureItemBig;
  Ref<InventoryShowInfoGunPanel> _inventoryShowInfoGunPanel;
  std::string _keyCountArmor;
  float deltaOffset = 20;  // from the finger

  /// It belongs to one cell at a time, and is hidden when that lets go.
  bool Claim(InventoryHoldCellUI& cell);
  void Release(const InventoryHoldCellUI& cell);

  /// Beside the finger, towards the middle of the screen. Stacks and backpacks have none.
  bool ShowInfoItem(const ItemPtr& item, const Finger& finger);
  void Hide();

  void Wake() override { instance = this; }

 private:
  std::string InfoLine(const ItemPtr& item) const;
  void PlaceBeside(Vector2 finger);

  Ref<InventoryHoldCellUI> _currentCellButtonUi;
};
