/*
 * Builds the ground on which the course is held, and the guide, checkpoints and marker that stand
 * on it. Build lays ground, court and road under one level object, bakes the ways for walkers from
 * them, and then adds what the course will switch or read: the sector, the arrows and two rings of
 * bounds. The places in the header tie it together, since road, arrows and checkpoints all follow
 * the same route.
 */
#include "content/tutorial/yard/Yard.h"

#include <cmath>

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/figures/human/Human.h"
#include "content/figures/human/Looks.h"
#include "content/picture/Build.h"
#include "content/world/Landscape.h"
#include "content/world/Props.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/physics/Collider.h"
#include "foundation/animations/ObjectRotate.h"
#include "npc/mobs/MobGroup.h"
#include "npc/mobs/SectorMobManager.h"
#include "npc/navigation/MobNavigationController.h"
#include "tutorial/course/CourseHelpers.h"
#include "tutorial/course/ScriptHuman.h"

namespace {

// The walls' lines: 70 from west to east and 162 from south to north, with the middle at x 11, z
// 27.
constexpr float west = -24, east = 46, south = -54, north = 108;
constexpr Vector3 middle{(west + east) / 2, 0, (south + north) / 2};

/// From here to there, painted on the ground.
void LayRoad(SceneObject& level, Vector3 from, Vector3 to, float width) {
  const Vector3 way = to - from, turn = Quaternion::Look(way).EulerAngles(), at = (from + to) / 2;
  const auto paint = [&](Vector3 place, Vector2 size, const Color& color, float height) {
    // The height keeps flat layers apart: dashes lie 0.03 above the asphalt, so the two don't
    // flicker through each other.
    AddStatic(level, {place + Vector3::Up * height, {size.x, 0.02f, size.y}, color, "Box", "Plain", turn}).castsShadow =
        false;
  };
  // The extra 0.45 of the width lets neighbouring stretches overlap and closes the gap at a bend.
  // A road 9 wide reaches about 2 past both its ends.
  paint(at, {width, way.Length() + width * 0.45f}, Palette::Asphalt, 0.04f);
  // Dashes are spread evenly, about 5 apart: a stretch of 34 gets 7 of them, 4.86 from middle to
  // middle. One shorter than 2.5 gets none.
  const int dashes = Rounded(way.Length() / 5);
  for (int i = 0; i < dashes; ++i) paint(from + way * ((i + 0.5f) / dashes), {0.25f, 2}, Palette::White, 0.07f);
}

/// Nobody passes it, and nothing shows it.
void AddBound(SceneObject& parent, Vector3 from, Vector3 to) {
  // The box stands along the axes, so both ends should share their x or their z; a slanting pair
  // would fill the whole rectangle between them. The 0.6 gives a straight side its thickness, and
  // the box reaches from 1 below the ground to 9 above.
  SceneObject& bound = AddPlace(parent, "bound", (from + to) / 2 + Vector3::Up * 4);
  bound.SetLayer(GameLayers::Walls);
  AddBox(bound, {}, {std::abs(to.x - from.x) + 0.6f, 10, std::abs(to.z - from.z) + 0.6f});
}

void BoundBox(SceneObject& parent, Vector3 low, Vector3 high) {
  const Vector3 right{high.x, 0, low.z}, left{low.x, 0, high.z};
  for (const auto& [from, to] : {std::pair{low, right}, {right, high}, {high, left}, {left, low}})
    AddBound(parent, from, to);
}

void BuildGround(SceneObject& level) {
  const Vector3 size{east - west, 0, north - south};
  // Its top lies at height 0 and it goes 8 beyond the walls, enough for the trees outside. The
  // wide one below has its top at -0.5, so the two surfaces never meet.
  AddSolid(level, {middle - Vector3::Up * 1.5f, {size.x + 16, 3, size.z + 16}, Palette::Grass});
  AddStatic(level, {middle - Vector3::Up * 2, {size.x + 700, 3, size.z + 700}, Palette::Leaf});
  for (const float side : {west, east}) AddWall(level, {side, 0, middle.z}, size.z, 1.2f, 90);
  for (const float end : {south, north}) AddWall(level, {middle.x, 0, end}, size.x, 1.2f);
  // The remainder by 3 varies place and size, and side / 9 shifts the two rows against each other:
  // the west one begins at z -57.1, the east one at z -48.4.
  for (int i = 0; i < 16; ++i)
    for (const float side : {west - 4, east + 4})
      AddTree(level, {side - i % 3, 0, south + 10 * i + side / 9}, 1.3f + i % 3 * 0.3f);
  for (int i = 0; i < 7; ++i) AddTree(level, {west + 6 + 10 * i, 0, north + 5}, 1.6f + i % 2 * 0.4f);
}

/// Houses around a court, in which he walks.
void BuildCourt(SceneObject& level) {
  // The slab covers x -11 to 11 and z -51 to -11, so the start, the guide and the fights are all
  // on it. Houses stand outside, crates and barrels near its edges, which leaves the middle free
  // to walk.
  AddStatic(level, {{0, 0, -31}, {22, 0.16f, 40}, Palette::Concrete});
  AddHouse(level, {-17, 0, -46}, {{8, 3.4f, 6}, Palette::Plaster, Palette::Red}, 90);
  AddHouse(level, {18, 0, -44}, {{8, 3.4f, 6}, Palette::Brick, Palette::DarkWood}, -90);
  AddHouse(level, {-18, 0, -26}, {{9, 3.2f, 6}, Palette::Cyan, Palette::Wood}, 90);
  AddHouse(level, {20, 0, -22}, {{9, 3.2f, 6}, Palette::Plaster, Palette::Blue}, -90);
  AddCrate(level, {-9, 0, -37}, 1.3f, 15);
  AddCrate(level, {-9.4f, 0, -35.4f}, 0.9f, 40);
  AddBarrel(level, {9.5f, 0, -34}, Palette::Blue);
  AddBarrel(level, {10.3f, 0, -33.2f}, Palette::Orange);
  AddBush(level, {-13, 0, -14}, 1.2f);
  AddFlowers(level, {12, 0, -14}, Palette::Pink);
  AddFlowers(level, {-12, 0, -19}, Palette::Yellow);
}

void BuildRoad(SceneObject& level) {
  using yard::route;
  constexpr float width = 9;
  // The first stretch begins at z -8, behind the car at the origin, so the car stands on asphalt.
  // The others join each point of the route to the one before.
  LayRoad(level, {0, 0, -8}, route[0], width);
  for (std::size_t i = 1; i < std::size(route); ++i) LayRoad(level, route[i - 1], route[i], width);
  for (const Vector3 place : {Vector3{-9, 0, 20}, {-5, 0, 42}, {12, 0, 62}, {17, 0, 84}, {38, 0, 58}, {39, 0, 84}})
    AddTree(level, place, 1.5f);
  AddHouse(level, {-14, 0, 62}, {{12, 4, 8}, Palette::Brick, Palette::DarkStone}, 100);
  AddHouse(level, {37, 0, 30}, {{10, 3.6f, 7}, Palette::Plaster, Palette::Orange}, -60);
  for (int i = 0; i < 5; ++i) AddBarrel(level, {24 + 2.0f * i, 0, 103}, i % 2 ? Palette::White : Palette::Red);
}

/// They point from place to place.
SceneObject& AddArrows(SceneObject& level) {
  SceneObject& arrows = AddPlace(level, "arrows");
  Vector3 from{0, 0, 4};
  for (const Vector3 to : yard::route) {
    const float turn = Quaternion::Look(to - from).EulerAngles().y;
    // Two arrows a stretch, at 30 and 60 percent of it. The bars of one sit 0.8 to either side and
    // lean inwards by 40 degrees; with half a length of 1.3, their front ends meet close to the
    // middle and form the tip.
    for (const float share : {0.3f, 0.6f}) {
      SceneObject& arrow = AddPlace(arrows, "arrow", Lerp(from, to, share) + Vector3::Up * 0.05f, turn);
      for (const float side : {-1.0f, 1.0f})
        Add(arrow, {{side * 0.8f, 0, 0}, {0.6f, 0.03f, 2.6f}, Palette::Yellow, "Box", "Bright", {0, -side * 40, 0}})
            .castsShadow = false;
    }
    from = to;
  }
  return arrows;
}

SectorMobManager& AddSector(SceneObject& level) {
  SectorMobManager& sector = AddPlace(level, "sector").Add<SectorMobManager>();
  sector.mobGroups = {{Resources::Load<MobGroup>("MobGrops/Gang"), 100}};
  sector.sectorPoints = {{-8, 1, -47}, {7, 1, -47}, {-8, 1, -31}, {8, 1, -30}};
  return sector;
}

void OpenWays(SceneObject& level) {
  NavigationSurface& ways = SceneObject::Create("ways").Add<NavigationSurface>();
  // The ways end at z 12, like the bounds for walking, so there are none along the road beyond.
  ways.bounds = Bounds::FromMinMax({west, -1, south}, {east, 6, 12});
  ways.baked = NavigationSurface::Bake(NavigationSolid::AllBelow(level, GameLayers::CameraMask), ways.bounds);
}

}  // namespace

