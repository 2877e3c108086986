/*
 * Builds the HUD of the chase and hands its parts to CopsAndRobbersInterface. AddGateHealth makes
 * a small plate for one gate with a bar, a door icon, a name and the marks for a hit and for
 * destruction; AddFloatingPointer makes the marker for the next gate. The HUD piece places three
 * plates side by side, a line for notices and one marker. Whatever shows an event, such as a hit,
 * starts switched off.
 */
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/texts/Texts.h"
#include "hud/scores/GateHealthUI.h"
#include "hud/windows/GameInfoWindow.h"
#include "modes/robbers/CopsAndRobbersInterface.h"
#include "modes/robbers/FloatingGatePointer.h"

// How the gates of a chase stand, below the clock, and what floats over the next one.
namespace {

GateHealthUI& AddGateHealth(Area room) {
  GateHealthUI& gate = AddPlate(room, "gate health").object.Add<GateHealthUI>();
  // From here on the room is measured inside the plate, so what is cut from it belongs to the
  // plate's object and goes with it.
  room = Area(gate.object, room.Size()).Inset(6, 3);
  const Area bar = room.CutBottom(9, 1);
  gate.healthBorder = AddFrame(bar, "plain", Palette::Ink);
  gate.healthSprite = AddFill(bar.Inset(1), Palette::Green);
  gate.imageAlive = AddIcon(room.CutLeft(26, 2), "door");
  gate.textOverImage = AddHudLabel(room, "G1", 21);
  // The cross takes the place that the icon leaves free, the same as the label's, so it lies over
  // the gate's name.
  gate.imageDestroyed = Off(AddIcon(room, "close", Palette::Red));
  gate.hitImage = Off(AddFrame(Area(gate.object, Vector2{104, 42}), "card_outline", Palette::Red));
  return gate;
}

FloatingGatePointer& AddFloatingPointer(SceneObject& parent) {
  SceneObject& object = AddLayer(parent, "next gate", HudDepth::Markers);
  FloatingGatePointer& pointer = object.Add<FloatingGatePointer>();
  AddIcon(At(object, {0, 6}, {62, 62}), "round", Palette::Ink.WithAlpha(0.55f));
  pointer.gateSprite = AddIcon(At(object, {0, 6}, {40, 40}), "door", Palette::Yellow);
  pointer.gateName = AddHudLabel(At(object, {0, 40}, {80, 28}), "G1", 24, Palette::Yellow);
  // The pieces are stacked around the door icon at height 6: the name above at 40, the health
  // below at -24, and the message below that at -46.
  pointer.healthSprite = AddGauge(At(object, {0, -24}, {96, 14}), Palette::Green);
  pointer.message = Off(AddHudLabel(At(object, {0, -46}, {200, 24}), Term("Chase/NextGate"), 18));
  pointer.hitImage = Off(AddIcon(At(object, {0, 6}, {64, 64}), "glow", Palette::Red));
  return pointer;
}

}  // namespace

HUD_PIECE(HudLayer::Status) {
  SceneObject& layer = AddLayer(*hud.info->standing, "chase", HudDepth::Status);
  auto& display = layer.Add<CopsAndRobbersInterface>();
  // Three columns make three plates. They are added from left to right, so the first entry of
  // gatesUI is the leftmost.
  for (const Area& room : AtTop(layer, 77, {320, 39}).Columns(3)) display.gatesUI.emplace_back(AddGateHealth(room));
  display.notification = Off(Grounded(AddHudLabel(AtTop(layer, 152, {640, 40}), "", 28)));
  display.floatingGatePointer = AddFloatingPointer(layer);
}

TEXTS("Chase") { text("NextGate", "The next gate", "Следующие ворота"); }
