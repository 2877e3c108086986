/*
 * Makes what supply flights need: the plane's mesh, its engine sound, the templates of plane and
 * chest, a pool for each, and the controller that a level adds with AddAirDrops. These parts find
 * each other by path, so a mesh, sound or template that is renamed must be renamed where it is
 * loaded, too. The body of the plane is one merged mesh, while its propellers stay objects of
 * their own because they turn.
 */
#include "content/modes/AirDrops.h"

#include "content/Palette.h"
#include "content/match/Pools.h"
#include "content/picture/Build.h"
#include "content/sounds/Wave.h"
#include "content/weapons/Shapes.h"
#include "content/world/Audio.h"
#include "engine/picture/renderers/Line.h"
#include "engine/sound/AudioSource.h"
#include "foundation/animations/ObjectRotate.h"
#include "modes/royale/AirDropChest.h"
#include "modes/royale/AirDropController.h"

namespace {

constexpr float wing = 20;

// The nose points along positive z, with the tail fin at -8.4. The last block of the list, the red
// stripe, is 3.06 wide against the hull's 3, so it stands out by 0.03 on each side and does not
// flicker within the hull's surface.
std::vector<Block> CargoPlane() {
  using namespace Palette;
  std::vector<Block> blocks{{{0, 0, 0}, {3, 3, 15}, Metal},
                            {{0, -0.2f, 8}, {2.4f, 2.2f, 1.6f}, Stone},
                            {{0, 0.9f, 7.3f}, {2.2f, 0.7f, 1}, Ink},
                            {{0, 0.6f, -8}, {2.2f, 1.8f, 2.4f}, Metal},
                            {{0, 1.6f, 1.5f}, {wing, 0.4f, 2.8f}, Stone},
                            {{0, 3.4f, -8.4f}, {0.4f, 4, 1.8f}, Red},
                            {{0, 5.2f, -8.6f}, {7, 0.3f, 1.6f}, Stone},
                            {{0, 0, -2}, {3.06f, 0.5f, 10}, Red}};
  for (const float side : {-1.0f, 1.0f})
    for (const float out : {3.6f, 6.6f})
      blocks.push_back({{side * out, 1.2f, 2.6f}, {0.9f, 0.9f, 2.6f}, DarkStone, "Cylinder", "Plain", {90, 0, 0}});
  return blocks;
}

// Sides and height are those of the engines in CargoPlane, at 3.6 and 6.6 on both sides, and z is
// further forward, 4.1 against 2.6. Whoever moves an engine must move its propeller here as well.
void AddPropellers(SceneObject& plane) {
  for (const float side : {-6.6f, -3.6f, 3.6f, 6.6f}) {
    SceneObject& propeller = AddPlace(plane, "propeller", {side, 1.2f, 4.1f});
    Add(propeller, {{}, {2.4f, 0.2f, 0.08f}, Palette::Ink});
    Add(propeller, {{}, {0.2f, 2.4f, 0.08f}, Palette::Ink});
    ObjectRotate& turning = propeller.Add<ObjectRotate>();
    turning.time = 0.3f;
    // Along the length of the plane, so that the crossed blades stay upright in front of the
    // engine.
    turning.direction = {0, 0, 1};
  }
}

}  // namespace

CONTENT_GROUP() {
  AddMergedMesh(content, "AirDrops/Plane", CargoPlane());
  AddLoop(
      content, "Vehicles/CargoPlane",
      [] {
        // The three layers are equally long, and are filtered together to the band between 250 and
        // 1400.
        return (Buzz(62, 2.5f) + Buzz(65, 2.5f) * 0.8f + Noise(2.5f, 71) * 0.5f)
            .HighPass(250)
            .LowPass(1400)
            .Drive(1.2f)
            .Wrap(2);
      },
      -16);
}

TEMPLATE("AirDrops/RAVLOAirDropPlane") {
  AddWeaponPart(root, "plane", "AirDrops/Plane");
  AddPropellers(root);
  AudioSource& engines = AddWorldSound(root, 400);
  engines.clip = Resources::Load<AudioClip>("Sounds/Vehicles/CargoPlane");
  engines.nearDistance = 40;
  engines.isLooping = engines.playsOnEnable = true;
}

/// The chest that it becomes, on a parachute of its own.
TEMPLATE("AirDrops/RAVLOAirDropChest") {
  Copy(*Resources::Load<SceneObject>("Chests/RAVLOChest_AIRDROP"), {.parent = &root});
  constexpr float height = 6;
  SceneObject& canopy = AddPlace(root, "canopy", {0, height, 0});
  for (const float x : {-1.0f, 0.0f, 1.0f})
    for (const float z : {-1.0f, 0.0f, 1.0f}) {
      // 0 for the middle patch, 1 for the four at the edges and 2 for the corners. Each step
      // lowers a patch by 0.35, which gives the canopy its dome: a corner hangs 0.7 below the
      // middle. These are whole numbers, so comparing them exactly is fine.
      const float sides = std::abs(x) + std::abs(z);
      Add(canopy, {{x * 1.75f, -0.35f * sides, z * 1.75f},
                   {1.85f, 0.25f, 1.85f},
                   sides == 1 ? Palette::White : Palette::Red,
                   "Box",
                   "Plain",
                   {z * 14, 0, -x * 14}});
      // Only the four corners carry ropes.
      if (sides < 2) continue;
      Line& sling = AddLine(SceneObject::Create("sling", &root), 0.04f, Palette::Ink);
      // The points are measured from the sling's own object, so the ropes come down with the
      // chest.
      sling.isInWorld = false;
      sling.points = {{0, 1.2f, 0}, {x * 2.4f, height - 0.9f, z * 2.4f}};
    }
}

// The path is made from the pool's name, so the templates above must be called exactly like these
// two constants.
POOLS() {
  for (const char* name : {AirDropController::PlanePool, AirDropController::CratePool})
    pools.Add(name, Join("AirDrops/", name), 1);
}

// Takes both lists by value and moves them into the controller. The object hangs below the level,
// which owns it, so the returned reference is good only as long as the level is.
AirDropController& AddAirDrops(SceneObject& level, std::vector<MapZone> zones, std::vector<Vector3> others) {
  using enum ItemType;
  SceneObject& object = SceneObject::Create("air drops", &level);
  AirDropController& drops = object.Add<AirDropController>();
  drops._airdropChest = object.Add<AirDropChest>();
  // The chances add up to 100.
  drops._airdropChest->_listChanceAirdropCategory = {{"Robe", 60, {armor, helmet}},
                                                     {"Weapon", 40, {rifle, sniperRifle, melee}}};
  drops._stagesToDrop = {4, 3};  // of the zone, the last one is 0
  drops._mapZones = std::move(zones);
  drops._listPoints = std::move(others);
  return drops;
}
