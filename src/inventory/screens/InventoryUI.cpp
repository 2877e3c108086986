/*
 * Spreads the items of the player's storages over lists of cells, and opens and closes the window
 * that shows them. The loader brings the panel into the scene, Wake collects the cells and Start
 * does the first fill. After that InitInventory refills everything, either through ShowHide or
 * through RefreshIfNeeded once the inventory has raised NeedRefresh. The fill goes by position, so
 * the order of the cells and the order of the storages belong together. The cooldown calls search
 * the same cells by product id.
 */
#include "inventory/screens/InventoryUI.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/controls/ScrollBar.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/ScrollView.h"
#include "hud/windows/GameTopWindow.h"
#include "inventory/carrying/InstanceConfigFactory.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/screens/InventoryCellUI.h"
#include "inventory/screens/InventoryWeaponUpgradeCellUI.h"
#include "match/GameController.h"
#include "match/rounds/DefaultGameMode.h"

DESCRIBE(InventoryUI, Component) {
  FIELD(pressAndHoldDelay);
  FIELD(minCountCellEnviroment);
  FIELD(weaponGrid).Required();
  FIELD(_grenadeCell).Required();
  FIELD(_consumableColldownCell).Required();
  FIELD(armorPanel).Required();
  FIELD(clothesPanel).Required();
  FIELD(storedGrid).Required();
  FIELD(upgradesGrid).Required();
  FIELD(enviromentGrid).Required();
  FIELD(exampleCellWeapon).Required();
  FIELD(weaponScrollView).Required();
  FIELD(enviromentScrollBar).Required();
  FIELD(enviromentBlock).Required();
  FIELD(_weaponPanel).Required();
  FIELD(_inventoryWindow).Required();
  FIELD(showButton).Required();
  operation("ShowHide", static_cast<void (InventoryUI::*)()>(&InventoryUI::ShowHide));
}
DESCRIBE(InventoryLoader, Component) {
  FIELD(window).Required();
  wakeOrder(10);  // the match knows its game type
}

thread_local Ref<InventoryUI> InventoryUI::instance;
thread_local Event<bool> InventoryUI::openInventory;
thread_local Event<> InventoryUI::onOpenClose;

void InventoryLoader::Wake() {
  // Copying the panel has to run InventoryUI::Wake, because the next line already reads the
  // `instance` that is set there.
  LoadInventoryPanel(GameController::instance->curTypeGame, object);
  const InventoryUI& screen = *InventoryUI::instance;
  for (const Ref<SceneObject>& part : {screen._weaponPanel, screen.showButton}) part->SetParent(&window->object);
  window->inventoryShowButton = screen.showButton;
}

void InventoryLoader::LoadInventoryPanel(TypeGame typeGame, SceneObject& parent) {
  // The game type is tested as a set of flags: one bit in common with LoadoutGames is enough for
  // the first panel.
  const bool hasLoadout = Any(typeGame & InstanceConfigFactory::LoadoutGames);
  const char* path = hasLoadout ? "Inventory/InventoryPanelDeathMatch" : "Inventory/InventoryPanelRAVLO";
  Copy(*Resources::Load<SceneObject>(path), {.parent = &parent});
}

void InventoryUI::Wake() {
  instance = this;
  // InitStorages fills these lists by index, so the order in which the cells are found decides
  // which storage each one shows.
  _weaponCells = weaponGrid->FindAllBelow<InventoryCellUI>(Among::All);
  // InitInventory fills these two by SetItem alone, without InitStorages, so their storage type is
  // set here once.
  _grenadeCell->StorageType = _consumableColldownCell->StorageType = StorageType::stored;
  _armorCells = armorPanel->FindAllBelow<InventoryCellUI>(Among::All);
  _clothesCells = clothesPanel->FindAllBelow<InventoryCellUI>(Among::All);
  _storedCells = storedGrid->FindAllBelow<InventoryCellUI>(Among::All);
  _enviromentCells = enviromentGrid->object.FindAllBelow<InventoryCellUI>(Among::All);
  _weaponUpgradeCells = upgradesGrid->FindAllBelow<InventoryWeaponUpgradeCellUI>(Among::All);
  // Cells that are copied later for more loot get the same script in InitEnvirementStorage.
  for (const auto& cell : _enviromentCells) cell->AddScrollViewDragScript(*weaponScrollView);
}

void InventoryUI::Start() {
  DefaultGameMode::OnRoundEnd.Add(this, &InventoryUI::Close);
  // Sends the panel's present state through the check for an inventory, so a panel that is active
  // in the scene goes dark while there is none.
  ShowHideWeaponPanel(_weaponPanel->IsActiveSelf());
  InitInventory();
}

// --- Opening and closing ---

void InventoryUI::ShowHide(bool show) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  // Only opening asks for a living player. Closing works for a dead one too, which Close needs at
  // the end of a round. Without an inventory neither happens and _isOpen stays as it was.
  if (!InventoryController::Inventory() || (show && (!player || player->isDead()))) return;
  // Must be set before InitInventory, which shows the loot block only while this is true.
  _isOpen = show;
  openInventory(show);
  _inventoryWindow->SetActive(show);
  InitInventory();
  onOpenClose();
}

void InventoryUI::Close() {
  // ShowHide raises its events even when nothing changes, so a window that is already shut is left
  // alone here.
  if (_isOpen) ShowHide(false);
}

void InventoryUI::ShowHideWeaponPanel(bool show) { _weaponPanel->SetActive(show && InventoryController::Inventory()); }

// --- Filling ---

