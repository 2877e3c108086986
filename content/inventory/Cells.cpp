/*
 * Builds the cells that hold a player's items, the weapon cards with their attachment slots, and
 * the rows of figures about an item. A cell starts as a touchable frame; backgrounds come onto it,
 * then an item object that stays off until there is something to show. The builders store what
 * they make in the fields of the screen classes. Space is shared out by cutting strips from an
 * Area, and since a cut shrinks the area, the order of the cuts is the layout.
 */
#include "content/inventory/Cells.h"

#include "content/Builder.h"
#include "engine/physics/Collider.h"
#include "foundation/GameLayers.h"
#include "inventory/screens/InventoryDragDropUI.h"
#include "inventory/screens/InventoryHoldCellUI.h"
#include "inventory/screens/InventoryInfoPanels.h"
#include "inventory/screens/InventoryWeaponUpgradeCellUI.h"

namespace {

constexpr Color CellColor = Palette::Card.WithAlpha(0.8f), HintColor = Palette::White.WithAlpha(0.16f);

/// Plain, and selected. Fingers meet the cell itself where they meet no item.
template <typename Cell>
void AddBackgrounds(Cell& cell, const Area& room) {
  cell._spriteBG = AddFrame(room, "card", CellColor).object;
  Sprite& selected = AddFrame(room, "card", Palette::Key);
  // The outline hangs below the selected frame, so switching that one object takes both along.
  AddFrame(Inside(selected), "card_outline", Palette::Yellow);
  cell._spriteSelectedBG = Off(selected).object;
}

// Cells, slots and cards all start here. Their contents go into the returned area, which lies
// inside the frame that has the collider.
Area MakeTouchable(InventoryCellBaseUI& cell, Vector2 size) {
  Widget& frame = MakeGroup(cell.object, size);
  frame.FitCollider();
  return Inside(frame);
}

/// What a finger holds, taps and drags.
InventoryDragDropUI& AddDraggedItem(InventoryCellBaseUI& cell, const Area& room) {
  Widget& item = AddTouchable(room, "item");
  cell._itemTexture = AddItemPicture(Inside(item).Inset(5));
  // The item needs a hold handler as well as the cell, because once it is shown it takes the
  // touches that would have reached the cell.
  item.object.Add<InventoryHoldCellUI>()._myCellUI = cell;
  InventoryDragDropUI& drag = item.object.Add<InventoryDragDropUI>();
  drag._myCellUI = cell;
  // A new cell is empty, so the item starts off. The picture, and in BuildCell the count, hang
  // below it and go with it.
  cell._itemGO = Off(item).object;
  cell._activeSprite = Off(AddFrame(room, "card_outline", Palette::Cyan)).object;
  return drag;
}

Ref<Sprite> AddCellFill(const Area& room, const Color& color) { return Off(AddRing(room.Inset(6), color)); }

Label& AddCount(const Area& area) {
  Label& count = AddLabel(area, "", TextLook::Small, Alignment::Right);
  count.color = Palette::White;
  count.maxLines = 1;
  count.effect = TextEffect::Outline;
  return count;
}

// A smaller kind of cell: its background is the hint icon itself, and it has no lock, count or
// selected frame. The drag handler is not kept in a field here, as BuildCell does.
InventoryUpgradeCellUI& AddUpgradeSlot(const Area& area) {
  InventoryUpgradeCellUI& slot = area.Add("slot").Add<InventoryUpgradeCellUI>();
  const Area room = MakeTouchable(slot, area.Size());
  AddFrame(room, "card", Palette::Ink.WithAlpha(0.7f));
  slot._spriteBG = AddIcon(room.Inset(9), "upgrade_sight", HintColor);
  slot._activeHelperSprite = Off(AddFrame(room, "card_outline", Palette::Green)).object;
  AddDraggedItem(slot, room);
  return slot;
}

// Of a row 30 high the inset leaves 26, and the bar with its gap takes 5, so the text has 21. The
// count then takes 76 and a gap of 4 from the right; in a row 236 wide, 156 remain for the name.
void BuildStatRow(MarketInfoElement& row, Vector2 size, const Caption& name, bool hasBar) {
  row.widget = MakeGroup(row.object, size);
  Area room = Inside(*row.widget).Inset(0, 2);
  const Area track = room.CutBottom(4, 1);
  row.barBG = AddFrame(track, "plain", Palette::Key);
  // Both bars are made even for a row without a bar, where the next step hides them together with
  // barBG. That way none of the three fields is left unset.
  for (Ref<Sprite>* bar : {&row.additionalBar, &row.bar}) *bar = AddFill(Inside(*row.barBG), Palette::White);
  row.barBG->object.SetActive(hasBar);
  row.countLabel = AddCount(room.CutRight(76, 4));
  row.nameLabel = AddLabel(room, name, TextLook::Small, Alignment::Left);
  row.nameLabel->maxLines = 1;
}

}  // namespace

