#pragma once

#include "engine/core/Component.h"
#include "inventory/items/ItemBase.h"

class Image;
class InventoryDefaultInfoPanel;
class InventoryShowInfoGrenadePanel;
class InventoryShowInfoGunPanel;
class Label;

/// Describes an item that lies in the world, perhaps beside one that is carried.
class ItemPreviewInfo : public Component {
 public:
  Ref<Label> _uiLabelNameItem, _uiLabelCategoryItem, _uiLabelInfoProperty;
  Ref<Image> _textureItem;  // of what has no figures
  Ref<InventoryDefaultInfoPanel> defaultInfoPanel;
  Ref<InventoryShowInfoGunPanel> _inventoryShowInfoGunPanel;
  Ref<InventoryShowInfoGrenadePanel> _inventoryShowInfoGrenadePanel;
  std::string _keyHealh, _keyTimeRepair, _keyAmmoTypes;

  void ShowInfo(const ItemPtr& item, const ItemPtr& compared);
  void HideInfo();

 private:
  /// False where it has none.
  bool ShowFigures(const ItemPtr& item, const ItemPtr& compared);
  std::string InfoLine(const ItemPtr& item) const;

  ItemPtr currentSelectedItem, currentCompareItem;
};
