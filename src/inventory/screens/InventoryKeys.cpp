/*
 * Adds a panel's keys to those of the HUD once at the start, and lets the mouse wheel step through
 * the weapon cells. A step ends in a click on the next cell, so it obeys the same conditions as a
 * tap.
 */
#include "inventory/screens/InventoryKeys.h"

#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/screens/InventoryCellUI.h"
#include "inventory/screens/InventoryHoldCellUI.h"
#include "inventory/screens/InventoryUI.h"

DESCRIBE(InventoryKeys, Component) { FIELD(keys); }

void InventoryKeys::Start() {
  if (const auto hud = object.FindAbove<KeyFingers>()) std::ranges::copy(keys, std::back_inserter(hud->keys));
}

void InventoryKeys::Update() {
  // Down gives 1 and up gives -1; both in one frame cancel out.
  const int step = Input::WentDown("Wheel Down") - Input::WentDown("Wheel Up");
  if (step == 0 || InventoryUI::instance->IsOpen() || WantsPointer::IsAnyEnabled()) return;  // a window scrolls
  InventoryUI::Cells cells = InventoryUI::instance->WeaponCells();
  std::erase_if(cells, [](const auto& cell) { return !cell->Item() || !cell->IsActive(); });
  if (cells.empty()) return;
  const int count = cells.size();
  // Equals `count` when the selected weapon is in none of these cells; the step then goes to the
  // first one.
  const int held =
      std::ranges::find(cells, InventoryController::Inventory()->SelectedWeapon(), &InventoryCellUI::Item) -
      cells.begin();
  // Adding `count` keeps the remainder from going negative: with 3 cells, up from cell 0 gives (0
  // - 1 + 3) % 3 = 2.
  const int next = held == count ? 0 : (held + step + count) % count;
  // With a single weapon the step leads back to itself, and a click on the selected weapon would
  // reload it.
  if (next != held) cells[next]->object.Find<CellButtonUI>()->Click();
}