Image& AddItemPicture(const Area& area) {
  Image& picture = AddImage(area);
  picture.keepsAspect = true;
  return picture;
}

void BuildCell(InventoryCellUI& cell, Vector2 size, const std::string& hint) {
  const Area room = MakeTouchable(cell, size);
  cell.object.Add<InventoryHoldCellUI>()._myCellUI = cell;
  cell.object.Add<CellButtonUI>()._inventoryCellUI = cell;
  AddBackgrounds(cell, room);
  cell._colorBG = Off(AddFrame(room.Inset(2), "glow"));
  // With an empty hint there is no icon, and _emptyHint stays unset.
  if (!hint.empty()) cell._emptyHint = AddIcon(room.Inset(12), hint, HintColor).object;
  Sprite& lock = AddFrame(room, "card", Palette::Ink.WithAlpha(0.7f));
  AddIcon(Inside(lock).Middle({26, 26}), "lock", HintColor);
  cell._spriteLockBG = Off(lock).object;

  cell._inventoryDragDropUI = AddDraggedItem(cell, room);
  // Built on the item and not on the frame, so that the count vanishes with the item.
  cell._countLabel = AddCount(Area(*cell._itemGO, size).Inset(5, 2).CutBottom(20));
  cell._colorEnding = Color::Hex(0xff8f87);
  cell._spriteApplication = AddCellFill(room, Palette::Green);
  cell._spriteCooldown = AddCellFill(room, Palette::White.WithAlpha(0.7f));
}

InventoryWeaponUpgradeCellUI& AddWeaponCard(const Area& area, const std::string& name) {
  InventoryWeaponUpgradeCellUI& card = area.Add(name).Add<InventoryWeaponUpgradeCellUI>();
  const Area room = MakeTouchable(card, area.Size());
  AddBackgrounds(card, room);
  // Laid out in a copy of the room, so the cut takes nothing from the card, then moved below the
  // plain background to be shown and hidden with it.
  AddIcon(Area(room).CutLeft(140).Inset(20), "rifle", HintColor).object.SetParent(card._spriteBG.Get());
  // The cover carries everything that a filled card shows. As _itemGO it switches picture, slots
  // and labels in one go.
  Sprite& cover = AddFrame(room.Inset(4), "card", Palette::Card);
  Area shown = Inside(cover).Inset(6, 4);
  card._itemGO = Off(cover).object;
  card._itemTexture = AddItemPicture(shown.CutLeft(126, 8));

  // The picture has already taken the left side, so the slots share only the width beside it. Slot
  // and card are made to point at each other.
  for (const Area& place : shown.CutBottom(52, 2).Columns(4, 5)) {
    card.Cells.push_back(AddUpgradeSlot(place));
    card.Cells.back()->WeaponUpgradeCellUI = card;
  }
  card._countLabel = AddCount(shown.CutRight(84, 4));
  card._titleLabel = AddLabel(shown, "", TextLook::Body, Alignment::Left);
  card._titleLabel->maxLines = 1;
  return card;
}

// --- The figures of an item ---

MarketInfoElement& AddStatRow(const Area& area, const std::string& id) {
  MarketInfoElement& row = area.Add(id).Add<MarketInfoElement>();
  BuildStatRow(row, area.Size(), Term("InfoElement/" + id), true);
  return row;
}

// Three rows of 30 and a text line of 26 make 116, within the 120 that four rows allow.
InventoryShowInfoGunPanel& AddGunFigures(const Area& area) {
  InventoryShowInfoGunPanel& panel = area.Add("gun").Add<InventoryShowInfoGunPanel>();
  Area room(panel.object, area.Size());
  panel.efficiencyInfo = AddStatRow(room.CutTop(StatRowHeight, 0), "Efficiency");
  panel.fireRateInfo = AddStatRow(room.CutTop(StatRowHeight, 0), "FireRate");
  panel.spreadInfo = AddStatRow(room.CutTop(StatRowHeight, 0), "Spread");
  panel.uiLabel = AddLabel(room.CutTop(StatRowHeight - 4, 0), "", TextLook::Small, Alignment::Left);
  panel._keyCountAmmo = "Inventory/Magazine";
  return panel;
}

CONTENT_GROUP() {
  // hasBar is captured by value, because the builder may run after the loop variable is gone.
  for (const bool hasBar : {true, false})
    content.AddTemplate(Join("Inventory/LootPanel_InfoElement_", hasBar ? "WithBar" : "NoBar"),
                        [hasBar](SceneObject& root) {
                          root.SetLayer(GameLayers::Interface);
                          BuildStatRow(root.Add<MarketInfoElement>(), {236, StatRowHeight}, "", hasBar);
                        });
}
