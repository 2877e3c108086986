#pragma once

#include <span>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "foundation/TypeGame.h"
#include "inventory/items/ItemBase.h"

class GameTopWindow;
class Grid;
class InventoryCellBaseUI;
class InventoryCellUI;
class InventoryWeaponUpgradeCellUI;
class ScrollBar;
class ScrollView;

/// The inventory on the screen: the weapon cells, which are always there, and a window with all else that the player
/// carries and the loot around him. It is filled anew at most once a frame.
class InventoryUI : public Component {
 public:
  using Cells = std::vector<Ref<InventoryCellUI>>;

  /// None outside of a match.
  static thread_local Ref<InventoryUI> instance;
  /// It opens, or closes; before its cells are filled,
  static thread_local Event<bool> openInventory;
  /// and afterwards.
  static thread_local Event<> onOpenClose;

  float pressAndHoldDelay = 0.3f;  // until an item can be dragged
  int minCountCellEnviroment = 4;  // shown also when they are empty

  // --- Where its cells stand, in the order of their storages ---
  Ref<SceneObject> weaponGrid;
  Ref<InventoryCellUI> _grenadeCell, _consumableColldownCell;
  Ref<SceneObject> armorPanel, clothesPanel, storedGrid, upgradesGrid;
  Ref<Grid> enviromentGrid;
  Ref<InventoryCellUI> exampleCellWeapon;  // for more loot than there are cells
  Ref<ScrollView> weaponScrollView;
  Ref<ScrollBar> enviromentScrollBar;
  Ref<SceneObject> enviromentBlock;  // the whole loot side
  Ref<SceneObject> _weaponPanel, _inventoryWindow;
  Ref<SceneObject> showButton;

  bool IsOpen() const { return _isOpen; }
  /// The dead cannot open it.
  void ShowHide() { ShowHide(!_isOpen); }
  /// Also tells everybody where it was so already.
  void ShowHide(bool show);
  void Close();
  void ShowHideWeaponPanel(bool show);

  void InitInventory();
  void RefreshIfNeeded();

  Cells FindCellsByItem(const std::string& id) const;
  /// On all cells that hold that product.
  void ShowCooldown(const std::string& id, float seconds, bool isApplication) const;
  void HideCooldown(const std::string& id) const;
  bool CheckWeaponCell(const InventoryCellBaseUI& cell) const;
  const Cells& WeaponCells() const { return _weaponCells; }
  const std::vector<Ref<InventoryWeaponUpgradeCellUI>>& WeaponUpgradeCell() const { return _weaponUpgradeCells; }

  void Wake() override;
  void Start() override;
  void LateUpdate() override { RefreshIfNeeded(); }

 private:
  template <typename Cell>
  static size_t InitStorages(const std::vector<Ref<Cell>>& cells, std::initializer_list<StorageType> types);
  void InitStored();
  void InitEnvirementStorage();

  Cells _weaponCells;
  Cells _armorCells, _clothesCells, _storedCells, _enviromentCells;
  std::vector<Ref<InventoryWeaponUpgradeCellUI>> _weaponUpgradeCells;
  bool _isOpen = false;
};

/// Brings the panel of the match's game type into the HUD, and with it the LootController.
class InventoryLoader : public Component {
 public:
  Ref<GameTopWindow> window;  // the weapon cells and the bag are shown and hidden with it

  static void LoadInventoryPanel(TypeGame typeGame, SceneObject& parent);

  void Wake() override;
};
