/*
 * Builds the gates that robbers break through and the controller that runs the chase over them. A
 * gate holds two looks side by side, a closed one with two leaves and an open one with the
 * wreckage, and CRGate gets both to switch between. AddGate is called for each gate first; the
 * gates it returns then go to AddChase in the order in which they fall.
 */
#include "content/modes/robbers/Gates.h"

#include "content/picture/Build.h"
#include "content/picture/Emitters.h"
#include "content/world/Audio.h"
#include "content/world/Props.h"
#include "engine/core/content/Resources.h"
#include "engine/network/NetView.h"
#include "engine/physics/Collider.h"
#include "engine/sound/AudioSource.h"
#include "modes/robbers/CRGate.h"
#include "modes/robbers/CopsAndRobbersController.h"

namespace {

constexpr int firstView = 20;
constexpr float thickness = 0.5f;

/// Not a part of the level that stands still: it can be switched off.
void AddLeaf(SceneObject& closed, float side, const Color& color) {
  const float width = gateSize.x / 2;
  SceneObject& leaf = AddPlace(closed, "leaf", {side * width / 2, 0, 0});
  SceneObject& board = Add(leaf, {{}, {width - 0.04f, gateSize.y, thickness}, color, "Box", "Ribs"}).object;
  board.tag = Surface::Metal;
  board.Add<BoxCollider>();
  for (const float y : {-1.7f, 0.0f, 1.7f})
    Add(leaf, {{0, y, 0}, {width - 0.1f, 0.28f, thickness + 0.16f}, Palette::DarkStone});
  // The yellow bar sits at the inner edge of the leaf: for the right one, 1.5 - 1.25 = 0.25 from
  // the middle of the gate, so the two bars flank the seam.
  Add(leaf, {{-side * (width / 2 - 0.25f), 0, 0}, {0.2f, 1.1f, thickness + 0.3f}, Palette::Yellow, "Box", "Bright"});
}

/// Its leaves lie on the ground behind it.
void AddWreckage(SceneObject& open, const Color& color) {
  // The gate's origin is half its height up, at 2.2, so the ground is at -2.2 from here.
  const float ground = -gateSize.y / 2;
  Add(open, {{-1.5f, ground + 0.14f, 2.4f}, {2.8f, 0.22f, 4.2f}, color, "Box", "Ribs", {3, 8, 0}});
  Add(open, {{1.7f, ground + 0.1f, 2.8f}, {2.8f, 0.2f, 4.2f}, color, "Box", "Ribs", {2, -14, 2}});
  for (const Vector3 piece : {Vector3{-2.5f, 0.2f, -0.8f}, {2.3f, 0.16f, -0.5f}, {0.4f, 0.12f, 0.3f}})
    Add(open, {piece + Vector3::Up * ground, {0.7f, 0.3f, 0.5f}, Palette::DarkStone, "Box", "Plain", {12, 40, 7}});
}

}  // namespace

CRGate& AddGate(SceneObject& place, int number, const Color& color) {
  SceneObject& object = AddPlace(place, "gate", {0, gateSize.y / 2, 0});
  // Every gate in a level needs a number of its own, since its network number is derived from it:
  // gate 0 gets 20, gate 1 gets 21.
  object.Add<NetView>().number = firstView + number;
  CRGate& gate = object.Add<CRGate>();
  // Gates 0, 1 and 2 start with 1600, 2240 and 2880, and full health at the start means both
  // fields are equal.
  gate._health = gate._maxHealth = 1600 + 640 * number;
  object.Add<CRGateSync>().crGate = gate;

  SceneObject& closed = AddPlace(object, "closed");
  for (const float side : {-1.0f, 1.0f}) AddLeaf(closed, side, color);
  gate.closedDate = {closed};
  SceneObject& open = AddPlace(object, "open");
  AddWreckage(open, color);
  open.SetActive(false);
  gate.opendGate = open;
  // The sound hangs below the open look, which is already switched off here. So it is not heard
  // while the level is built, but when that look is switched on.
  AudioSource& crash = AddWorldSound(open, 90);
  crash.clip = Resources::Load<AudioClip>("Sounds/Weapons/Explosion");
  crash.playsOnEnable = true;
  return gate;
}

void AddChase(const std::vector<Ref<CRGate>>& gates) {
  auto& chase = SceneObject::Create("chase").Add<CopsAndRobbersController>();
  chase.gates = gates;
  chase.inventoryBonus = Resources::Load<SceneObject>("Chase/Bonus");
}
