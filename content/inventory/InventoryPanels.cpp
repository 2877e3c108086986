/*
 * Builds the inventory screen: the window with loot, backpack and equipment, the row of weapon
 * cells, the bag button and the popup about an item. BuildInventoryPanel puts an InventoryUI and
 * an InventoryKeys on the root, and the other builders fill them in: grids and cells go to the
 * first, keys and the objects they press to the second. A PanelKind carries the differences
 * between the two templates. Window, weapons, button and popup have layers of their own, whose
 * depths decide what lies over what. The window and the popup's frame start hidden.
 */
#include "content/Builder.h"
#include "content/controls/Layout.h"
#include "content/hud/Keys.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/inventory/Cells.h"
#include "foundation/GameLayers.h"
#include "hud/markers/UITagManager.h"
#include "hud/windows/WalkWindow.h"
#include "inventory/pickup/LootController.h"
#include "inventory/screens/InventoryDragDropUI.h"
#include "inventory/screens/InventoryInfoHolder.h"
#include "inventory/screens/InventoryInfoPanels.h"
#include "inventory/screens/InventoryKeys.h"
#include "inventory/screens/InventoryShowButton.h"
#include "inventory/screens/InventoryUI.h"
#include "inventory/screens/InventoryWeaponUpgradeCellUI.h"

