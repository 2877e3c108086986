/*
 * Builds the walkers of a city in one go: a walking surface baked from the level's solids, a net
 * of way points around the blocks, a spawner with one sector for each block, and strollers who get
 * the same corners as their rounds. AddStreetLife hangs these below one object and hands back the
 * spawner. The points of different blocks are tied together by column and row alone, not by
 * distance, so these numbers decide which streets get crossed. Fake zombies and the dummy are
 * built apart from it.
 */
#include "content/npc/StreetLife.h"

#include <map>

#include "content/Builder.h"
#include "content/Kept.h"
#include "content/combatants/Voice.h"
#include "content/npc/Outfits.h"
#include "content/world/Props.h"
#include "engine/maths/Random.h"
#include "engine/navigation/NavigationSurface.h"
#include "foundation/GameLayers.h"
#include "npc/mobs/FakeZombie.h"
#include "npc/mobs/MobGroup.h"
#include "npc/mobs/MobSpawner.h"
#include "npc/mobs/MobSpoils.h"
#include "npc/mobs/SectorMobManager.h"
#include "npc/mobs/Strollers.h"
#include "npc/navigation/MobWayPoint.h"
#include "npc/street/EnemyBehavior.h"
#include "world/scenery/LookatOnCamera.h"

namespace {

constexpr int surfaceVersion = 4;  // one more whenever the engine bakes surfaces otherwise

// The key joins the version with hashes of the bounds and the solids, so another box or another
// order of the boxes gives another key. The bake itself goes along as a function. Raw bytes are
// hashed: NavigationSolid must stay a plain value without pointers or padding, or equal levels
// would get different keys.
std::string BakeSurfaceOnce(const SceneObject& level, const Bounds& bounds) {
  const std::vector<NavigationSolid> solids = NavigationSolid::AllBelow(level, GameLayers::CameraMask);
  const auto hashOf = [](const void* bytes, std::size_t size) {
    return std::hash<std::string_view>()({static_cast<const char*>(bytes), size});
  };
  const std::string hash = Join(surfaceVersion, " ", hashOf(&bounds, sizeof bounds), " ",
                                hashOf(solids.data(), solids.size() * sizeof(NavigationSolid)));
  return KeptFromLastBake("surfaces/" + level.name, hash, [&] { return NavigationSurface::Bake(solids, bounds); });
}

MobWayPoint& AddWayPoint(MobWayPointController& net, Vector3 place) {
  constexpr float radius = 2;
  // The object lies half a radius back in x and z, so a square of that side that starts at the
  // object has the place in its middle: (10, 0, 10) puts the object at (9, 0, 9).
  MobWayPoint& point = AddPlace(net.object, "way point", place - Vector3{radius / 2, 0, radius / 2}).Add<MobWayPoint>();
  point.radius = radius;
  net.points.push_back(point);
  return point;
}

/// One on each corner, joined around the block and across the streets; and on squares, joined to the corners.
void AddWayPoints(SceneObject& life, const std::vector<WalkedBlock>& blocks) {
  MobWayPointController& net = SceneObject::Create("way points", &life).Add<MobWayPointController>();
  net.randomPointInWalkPoint = 3;

  // They lie on a grid, two to a block each way.
  constexpr std::pair<int, int> cellOfCorner[] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
  // Column 0 takes the cells 0 and 1, column 1 the cells 2 and 3. So 1 and 2 are neighbours
  // although a street lies between them, and that is how ways cross it. No two blocks may share
  // both column and row: the later one would take over the cells and leave the earlier points
  // without ways.
  std::map<std::pair<int, int>, Ref<MobWayPoint>> grid;
  for (const WalkedBlock& block : blocks)
    for (int i = 0; i < 4; ++i)
      grid[{2 * block.column + cellOfCorner[i].first, 2 * block.row + cellOfCorner[i].second}] =
          AddWayPoint(net, block.corners[i]);
  // A point adds only its own side of a way. The neighbour adds the other on its turn, so ways
  // lead both ways. Where no block stands, the cell is not found and nothing is joined.
  for (const auto& [cell, point] : grid)
    for (const auto& [x, z] : {std::pair(-1, 0), {1, 0}, {0, -1}, {0, 1}})
      if (const auto next = grid.find({cell.first + x, cell.second + z}); next != grid.end())
        point->nextPoints.push_back(next->second);

  for (const WalkedBlock& block : blocks) {
    if (!block.square) continue;
    // The middle stays out of the grid, whose cells are all corners, and so both directions are
    // joined by hand.
    MobWayPoint& middle = AddWayPoint(net, *block.square);
    for (const auto& [x, z] : cellOfCorner) {
      MobWayPoint& corner = *grid.at({2 * block.column + x, 2 * block.row + z});
      corner.nextPoints.push_back(middle);
      middle.nextPoints.push_back(corner);
    }
  }

  Random::Shared().Seed(1);  // the same ways in every bake
  // Comes after the last way is joined, and straight after the seed, so that whatever it draws
  // from the shared numbers starts out the same.
  net.FillCaches();
}

SectorMobManager& AddMobSector(SceneObject& life, const WalkedBlock& block) {
  SectorMobManager& sector = SceneObject::Create("people of a block", &life).Add<SectorMobManager>();
  sector.spawnWithChance = true;
  for (const auto& [group, weight] : block.groups)
    sector.mobGroups.push_back({Resources::Load<MobGroup>(Join("MobGrops/", group)), weight});
  // Four points on each of four sides make sixteen to a block. The remainder closes the ring: side
  // 3 runs from corner 3 back to corner 0. On a side from x = 0 to x = 100 they lie at 15, 38, 62
  // and 85.
  for (int side = 0; side < 4; ++side)
    for (const float share : {0.15f, 0.38f, 0.62f, 0.85f})
      sector.sectorPoints.push_back(Lerp(block.corners[side], block.corners[(side + 1) % 4], share) + Vector3::Up);
  // Groups and points have to be in place before this call.
  sector.CashSectorMob();
  return sector;
}

}  // namespace

