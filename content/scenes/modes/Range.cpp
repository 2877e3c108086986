/*
 * Builds a range with target boards ahead of the firing line, rows of chests behind it and a
 * turret lane on either side. The chest settings are filled from the catalogue tables, one id to a
 * chest, and the scene hands them to the match by their path. Everything solid hangs below one
 * range object, which the camera stand also receives together with the hud. Each turret ties
 * together a stand, a turning head, a gun on that head and three boards to aim at.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/catalogue/Supplies.h"
#include "content/catalogue/Weapons.h"
#include "content/controls/CameraRig.h"
#include "content/hud/MatchHud.h"
#include "content/inventory/LootTables.h"
#include "content/match/Match.h"
#include "content/modes/Arena.h"
#include "content/scenes/modes/CameraStand.h"
#include "content/world/Audio.h"
#include "content/world/Landscape.h"
#include "content/world/Props.h"
#include "engine/network/NetView.h"
#include "engine/network/TransformView.h"
#include "weapons/explosives/TrajectoryUI.h"
#include "weapons/firing/BaseWeapon.h"
#include "weapons/firing/Turret.h"
#include "world/objects/Triggers.h"

/// A shooting range on which every weapon lies ready: `./play --scene Range`, with `--room NAME` for several.
namespace {

constexpr float counterLine = -6, backstop = 45;

/// In rows of twelve behind the firing line, each in a chest of its own.
void LayOut(SettingsChest& loot, const std::string& id) {
  // The place follows from how many groups are listed already, so a group added by other means
  // would leave a gap in the grid. Index 0 lies at x -19.25 and z -6, index 11 at x 19.25, and
  // index 12 starts the next row at x -19.25 and z -11. The division must stay one of whole
  // numbers.
  const int index = static_cast<int>(loot.listGroupChest.size());
  AddFixedChest(loot, {(index % 12 - 5.5f) * 3.5f, 0, counterLine - index / 12 * 5.0f}, {id});
}

/// A board with rings, facing the firing line.
void AddTargetBoard(SceneObject& range, Vector3 place) {
  SceneObject& board = AddPlace(range, "target", place);
  AddSolid(board, {{0, 0.4f, 0}, {0.2f, 0.8f, 0.2f}, Palette::DarkWood}, Surface::Wood);
  AddSolid(board, {{0, 1.5f, 0}, {1.5f, 1.5f, 0.2f}, Palette::Wood}, Surface::Wood);
  for (int ring = 0; ring < 3; ++ring) {
    // The discs measure 1.3, 0.85 and 0.4 across. Each smaller one is also thicker, so it stands
    // out in front of the one around it instead of sharing its face.
    const float size = 1.3f - 0.45f * ring;
    AddStatic(board, {{0, 1.5f, -0.1f},
                      {size, 0.02f + 0.02f * ring, size},
                      ring == 1 ? Palette::Snow : Palette::Red,
                      "Cylinder",
                      "Bright",
                      {90, 0, 0}});
  }
}

SceneObject& AddTurretHead(SceneObject& stand) {
  SceneObject& head = AddPlace(stand, "head", {0, 1.5f, 0});
  Add(head, {{}, {0.7f, 0.55f, 0.9f}, Palette::Orange});
  Add(head, {{0, 0.32f, -0.1f}, {0.4f, 0.12f, 0.5f}, Palette::DarkStone});
  Add(head, {{0, 0.32f, 0.16f}, {0.2f, 0.08f, 0.04f}, Palette::Red, "Box", "Bright"});
  for (const float side : {-0.42f, 0.42f}) Add(head, {{side, -0.08f, -0.05f}, {0.16f, 0.5f, 0.6f}, Palette::DarkStone});
  Add(head, {{0, 0, 0.8f}, {0.16f, 0.8f, 0.16f}, Palette::Ink, "Cylinder", "Plain", {90, 0, 0}});
  for (const float along : {0.52f, 1.15f})
    Add(head, {{0, 0, along}, {0.26f, 0.16f, 0.26f}, Palette::Metal, "Cylinder", "Plain", {90, 0, 0}});
  return head;
}

/// It sweeps the three boards of its own lane, with what flies in all games: a bullet would be seen by the master
/// alone.
void AddTurret(SceneObject& range, float x, int view, ChargeType launch, const std::string& projectile) {
  constexpr float lane = 14, apart = 2.5f;
  SceneObject& stand = AddPlace(range, "turret", {x, 0, 4});
  AddSolid(stand, {{0, 0.15f, 0}, {1.4f, 0.3f, 1.4f}, Palette::DarkStone}, Surface::Metal);
  AddSolid(stand, {{0, 0.7f, 0}, {0.4f, 1, 0.4f}, Palette::Metal}, Surface::Metal);
  // The boards belong to the range and not to the stand, hence x and the stand's own z of 4 are
  // added in: they stand at z 18.
  for (const float side : {-apart, 0.0f, apart}) AddTargetBoard(range, {x + side, 0, 4 + lane});

  SceneObject& head = AddTurretHead(stand);
  // The view sits on the head, since that is the part whose transform is streamed. Its number
  // comes from the caller and must differ for each turret: 401 and 402 here.
  NetView& shared = head.Add<NetView>();
  shared.number = view;
  shared.streamed = {head.Add<TransformView>()};

  // A child of the head, so the muzzle turns with it.
  BaseWeapon& gun = AddPlace(head, "gun", {0, 0, 1.25f}).Add<BaseWeapon>();
  gun.damageSource = 15;
  gun.minSpreadWeapon = 0;
  gun.charge.type = launch;
  gun.charge.chargePrefab = Resources::Load<SceneObject>("Grenade/" + projectile);
  AddShots(gun.object, "Weapons/Crossbow");

  Turret& turret = stand.Add<Turret>();
  turret.weapon = gun;
  turret.point = head;
  turret.spread = 1;
  // The angle from the gun's line to an outer board: 2.5 aside at 14 ahead gives about 10.1
  // degrees. As it is worked out from apart and lane, the sweep still ends on the outer boards
  // when either is changed.
  const float yaw = Degrees(std::atan2(apart, lane));
  turret.rotations = {{1, -yaw}, {-1, yaw}};
}

/// Fences off a turret's lane.
void AddLaneRope(SceneObject& range, float x) {
  SceneObject& rope = SceneObject::Create("rope", &range);
  for (int i = 0; i <= 8; ++i) {
    // Even knots lie at 0.95 on a post and odd ones at 0.75 between posts, which makes the rope
    // sag. Nine knots from z 3 to z 19 rest on five posts.
    const bool isAtPost = i % 2 == 0;
    AddPlace(rope, "knot", {x, isAtPost ? 0.95f : 0.75f, 3 + 2.0f * i});
    if (isAtPost) AddStatic(range, {{x, 0.5f, 3 + 2.0f * i}, {0.12f, 1, 0.12f}, Palette::Snow});
  }
  AddLine(rope, 0.06f, Palette::Red);
  rope.Add<TrajectoryDrawer>().autoUpdate = true;
}

void BuildRange(SceneObject& range) {
  AddSolid(range, {{0, -1, 0}, {400, 2, 400}, Palette::Grass});
  AddStatic(range, {{0, 0.005f, -12}, {46, 0.02f, 24}, Palette::Concrete});
  AddStatic(range, {{0, 0.005f, backstop / 2}, {22, 0.02f, backstop}, Palette::Sand});
  for (float z = 0; z < backstop; z += 10) AddStatic(range, {{0, 0.012f, z}, {22, 0.02f, 0.2f}, Palette::Snow});
  AddSolid(range, {{0, 3, backstop + 1}, {60, 6, 2}, Palette::Earth});
  // Each farther board also stands 1.2 more to the right, from x -8.8 at z 10 to x -5.2 at z 40,
  // so that they don't hide one another from the line.
  for (int i = 1; i <= 4; ++i) AddTargetBoard(range, {-10 + 1.2f * i, 0, 10.0f * i});
  AddWall(range, {8, 0, 14}, 6, 3);
  AddCrate(range, {7, 0, 26}, 1.2f, 20);
  AddBarrel(range, {8.5f, 0, 27}, Palette::Blue);

  AddTurret(range, -17, 401, ChargeType::Projectile, "Weapon_Crossbow01");
  AddTurret(range, 17, 402, ChargeType::Remaining, "Weapon_Dart01");
  for (const float side : {-1.0f, 1.0f}) {
    AddLaneRope(range, side * 12.5f);
    // The product is taken before the remainder, so the trees stand 28 or 30.5 out, beyond the
    // turret lanes.
    for (int i = -3; i <= 5; ++i) AddTree(range, {side * (28 + i * i % 3 * 2.5f), 0, i * 8.0f}, 1.2f);
  }
}

}  // namespace

ASSET(SettingsChest, "Inventory/Range") {
  // All the tables share one running index, so their order here is the order of the chests, and a
  // new row early on moves all that come after it. Twins are left out; for weapons the test is
  // whether the id is also the model's name, so variants that borrow a model get no chest.
  for (const GrenadeRow& row : GrenadeRows())
    if (!row.offer.IsTwin()) LayOut(asset, row.offer.id);
  for (const WeaponRow& row : WeaponRows())
    if (row.offer.id == row.model && row.model != "Weapon_knuckles") LayOut(asset, row.offer.id);
  for (const AttachmentRow& row : AttachmentRows())
    if (!row.offer.IsTwin()) LayOut(asset, row.offer.id);
  for (const char* id : {"ammoAll", "Medkit_Kit", "Boost_Speed", "Boost_Regeneration", "Boost_Damage"})
    LayOut(asset, id);
}

SCENE("Range") {
  SceneObject& range = AddLevel("range");
  range.Add<flyDown>();
  BuildRange(range);
  AddHorizon(range);
  AddCameraRig({-14, 9, -22}, {0, 0, 10});
  // The players start at z -1.5, between the firing line at 0 and the first row of chests at -6.
  ShareSpawns(AddMatch({TypeGame::TestScene, Resources::Load<SettingsChest>("Inventory/Range"), true}),
              SpawnsAt({{-3, 0, -1.5f}, {-1, 0, -1.5f}, {1, 0, -1.5f}, {3, 0, -1.5f}}, {0, 0, backstop}));
  AddCameraStand(range, AddMatchHud());
}

ARENA("Range") {
  arena.title = {"Shooting range", "Стрельбище"};
  arena.map = {{-60, -45, 120, 120}, 256};
}
