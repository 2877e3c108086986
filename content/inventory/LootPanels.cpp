/*
 * Builds what the HUD shows about loot while the player is on foot: lists of the items in nearby
 * containers, and a card about one item with a Take button. Both hang below the on-foot window,
 * under one ContainerControllerUI, so they go when it goes. AddContainerList is used twice, for a
 * pattern kept aside and for the first list in the grid. The key E goes both to the first row of
 * that list and to the Take button, with the same urgency.
 */
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/inventory/Cells.h"
#include "engine/physics/Collider.h"
#include "hud/markers/UITagManager.h"
#include "hud/windows/WalkWindow.h"
#include "inventory/pickup/ItemContainerUI.h"
#include "inventory/pickup/LootPickUpUI.h"
#include "inventory/screens/InventoryInfoPanels.h"
#include "inventory/screens/ItemPreviewInfo.h"

/// What the HUD says about loot nearby: right of the crosshair, where nobody stands.
namespace {

// Room for three rows. With the gaps of 4 in AddContainerList each gets (150 - 2 * 4) / 3, a
// little over 47.
constexpr Vector2 ListSize{250, 3 * 50};

ItemInfoUI& AddContainerRow(const Area& area) {
  Widget& back = AddTouchable(area, "loot row");
  AddFrame(Inside(back), "card", Palette::Ink.WithAlpha(0.75f));
  ItemInfoUI& row = back.object.Add<ItemInfoUI>();
  Bind(MakeButton(back), row, "ClickItem");
  Area room = Inside(back).Inset(6, 3);
  row._textureItem = AddItemPicture(room.CutLeft(56, 6));
  // Both arrows are laid in this one spot and would cover each other if shown together.
  const Area arrow = room.CutRight(24, 2);
  row._bestItemArrow = AddIcon(arrow, "up", Palette::Green).object;
  row._badItemArrow = AddIcon(arrow, "down", Palette::Red).object;
  row._nameItem = AddLabel(room, "", TextLook::Small, Alignment::Left);

  // Measured from the middle of the row. For one 250 wide, x runs from 129 to 175, so the button
  // stands outside the row and takes no width from the name.
  const Area beside(back.object, Rect{area.rect.width / 2 + 4, -area.rect.height / 2, 46, area.rect.height});
  row._buttonOpenInventory = Bind(AddIconButton(beside, "more", ButtonLook::Main), row, "ClickArrow").object;
  return row;
}

ItemContainerUI& AddContainerList(SceneObject& parent) {
  ItemContainerUI& list = SceneObject::Create("box", &parent).Add<ItemContainerUI>();
  for (const Area& place : Area(list.object, ListSize).Rows(3, 4)) list._listItems.push_back(AddContainerRow(place));
  list.object.SetActive(false);
  return list;
}

void AddNearbyContainers(MatchHud& hud, ContainerControllerUI& layer) {
  NearbyContainers& nearby = layer.object.Add<NearbyContainers>();
  nearby.grid = SceneObject::Create("boxes", &layer.object).Add<Grid>();
  nearby.grid->object.SetLocalPosition({170, 54, 0});
  nearby.grid->isVertical = true;
  // A list of 150 and a space of 12 make steps of 162.
  nearby.grid->cellHeight = ListSize.y + 12;
  nearby.grid->pivot = {0.5f, 1};  // further ones below: above, cards come
  hud.onFoot->parentForItemContainer = nearby.grid->object;
  // The pattern hangs below the layer and not in the grid, where it would take up a place.
  layer.itemContainerUIPrefab = AddContainerList(layer.object).object;
  // front() is valid because AddContainerList has just put three rows in. This list is there from
  // the start, which gives the key a fixed row to press.
  SceneObject& first = AddContainerList(nearby.grid->object)._listItems.front()->object;
  hud.AddKey("E", first, Urgency::Loot);
  // The cap stands 16 beyond the left edge of the row: -125 - 16 = -141.
  hud.AddKeyCap(first, {-ListSize.x / 2 - 16, 0});
}

ItemPreviewInfo& AddPreviewInfo(Area area) {
  ItemPreviewInfo& info = area.Add("description").Add<ItemPreviewInfo>();
  Area room = AddCard({info.object, area.Size()}, Palette::Ink.WithAlpha(0.8f)).Inset(2, 0);
  info._uiLabelNameItem = AddLabel(room.CutTop(28, 0), "", TextLook::Body, Alignment::Left);
  info._uiLabelNameItem->maxLines = 1;
  info._uiLabelCategoryItem = AddLabel(room.CutTop(22, 2), "", TextLook::Small, Alignment::Left);

  // Figures of guns, of grenades and of other items all start at the same top edge and would
  // overlap if shown together. Each is laid out in an area of its own, so `room` is still whole
  // when the description and the picture are cut from it.
  info._inventoryShowInfoGunPanel = AddGunFigures(room);
  info._inventoryShowInfoGrenadePanel = room.Add("grenade").Add<InventoryShowInfoGrenadePanel>();
  Area grenade(info._inventoryShowInfoGrenadePanel->object, room.Size());
  info._inventoryShowInfoGrenadePanel->efficiencyInfo = AddStatRow(grenade.CutTop(StatRowHeight, 0), "Efficiency");
  info._inventoryShowInfoGrenadePanel->areaInfo = AddStatRow(grenade.CutTop(StatRowHeight, 0), "Area");
  info.defaultInfoPanel = Area(room).CutTop(StatRowHeight).Add("figures").Add<InventoryDefaultInfoPanel>();
  info.defaultInfoPanel->infoElementsParent = info.defaultInfoPanel->object;

  info._uiLabelInfoProperty = AddLabel(room.CutBottom(28, 2), "", TextLook::Small, Alignment::Left);
  info._textureItem = AddItemPicture(room.Inset(4));
  info._uiLabelInfoProperty->object.SetParent(&info._textureItem->object);  // where figures stand, they say it all
  info._keyHealh = "Inventory/Heals";
  info._keyTimeRepair = "Inventory/UseTime";
  info._keyAmmoTypes = "Inventory/AmmoFor";
  return info;
}

void AddPickUpPanel(MatchHud& hud, SceneObject& layer) {
  LootPickUpUI& panel = SceneObject::Create("pick up", &layer).Add<LootPickUpUI>();
  panel.object.SetLocalPosition({190, 111, 0});  // above the thumb, on a tablet, too
  Area room(panel.object, Vector2{260, 250});
  // A strip without width, cut from a copy so that the room stays whole: it marks the left edge of
  // the panel.
  panel.lineStartAtInterface = Area(room).CutLeft(0).Add("line start");
  // The button and its gap take 58 of the 250, which leaves 192 for the description. It must be
  // cut before AddPreviewInfo gets the room.
  Button& take = AddButton(room.CutBottom(52, 6), Term("Inventory/Take"), ButtonLook::Main, "hand");
  ButtonPickUpLoot& touch = take.object.Add<ButtonPickUpLoot>();
  touch.buttonCollider = take.object.Find<BoxCollider>();
  touch._lootPickUpUI = panel;
  hud.AddKey("E", take.object, Urgency::Loot);
  hud.AddKeyCap(take.object, {106, 2});
  panel.itemPreviewInfo = AddPreviewInfo(room);
}

}  // namespace

HUD_PIECE(HudLayer::Status) {
  ContainerControllerUI& layer = SceneObject::Create("loot nearby", &hud.onFoot->object).Add<ContainerControllerUI>();
  AddNearbyContainers(hud, layer);
  AddPickUpPanel(hud, layer.object);
}