yard::Places yard::Build() {
  SceneObject& level = AddLevel("yard");
  BuildGround(level);
  BuildCourt(level);
  BuildRoad(level);
  // Baking takes what hangs below the level by now. The houses, crates and barrels must be there
  // already, while the arrows and bounds that follow stay out of it.
  OpenWays(level);
  AddHorizon(level);

  Places places;
  places.sector = AddSector(level);
  places.arrows = AddArrows(level);
  places.walkBounds = AddPlace(level, "while he walks");
  BoundBox(*places.walkBounds, {west, 0, south}, {east, 0, 12});
  places.driveBounds = AddPlace(level, "while he drives");
  BoundBox(*places.driveBounds, {west, 0, south}, {east, 0, north});
  // Just the walking ring is on at first. Its north side at z 12 would stop the car before the
  // first point of the route at z 26, so driving needs this larger ring in its place.
  places.driveBounds->SetActive(false);
  return places;
}

TutorialCheckpoint& yard::AddCheckpoint(SceneObject& parent, Vector3 place, float width) {
  SceneObject& object = AddPlace(parent, "checkpoint", place);
  object.SetLayer(GameLayers::DontUseAim);
  AddBox(object, Vector3::Up * 1.5f, {width, 3, width}).SetTrigger(true);

  ObjectRotate& marker = AddPlace(object, "marker").Add<ObjectRotate>();
  marker.time = 4;
  marker.direction = Vector3::Up;
  // For a width of 9, four bars 3.6 long stand 3.6 from the middle: a square with open corners.
  // Turning, they reach about 4.2 out and so stay within the trigger's 4.5. The marker is a child,
  // so the trigger doesn't turn with it.
  const float side = width * 0.4f;
  for (int i = 0; i < 4; ++i) {
    const Vector3 way = Quaternion::Euler(0, 90.0f * i, 0) * Vector3::Forward;
    Add(marker.object,
        {way * side + Vector3::Up * 0.06f, {side, 0.06f, 0.3f}, Palette::Yellow, "Box", "Bright", {0, 90.0f * i, 0}})
        .castsShadow = false;
    // Blocks widen upwards from 0.16 to 0.82, which makes an arrow that points down.
    const float step = 0.16f + 0.22f * i;
    Add(marker.object,
        {{0, 2.4f + 0.18f * i, 0}, {step, 0.18f, step}, i % 2 ? Palette::Yellow : Palette::Orange, "Box", "Bright"})
        .castsShadow = false;
  }
  return object.Add<TutorialCheckpoint>();
}

