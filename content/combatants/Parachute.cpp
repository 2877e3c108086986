/*
 * Makes the meshes of the parachute and two templates, the closed pack and the open wing with its
 * lines, handles and seat. The content group merges the blocks of each skin into one mesh, and the
 * template asks for that mesh by the same MeshOf name, so the two agree as long as both go through
 * it. Cells and rigging are both placed by OnWing, which keeps the lines attached when the shape
 * changes. The root of the open parachute is at the chest, and its parts are handed to
 * ParachuteBehavior as they are made.
 */
#include "combatants/movement/ParachuteBehavior.h"
#include "combatants/movement/ParachuteController.h"
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "content/weapons/Shapes.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Maths.h"
#include "engine/network/NetView.h"
#include "engine/picture/renderers/Line.h"
#include "engine/sound/AudioClip.h"
#include "foundation/GameLayers.h"
#include "net/sync/SyncTransformNet.h"

/// A wing of nine cells, bent over whoever hangs on it. It turns about his chest.
namespace {

// The middle colour goes to the centre cell, the sides to the two cells next to it on either hand,
// and the tips to the two outermost.
struct Skin {
  const char* name;
  Color middle, sides, tips;
};
// The skins of the template are filled in this order, so a row put in the middle moves the index
// of those after it.
constexpr Skin skinRows[] = {{"Sunrise", Palette::Yellow, Palette::Orange, Palette::Red},
                             {"Lagoon", Palette::White, Palette::Cyan, Palette::Blue},
                             {"Meadow", Palette::Yellow, Palette::Green, Palette::DarkGreen},
                             {"Candy", Palette::White, Palette::Pink, Palette::Violet},
                             {"Rescue", Palette::White, Palette::Red, Palette::White},
                             {"Night", Palette::Violet, Palette::Blue, Palette::Ink}};

// Odd, so that one cell is exactly in the middle. The template writes the outermost cells, -4 and
// 4, as plain numbers; they have to follow a change here.
constexpr int cells = 9;
constexpr float radius = 6, bend = 9;  // of the wing, and how far each cell is turned against the next
// At radius 6 a turn of 9 degrees moves a cell by about 0.94, so a width of 0.98 lets neighbours
// overlap a little and leaves no gap on the outer side of the bend.
constexpr float cellWidth = 0.98f, depth = 2.3f;

// Cell 0 is straight above the root, and positive cells lean towards positive x. Cell 4 is turned
// by 36 degrees, which at distance 6 puts it at about x 3.53, y 4.85.
Vector3 OnWing(float cell, float distance) { return Quaternion::Euler(0, 0, -bend * cell) * Vector3{0, distance, 0}; }

std::vector<Block> Wing(const Skin& skin) {
  std::vector<Block> blocks;
  for (int i = 0; i < cells; ++i) {
    // With nine cells i runs from 0 to 8 and side from -4 to 4.
    const int side = i - cells / 2, fromMiddle = std::abs(side);
    const Color& color = fromMiddle == 0 ? skin.middle : fromMiddle < 3 ? skin.sides : skin.tips;
    const Vector3 turn{0, 0, -bend * side};
    blocks.push_back({OnWing(side, radius), {cellWidth, 0.26f, depth}, color, "Box", "Plain", turn});
    // A dark mouth at the front edge. It reaches from 1.03 to 1.17 while the cell ends at 1.15, so
    // it sticks out by 0.02 and is not swallowed by the cell.
    blocks.push_back({OnWing(side, radius) + Vector3{0, 0, depth / 2 - 0.05f},
                      {cellWidth - 0.14f, 0.16f, 0.14f},
                      Palette::Ink,
                      "Box",
                      "Plain",
                      turn});
  }
  return blocks;
}

std::string MeshOf(const Skin& skin) { return Join("Parachutes/", skin.name); }

// No points are given here: unlike the rigging, these lines end at hands and shoulders, which
// move.
Line& AddSling(SceneObject& parent, const char* name) {
  return AddLine(SceneObject::Create(name, &parent), 0.025f, Palette::Ink);
}

/// From where the slings join up to the wing. They are part of it and never change.
void AddRigging(SceneObject& wing, Vector3 joint, int firstCell, int lastCell) {
  for (int cell = firstCell; cell <= lastCell; ++cell)
    for (const float end : {-0.4f, 0.4f}) {
      // Two lines for each cell, at 0.92 before and behind its middle. They end at distance 5.9,
      // just inside the underside of the cell at 5.87, so that no gap shows.
      Line& sling = AddLine(SceneObject::Create("rigging", &wing), 0.015f, Palette::Ink.WithAlpha(0.8f));
      // The points are reckoned from the wing itself, so they must be read in its space, or the
      // lines would stay behind when it moves.
      sling.isInWorld = false;
      sling.points = {joint, OnWing(cell, radius - 0.1f) + Vector3{0, 0, depth * end}};
    }
}

}  // namespace