namespace {

/// Players who find their things have four weapon slots for certain kinds; those who bring them have five for any.
struct PanelKind {
  // Chooses the text on the ground, the kind of bag button, and whether the backpack shows a
  // weight.
  bool isForLooting;
  // Each entry makes one cell and names its icon for when it is empty. "fist" also gives the cell
  // a second key target in AddWeaponPanel.
  std::vector<std::string> weaponHints;
};

// The weapon cells stay above the window, so that weapons can be dragged between the two.
constexpr int WindowDepth = HudDepth::Scoreboard + 2, WeaponsDepth = WindowDepth + 2, PopupDepth = WindowDepth + 3;

SceneObject& AddBagButton(const Area& area, bool showsLoad) {
  Button& button = AddRoundButton(area, "bag");
  button.object.name = "inventory";
  // The ring and the count below exist only for the kind that shows its load; the other gets a
  // different handler and is done.
  if (!showsLoad) return button.object.Add<ButtonShowInventoryWindow>().object;
  InventoryShowButton& show = button.object.Add<InventoryShowButton>();
  Area room(button.object, area.Size());
  show.uiSpriteBarinventory = AddRing(room, Palette::Yellow);
  show.uiSpriteBarinventory->fillAmount = 0;
  // Growing the room by 20 above and below and then taking the top 20 puts the label right above
  // the button. For a button 60 high that is the top fifth of 100.
  show.countInStoredLabel = AddLabel(room.Inset(0, -20).CutTop(20), "", TextLook::Small);
  show.countInStoredLabel->color = Palette::White;
  show.countInStoredLabel->effect = TextEffect::Outline;
  return button.object;
}

void AddWeaponPanel(InventoryUI& screen, InventoryKeys& keys, const PanelKind& kind) {
  screen._weaponPanel = AddLayer(screen.object, "weapons", WeaponsDepth);
  const Area row = Inside(AddGroup(AtScreen(*screen._weaponPanel, Side::Middle, Side::Low, {412, 62}, 8), "cells"));
  screen.weaponGrid = row.parent;
  // The row is 412 wide whatever the number of cells: four get (412 - 3 * 8) / 4 = 97 each, five
  // get (412 - 4 * 8) / 5 = 76.
  const std::vector<Area> places = row.Columns(kind.weaponHints.size(), 8);
  for (size_t i = 0; i < places.size(); ++i) {
    InventoryCellUI& cell = AddCell(places[i], Join("weapon ", i + 1), kind.weaponHints[i]);
    // A finger meets the item where there is one and the cell where there is none, so both get the
    // same extra room.
    for (const Ref<SceneObject>& touched : {Ref(cell.object), cell._itemGO}) GiveThumbRoom(*touched);
    keys.keys.push_back({ToText(i + 1), cell._itemGO, {}});
    // The cap covers the upper left corner of the cell, the top 20 of its 62, but belongs to the
    // row and not to the cell.
    const Rect& place = places[i].rect;
    AddKeyCap({*row.parent, Rect{place.x, place.y + place.height - 20, 24, 20}}, ToText(i + 1));
    // The item is off while the cell is empty, so the same key gets the cell itself as another
    // target. In the looting panel this is the fourth cell, and key 4 has two entries.
    if (kind.weaponHints[i] == "fist") keys.keys.push_back({ToText(i + 1), cell.object, {}});  // empty: the bare hands
  }
}

void AddLootSide(InventoryUI& screen, Area area, const PanelKind& kind) {
  Sprite& ground = AddFrame(area, "card", Palette::Card.WithAlpha(0.35f));
  ground.object.name = "ground";
  ground.FitCollider();  // what is dropped here is put down
  AddLabel(area.Inset(16, 120), Term(kind.isForLooting ? "Inventory/DropHere" : "Inventory/Reorder"), TextLook::Small);

  // This takes the same area as the ground and covers it while shown.
  Sprite& block = AddFrame(area, "card", Color::Hex(0x252e45));
  block.object.name = "loot";
  screen.enviromentBlock = block.object;
  Area room = Inside(block).Inset(6);
  AddLabel(room.CutTop(30, 4), Term("Inventory/Nearby"));
  const List list = AddList(room, 86, 2);
  screen.enviromentGrid = list.grid;
  screen.weaponScrollView = list.view;
  screen.enviromentScrollBar = list.bar;
  // Set before the loop that reads it, so the number of cells built here and the minimum given to
  // the screen stay the same.
  screen.minCountCellEnviroment = 10;
  for (int i = 0; i < screen.minCountCellEnviroment; ++i) AddCell(NextCell(list.grid), "cell");
  // The list's template cell, made apart from the ten above.
  screen.exampleCellWeapon = AddCell(TemplateCell(list.grid), "cell");
  // The list has a panel of its own. One above the window, it is drawn over that, yet it stays
  // below the weapon cells, which are two above.
  list.view.object.Find<Panel>()->depth = WindowDepth + 1;
}

void AddBackpack(InventoryUI& screen, Area area, const PanelKind& kind) {
  Area head = area.CutTop(36, 4);
  if (kind.isForLooting) {
    // The weight is cut off before the title is placed; without it the title has the whole width.
    Label& load = AddLabel(head.CutRight(90), "", TextLook::Body, Alignment::Right);
    load.object.Add<InventoryWeight>().countInStoredLabel = load;
  }
  AddLabel(head, Term("Inventory/Backpack"), TextLook::Body, Alignment::Left);

  // Split into four although only two cells are made, so that they line up with the columns of the
  // backpack below the same width: (330 - 3 * 6) / 4 = 78 each.
  const std::vector<Area> quick = area.CutBottom(76, 16).Columns(4, 6);
  screen._grenadeCell = AddCell<InventoryCellGrenadeUI>(quick[0], "equipped grenade", "grenade");
  screen._consumableColldownCell = AddCell<InventoryCellConsumableCooldown>(quick[1], "equipped medicine", "medkit");

  const Area cells = Inside(AddGroup(area, "backpack"));
  screen.storedGrid = cells.parent;
  for (const Area& line : cells.Rows(4, 6))
    for (const Area& place : line.Columns(4, 6)) AddCell(place, "cell");
}

SceneObject& AddWornRow(const Area& area, const char* name, const std::array<const char*, 4>& hints) {
  const Area row = Inside(AddGroup(area, name));
  const std::vector<Area> places = row.Columns(hints.size(), 6);
  // A hint serves twice: as the name of the cell and, after "cell_", as the name of its icon.
  for (size_t i = 0; i < hints.size(); ++i) AddCell(places[i], hints[i], Join("cell_", hints[i]));
  return *row.parent;
}

void AddEquipment(InventoryUI& screen, Area area) {
  // Cut from the bottom up: clothes lie lowest, armor above them, and the three cards share what
  // remains.
  screen.clothesPanel = AddWornRow(area.CutBottom(76, 6), "clothes", {"cap", "shirt", "trousers", "shoes"});
  screen.armorPanel = AddWornRow(area.CutBottom(76, 12), "armor", {"helmet", "vest", "trousers", "boots"});
  const Area cards = Inside(AddGroup(area, "attachments"));
  screen.upgradesGrid = cards.parent;
  for (int i = 0; const Area& place : cards.Rows(3, 6)) AddWeaponCard(place, Join("card ", ++i));
}

void AddInventoryWindow(InventoryUI& screen, InventoryKeys& keys, const PanelKind& kind) {
  screen._inventoryWindow = AddLayer(screen.object, "inventory window", WindowDepth);
  Window window = AddWindow(*screen._inventoryWindow, Term("Inventory/Title"), {980, 600});
  window.object.SetLocalPosition({0, 10, 0});
  Bind(window.close, screen, "ShowHide");
  // Both keys press the close button and so end in ShowHide, as a finger does. "I" is also given
  // to the bag button in BuildInventoryPanel.
  for (const char* key : {"I", "Escape"}) keys.keys.push_back({key, window.close.object, {}});

  // Only beside the window is an item thrown away.
  Sprite& back = AddFrame(window.content.Inset(-20), "plain", Palette::Ink.WithAlpha(0.01f));
  back.FitCollider();
  back.object.Add<InventoryCellBlock>();
  // These cuts shrink window.content, so the backing frame, which is measured from the whole of
  // it, has to be made first. Loot takes 204 and the backpack 330, each with a gap of 16; the
  // equipment gets the rest.
  AddLootSide(screen, window.content.CutLeft(204, 16), kind);
  AddBackpack(screen, window.content.CutLeft(330, 16), kind);
  AddEquipment(screen, window.content);
  screen._inventoryWindow->SetActive(false);
}

void AddPopup(SceneObject& root) {
  InventoryInfoHolder& popup = AddLayer(root, "popup", PopupDepth).Add<InventoryInfoHolder>();
  popup._uiSpriteInfoHolder = AddFrame({popup.object, Vector2{290, 290}}, "panel", Palette::Key);
  AddFrame(Inside(*popup._uiSpriteInfoHolder).Inset(3), "panel", Palette::Ink);
  Area room = Inside(*popup._uiSpriteInfoHolder).Inset(18, 12);
  popup._uiLabelNameItem = AddLabel(room.CutTop(32, 0), "", TextLook::Heading);
  popup._uiLabelCategoryItem = AddLabel(room.CutTop(24, 4), "", TextLook::Small);

  // Two layouts share the space below the headings. The room is 266 high, and 60 go to name and
  // category, which leaves 206. With gun figures the picture keeps 206 - 124 = 82; with the
  // property text the big picture keeps 206 - 68 = 138. The copy lets each layout cut for itself.
  Area ofWeapon = room;
  popup._inventoryShowInfoGunPanel = AddGunFigures(ofWeapon.CutBottom(4 * StatRowHeight, 4));
  popup._textureItem = AddItemPicture(ofWeapon);
  popup._uiLabelInfoProperty = AddLabel(room.CutBottom(64, 4), "", TextLook::Small);
  popup._textureItemBig = AddItemPicture(room);
  popup._keyCountArmor = "Inventory/Armor";
  // Only the frame is hidden. The object with the InventoryInfoHolder stays active, so the
  // component is not switched off along with what it shows.
  popup._uiSpriteInfoHolder->object.SetActive(false);
}

void BuildInventoryPanel(SceneObject& root, const PanelKind& kind) {
  root.SetLayer(GameLayers::Interface);
  root.Add<LootController>();
  InventoryUI& screen = root.Add<InventoryUI>();
  InventoryKeys& keys = root.Add<InventoryKeys>();
  AddInventoryWindow(screen, keys, kind);
  AddWeaponPanel(screen, keys, kind);
  screen.showButton = AddLayer(screen.object, "button", HudDepth::Controls);
  // One switch inside another: showButton turns the whole layer on and off, while this object
  // gives way during aiming, and neither undoes the other.
  SceneObject& besideSights = SceneObject::Create("beside sights", screen.showButton.Get());
  HideFor(besideSights, UITag::DisableOn_Aim);
  const Area bag = AtScreen(besideSights, Side::Middle, Side::Low, {60, 60}, 94);
  SceneObject& open = AddBagButton(bag, kind.isForLooting);
  GiveThumbRoom(open);
  keys.keys.push_back({"I", open, {}});
  AddKeyCap(At(open, {-26, 24}, {22, 22}), "I");
  AddPopup(root);
}

}  // namespace

TEMPLATE("Inventory/InventoryPanelDeathMatch") { BuildInventoryPanel(root, {false, {"", "", "", "", ""}}); }
TEMPLATE("Inventory/InventoryPanelRAVLO") { BuildInventoryPanel(root, {true, {"rifle", "rifle", "pistol", "fist"}}); }

HUD_PIECE(HudLayer::Screens) {
  SceneObject::Create("inventory panel", &hud.root).Add<InventoryLoader>().window = hud.top;
}