MobSpawner& AddStreetLife(const SceneObject& level, const Bounds& bounds, const std::vector<WalkedBlock>& blocks) {
  SceneObject& life = SceneObject::Create("street life");
  NavigationSurface& surface = life.Add<NavigationSurface>();
  surface.bounds = bounds;
  surface.baked = BakeSurfaceOnce(level, bounds);
  surface.Open();
  AddWayPoints(life, blocks);

  SceneObject::Create("groups", &life).Add<MobTypesManager>();
  life.Add<MobSpoils>();
  MobSpawner& spawner = life.Add<MobSpawner>();
  spawner.bodies = Resources::LoadAll<EnemyBehavior>("Enemies/Bodies");
  for (const WalkedBlock& block : blocks) spawner.sectors.push_back(AddMobSector(life, block));

  Strollers& strollers = SceneObject::Create("strollers", &life).Add<Strollers>();
  strollers.body = Resources::Load<FakeZombie>("Enemies/Stroller");
  for (const WalkedBlock& block : blocks) strollers.rounds.push_back({{block.corners.begin(), block.corners.end()}});
  // Outfits, cries and last cries grow in step: one index finds a figure and both of its sounds.
  // Whoever adds to one list must add to the others.
  for (const char* outfit : {"Clerk", "Student", "Shopper", "Painter", "Manager", "Reporter", "Skater", "Poet", "Baker",
                             "Nurse", "Tourist", "Jogger", "Docker", "Foreman"}) {
    strollers.outfits.push_back(Outfit(outfit));
    strollers.cries.push_back(Cry(PersonsVoice(VoiceIn(outfit)), "Hurt"));
    strollers.lastCries.push_back(Cry(PersonsVoice(VoiceIn(outfit)), "Die"));
  }
  return spawner;
}

void AddFakeZombies(const std::vector<Vector3>& places, int count) {
  FakeZombieManager& manager = SceneObject::Create("zombies").Add<FakeZombieManager>();
  manager.zombieCount = count;
  manager.zombiePrefab = Resources::Load<FakeZombie>("Enemies/FakeZombie");
  manager.zombiePoints = SceneObject::Create("places", &manager.object);
  // The children are counted before the new one is made, so the turns are 0, 137, 274 and then 411
  // degrees, which is 51 again after a full circle.
  for (const Vector3 place : places)
    AddPlace(*manager.zombiePoints, "place", place, static_cast<float>(manager.zombiePoints->ChildCount()) * 137);
}

void AddDummy(Vector3 place, float turn) {
  const SceneObject& dummy = Copy(*Resources::Load<SceneObject>("Enemies/Dummy"),
                                  {.name = "dummy", .position = place, .rotation = Quaternion::Euler(0, turn, 0)});
  // The template must have a child "health", as the result is used without asking.
  SceneObject& sign = *dummy.Child("health");
  sign.SetRotation(Quaternion::Euler(0, 180, 0));  // a text is read from its back
  sign.Add<LookatOnCamera>();
}