CONTENT_GROUP() {
  for (const Skin& skin : skinRows) AddMergedMesh(content, MeshOf(skin), Wing(skin));
  AddMergedMesh(content, "Parachutes/Pack",
                {{{0, 0.02f, 0}, {0.38f, 0.46f, 0.2f}, Palette::DarkGreen},
                 {{0, 0.02f, 0.11f}, {0.28f, 0.3f, 0.05f}, Palette::Pine},
                 {{0, 0.2f, 0.02f}, {0.4f, 0.06f, 0.22f}, Palette::Ink},
                 {{0, -0.14f, 0.02f}, {0.4f, 0.06f, 0.22f}, Palette::Ink},
                 {{0.17f, 0.05f, 0.12f}, {0.05f, 0.1f, 0.04f}, Palette::Red}});
}

/// Worn until it is opened. It looks back.
TEMPLATE("ParachuteBackpackForFreeFall") {
  AddWeaponPart(root, "pack", "Parachutes/Pack").object.SetLocalPosition({0, -0.05f, 0.12f});
}

TEMPLATE("ParachuteBehavior") {
  constexpr float chest = 1.25f;
  ParachuteBehavior& parachute = root.Add<ParachuteBehavior>();
  ParachuteController& controller = root.Add<ParachuteController>();
  // Off from the start; it does nothing for the flight until something enables it.
  controller.SetEnabled(false);
  controller.landingLayerMask = GameLayers::GroundMask | GameLayers::Of(GameLayers::Walls);
  controller.landingRaysOrigin = AddPlace(root, "eye for the ground", {0, 1, 0});
  parachute.parachuteController = controller;
  parachute.cameraAngle = 12;
  root.Add<NetView>().streamed = {root.Add<SyncTransformNet>()};
  // The root is at the chest, so the seat is that far below it, where the feet of a standing
  // figure would be.
  parachute._playerSitPoint = AddPlace(root, "seat", {0, -chest, 0});
  parachute.audioClipGetIn = Resources::Load<AudioClip>("Sounds/People/OpenParachute");
  parachute.audioClipGetOut = Resources::Load<AudioClip>("Sounds/People/LeaveParachute");

  SceneObject& wing = AddPlace(root, "wing");
  // One child for each skin, all in the same place and in the order of the table. Nothing here
  // chooses between them.
  for (const Skin& skin : skinRows) parachute.skins.push_back(AddWeaponPart(wing, skin.name, MeshOf(skin)).object);
  const Vector3 left{-0.45f, 1.5f, 0}, right{0.45f, 1.5f, 0};
  parachute._jointLeft = AddPlace(wing, "left joint", left);
  parachute._jointRight = AddPlace(wing, "right joint", right);
  // The middle cell belongs to both halves, so lines run to it from the left joint and from the
  // right one.
  AddRigging(wing, left, -4, 0);
  AddRigging(wing, right, 0, 4);

  SceneObject& pack = AddPlace(root, "open pack");
  Add(pack, {{0, -0.02f, 0.1f}, {0.36f, 0.4f, 0.08f}, Palette::DarkGreen});
  parachute._backpack = pack;
  parachute._backShoulderL = AddPlace(pack, "left shoulder", {0.16f, 0.2f, 0.02f});
  parachute._backShoulderR = AddPlace(pack, "right shoulder", {-0.16f, 0.2f, 0.02f});
  const auto addHandle = [&](const char* name) -> SceneObject& {
    SceneObject& handle = AddPlace(root, name);
    // The empty centre leaves the grip around the origin of its object, so moving the object to a
    // hand puts the grip in it.
    Add(handle, {{}, {0.05f, 0.05f, 0.14f}, Palette::Yellow});
    return handle;
  };
  parachute._handleLeft = addHandle("left handle");
  parachute._handleRight = addHandle("right handle");
  parachute._slingToLeftHand = AddSling(root, "to the left hand");
  parachute._slingToRightHand = AddSling(root, "to the right hand");
  parachute._slingToLeftShoulder = AddSling(root, "to the left shoulder");
  parachute._slingToRightShoulder = AddSling(root, "to the right shoulder");
}