ScriptHuman& yard::AddGuide() {
  SceneObject& guide = Copy(*Resources::Load<SceneObject>("Tutorial/Guide"), {.name = "guide"});
  // The local guide hides the constant of that name, hence yard::guide. He looks along start minus
  // guide, straight back at who arrives.
  guide.SetPose(yard::guide, Quaternion::Look(start - yard::guide));
  return *guide.Find<ScriptHuman>();
}

TEMPLATE("Tutorial/Guide") {
  // The figure comes first, since the wrapper and the script below share its Animator, and the
  // weapon holder is found in it by the name "Weapon".
  SceneObject& figure = human::AddPerson(root, "player_animator", "Street/Fists");
  looks::Dress(figure, "Ranger");
  root.Add<PlayerAnimatorWrapper>()._animator = figure.Find<Animator>();
  MobNavigationController& legs = root.Add<MobNavigationController>();
  legs.rotSpeed = 7;
  legs.navigationMask = GameLayers::EnemyShotMask;
  ScriptHuman& guide = root.Add<ScriptHuman>();
  guide.tonyAnimator = figure.Find<Animator>();
  guide.weaponHolder = figure.Descendant("Weapon");
}

/// Over an enemy's head.
TEMPLATE("Tutorial/Marker") {
  ObjectRotate& turning = AddPlace(root, "arrow", {0, 2.3f, 0}).Add<ObjectRotate>();
  turning.time = 3;
  turning.direction = Vector3::Up;
  for (int i = 0; i < 4; ++i) {
    const float width = 0.1f + 0.14f * i;
    Add(turning.object, {{0, 0.13f * i, 0}, {width, 0.13f, width}, Palette::Red, "Box", "Bright"}).castsShadow = false;
  }
}
