#pragma once

#include "content/ui/Ui.h"
#include "inventory/screens/InventoryCellUI.h"

class InventoryShowInfoGunPanel;
class InventoryWeaponUpgradeCellUI;
class MarketInfoElement;

/// Gives a cell its looks; `hint` is the icon that it shows while it is empty.
void BuildCell(InventoryCellUI& cell, Vector2 size, const std::string& hint);

template <typename Cell = InventoryCellUI>
Cell& AddCell(const Area& area, const std::string& name, const std::string& hint = "") {
  Cell& cell = area.Add(name).Add<Cell>();
  BuildCell(cell, area.Size(), hint);
  return cell;
}

/// A weapon with the slots for its attachments.
InventoryWeaponUpgradeCellUI& AddWeaponCard(const Area& area, const std::string& name);

/// A product's picture, as large as the room lets it.
Image& AddItemPicture(const Area& area);

inline constexpr float StatRowHeight = 30;
/// `id` names its term in "InfoElement".
MarketInfoElement& AddStatRow(const Area& area, const std::string& id);
/// Four rows high.
InventoryShowInfoGunPanel& AddGunFigures(const Area& area);