void InventoryUI::RefreshIfNeeded() {
  const Ref<PlayerInventory> inventory = InventoryController::Inventory();
  if (inventory && inventory->NeedRefresh) InitInventory();
}

/// One storage after the other, each on as many cells as it has. The answer is how many those were in all.
template <typename Cell>
size_t InventoryUI::InitStorages(const std::vector<Ref<Cell>>& cells, std::initializer_list<StorageType> types) {
  // Runs on across all types, so each storage begins at the cell after the last one of the storage
  // before it.
  size_t index = 0;
  for (const StorageType type : types) {
    const Storage* storage = InventoryController::Inventory()->GetStorage(type);
    // A storage that is not there takes up no cells, and those after it move up.
    if (!storage) continue;
    const ItemList items = storage->GetAllItems();
    // The larger number counts, so a storage filled beyond its limit still shows everything. A
    // limit of 6 with 4 items takes 6 cells, the last two empty; a limit of 2 with a CountCell of
    // 3 takes 3. Places beyond the end of `cells` are not shown.
    const size_t places = std::max(storage->MaxCountCell, storage->CountCell());
    for (size_t place = 0; place < places && index < cells.size(); ++place, ++index) {
      cells[index]->StorageType = type;
      cells[index]->SetItem(place < items.size() ? items[place] : nullptr);
    }
  }
  return index;
}

void InventoryUI::InitInventory() {
  using enum StorageType;
  const Ref<PlayerInventory> inventory = InventoryController::Inventory();
  if (!inventory) return;
  // Lowered before the filling, so a change reported in the middle of it is picked up by the next
  // LateUpdate.
  inventory->NeedRefresh = false;

  InitStorages(_weaponCells, {firstWeapon, secondWeapon, thirdWeapon, fourthWeapon, fifthWeapon, meleeWeapon});
  _grenadeCell->SetItem(inventory->EquippedGrenade());
  _consumableColldownCell->SetItem(inventory->EquipableItemConsumableCooldown());
  InitStorages(_armorCells, {helmet, armor, pants, boots});
  InitStorages(_clothesCells, {clothesHead, clothesBody, clothesLeg, clothesFoot});
  InitStored();
  InitEnvirementStorage();
  // The first three weapon storages are shown a second time, in cells that also list their
  // attachments.
  InitStorages(_weaponUpgradeCells, {firstWeapon, secondWeapon, thirdWeapon});
}

/// Cells that a larger backpack would give are locked.
void InventoryUI::InitStored() {
  // Starts at the first cell that no place was left for. With 20 cells and 12 places, cells 12 to
  // 19 are emptied and locked.
  for (size_t i = InitStorages(_storedCells, {StorageType::stored}); i < _storedCells.size(); ++i) {
    _storedCells[i]->StorageType = StorageType::stored;
    _storedCells[i]->SetItem(nullptr);
    _storedCells[i]->SetIsLock(true);
  }
}

void InventoryUI::InitEnvirementStorage() {
  const ItemList items = InventoryController::Inventory()->GetAllItems(StorageType::environment);
  const int count = items.size();
  // Read before SetActive, to tell a block that appears now from one that was already open.
  const bool wasShown = enviromentBlock->IsActive();
  enviromentBlock->SetActive(count > 0 && _isOpen);
  // With a minimum of 4, four items need no scroll bar and the fifth brings it up.
  enviromentScrollBar->object.SetActive(count > minCountCellEnviroment);

  // The list only grows. Cells that are no longer needed are switched off below and used again
  // when more loot lies around.
  while (_enviromentCells.size() < items.size()) {
    _enviromentCells.push_back(Copy(*exampleCellWeapon, {.parent = &enviromentGrid->object}));
    _enviromentCells.back()->AddScrollViewDragScript(*weaponScrollView);
  }
  for (int i = 0; const auto& cell : _enviromentCells) {
    cell->StorageType = StorageType::environment;
    cell->SetItem(i < count ? items[i] : nullptr);
    // The index moves on only here, after SetItem has used it. With a minimum of 4, two items
    // leave cells 0 to 3 active, two of them empty; seven items leave 0 to 6.
    cell->object.SetActive(i++ < std::max(count, minCountCellEnviroment));
  }
  enviromentGrid->LayOut();
  if (!enviromentBlock->IsActive()) return;  // what is hidden has no size yet
  // Only a block that has just appeared starts at the top; a refill while the player looks through
  // the loot keeps his position.
  if (!wasShown) weaponScrollView->ResetPosition();
}

// --- Cells ---

InventoryUI::Cells InventoryUI::FindCellsByItem(const std::string& id) const {
  // Puts the two single cells in a list, so that one loop covers them as well. The weapon upgrade
  // cells are not searched.
  const Cells equipped{_grenadeCell, _consumableColldownCell};
  Cells found;
  for (const Cells* cells : {&_weaponCells, &equipped, &_armorCells, &_clothesCells, &_storedCells, &_enviromentCells})
    for (const auto& cell : *cells)
      if (cell->Item() && cell->Item()->Id == id) found.push_back(cell);
  return found;
}

void InventoryUI::ShowCooldown(const std::string& id, float seconds, bool isApplication) const {
  for (const auto& cell : FindCellsByItem(id)) cell->ShowCooldown(seconds, isApplication);
}

void InventoryUI::HideCooldown(const std::string& id) const {
  for (const auto& cell : FindCellsByItem(id)) cell->HideCooldown();
}

bool InventoryUI::CheckWeaponCell(const InventoryCellBaseUI& cell) const {
  // Compares the cells themselves and not their items, so another cell showing the same weapon
  // does not count.
  return std::ranges::any_of(_weaponCells, [&](const auto& own) { return own.Get() == &cell; });
}
