/*
 * Puts two round quick slots, medicine and grenades, at the foot of the screen for a player on
 * foot. AddSelector builds one: a main button, an arrow and a rail turned upwards, along which
 * AddStrip lays a clipped strip with an example slot. AddRoundSlot draws both the main button and
 * the example. The piece at the end makes the two selectors and hands each to the window and to
 * the controller, which thus share them. Main buttons and arrows are left switched off here.
 */
#include "content/controls/Layout.h"
#include "content/hud/Keys.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/inventory/Cells.h"
#include "foundation/widgets/InterfaceComponents.h"
#include "hud/markers/UITagManager.h"
#include "hud/markers/WorldLabels.h"
#include "hud/windows/WalkWindow.h"
#include "inventory/screens/ItemSlotSelector.h"
#include "inventory/screens/ItemSlotsController.h"

namespace {

constexpr float SlotSize = 64, SlotPitch = ThumbRoom + 2;

// The parts of a drawn slot that its owner still has to wire up, be it a selector or an ItemSlot.
struct RoundSlot {
  SceneObject& object;
  Image& picture;
  CooldownBar& cooldown;
};

RoundSlot AddRoundSlot(const Area& area, const char* name) {
  Widget& back = AddTouchable(area, name);
  MakeButton(back);
  GiveThumbRoom(back.object);
  const Area room = Inside(back);
  AddIcon(room, "round", Palette::Ink.WithAlpha(0.55f));
  AddIcon(room, "ring", Palette::White.WithAlpha(0.45f));
  Image& picture = AddItemPicture(room.Inset(11));
  CooldownBar& cooldown = back.object.Add<CooldownBar>();
  cooldown.blockedObject = AddIcon(room, "round", Palette::Ink.WithAlpha(0.6f)).object;
  // A new slot shows no cooldown: the dark disc over the picture is off and the ring is empty.
  cooldown.blockedObject->SetActive(false);
  cooldown.bar = AddRing(room, Palette::Yellow);
  cooldown.bar->fillAmount = 0;
  return {back.object, picture, cooldown};
}

/// The strip slides out from behind the main button.
void AddStrip(ItemSlotSelector& selector, const Area& rail) {
  constexpr float length = 7 * SlotPitch;
  Panel& window = rail.Add("strip window").Add<Panel>();
  window.object.SetLocalPosition({SlotPitch, 0, 0});
  window.depth = 2;
  window.clips = true;
  window.clipSize = {length, SlotPitch};
  // The clip reaches from half a cell before the window's origin to six and a half after it: seven
  // cells, centred at three. As the window itself stands one cell along the rail, nothing of the
  // strip shows over the main button.
  window.clipCenter = {(length - SlotPitch) / 2, 0};
  selector.strip = SceneObject::Create("strip", &window.object).Add<Grid>();
  selector.strip->cellWidth = selector.strip->cellHeight = SlotPitch;

  const RoundSlot look = AddRoundSlot(rail, "slot");
  // Undoes the rail's quarter turn, so that the pictures stand upright although the strip runs
  // upwards.
  look.object.SetLocalEulerAngles({0, 0, -90});
  selector.slotExample = look.object.Add<ItemSlot>();
  selector.slotExample->icon = look.picture;
  selector.slotExample->cooldown = look.cooldown;
  look.object.SetActive(false);
}

// The id names the object and the main button and is also the selector's slotSelectorID.
ItemSlotSelector& AddSelector(SceneObject& parent, Vector2 place, const char* id) {
  ItemSlotSelector& selector = SceneObject::Create(Join(id, " selector"), &parent).Add<ItemSlotSelector>();
  selector.object.SetLocalPosition({place.x, place.y, 0});
  selector.slotSelectorID = id;
  selector.rollOutTime = selector.rollInTime = 0.2f;
  const Area room(selector.object, Vector2{SlotSize, SlotSize});
  const Area rail(room.Add("rail"), room.Size());
  rail.parent->SetLocalEulerAngles({0, 0, 90});  // upwards: beside it stand its neighbours
  AddStrip(selector, rail);

  const RoundSlot main = AddRoundSlot(room, id);
  selector.slotButton = main.object.Add<WidgetButtonEvents>();
  selector.selectedItemIcon = main.picture;
  selector.cooldown = main.cooldown;
  // Hangs a little over the lower right corner: it reaches 36 to the right and 34 down, where the
  // button of 64 ends at 32.
  selector.selectedItemCount = AddLabel({main.object, Rect{4, -34, 32, 24}}, "", TextLook::Body, Alignment::Right);
  selector.selectedItemCount->effect = TextEffect::Outline;
  main.object.SetActive(false);

  Widget& arrow = AddTouchable(rail.Middle({30, 52}), "choose");
  AddFrame(Inside(arrow), "card", Palette::Ink.WithAlpha(0.55f));
  MakeButton(arrow);
  AddIcon(Inside(arrow).Inset(4), "next");
  selector.slideButton = arrow.object.Add<WidgetButtonEvents>();
  selector.slideButtonHolder = arrow.object;
  selector.slidebuttonSize = 50;
  BoxCollider& touches = *arrow.object.Find<BoxCollider>();  // upwards of the main button's
  touches.SetSize({ThumbRoom, ThumbRoom, 0});
  // Along the turned rail x points up the screen. The touch area is shifted by what ThumbRoom
  // exceeds the arrow's size, so a change of slidebuttonSize above moves it too.
  touches.SetCenter({ThumbRoom - selector.slidebuttonSize, 0, 0});
  arrow.object.SetActive(false);
  return selector;
}

}  // namespace

HUD_PIECE(HudLayer::Status) {
  WalkWindow& window = *hud.onFoot;
  window.leftInterfaceWalk = SceneObject::Create("quick slots on foot", &window.object);
  window.slotSelector = AtScreen(*window.leftInterfaceWalk, Side::Middle, Side::Low, {SlotSize, SlotSize}, 92).parent;
  window.slotSelector->name = "quick slots";
  window.leftInterfaceWalk->Add<CustomInvisibleItemUI>();
  // Both selectors hang under this one object, so a single tag covers the two.
  HideFor(*window.leftInterfaceWalk, UITag::DisableOn_Aim);
  // Under the root of the HUD and not under the group that is hidden while aiming.
  ItemSlotsController& controller = SceneObject::Create("quick slot controller", &hud.root).Add<ItemSlotsController>();
  window.consumableSlotSelector = controller.consumableSlotSelector =
      AddSelector(*window.slotSelector, {-SlotPitch, 0}, "medicine");
  window.grenadeSlotSelector = controller.grenadeSlotSelector =
      AddSelector(*window.slotSelector, {SlotPitch, 0}, "grenades");
  hud.AddKey("6", controller.grenadeSlotSelector->slotButton->object);
  hud.AddKey("H", controller.consumableSlotSelector->slotButton->object);
  const auto name = [](const ItemSlotSelector& selector, const char* key) {  // above it may stand an arrow
    AddKeyCap(At(selector.slotButton->object, {-26, 24}, {22, 22}), key);
  };
  name(*controller.grenadeSlotSelector, "G");
  name(*controller.consumableSlotSelector, "H");
}
