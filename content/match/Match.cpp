/*
 * Builds the scene objects of a match in a fixed order: the controller's object, then what the
 * registered pieces add, then the spawn points. The pieces share one MatchParts, through which the
 * piece with the number 50 hands its managers on to later ones. The caller gets an empty
 * SpawnPointChief and fills it with the help of the functions at the end, which turn places on the
 * ground into points with a direction.
 */
#include "content/match/Match.h"

#include "buffs/PlayerBuffManager.h"
#include "combatants/health/deadToWater.h"
#include "combatants/looks/OutlineShaderController.h"
#include "content/modes/Mode.h"
#include "engine/core/SceneObject.h"
#include "engine/network/NetView.h"
#include "foundation/GameLayers.h"
#include "foundation/runtime/CooldownManager.h"
#include "foundation/runtime/LifecycleMessageSender.h"
#include "inventory/carrying/InventoryController.h"
#include "match/GameController.h"
#include "match/deathmatch/GameTypeStategy.h"
#include "match/objectives/GameTypeRulesController.h"
#include "match/rounds/PVPManager.h"
#include "net/matchmaking/CompanySeeker.h"
#include "net/sync/NetGroupManager.h"
#include "world/city/ManagerPreloadingSectors.h"
#include "world/city/ParametersLevel.h"

SpawnPointChief& AddMatch(const MatchSetUp& setUp) {
  SceneObject& match = SceneObject::Create("match");
  match.Add<NetView>().number = 1;
  GameController& controller = match.Add<GameController>();
  controller.curTypeGame = setUp.offlineType;
  controller.collisionGround = GameLayers::GroundMask;
  for (const Mode& mode : Modes())
    if (mode.hasFlags) controller.typeGameWithFlag.push_back(mode.type);
  match.Add<PlayerBuffManager>();

  // Holds a reference to the set-up, which may be the temporary of the default argument. A piece
  // must not keep it beyond this call.
  MatchParts parts{setUp};
  for (const MatchPiece& piece : MatchPiece::All()) piece.add(parts);
  return SceneObject::Create("spawn points").Add<SpawnPointChief>();
}

// Pieces with a lower number, such as the kill streaks at 20 and the achievements at 25, run
// before `managers` is set and create objects of their own.
MATCH_PIECE(50) {
  SceneObject& managers = SceneObject::Create("managers");
  match.managers = managers;
  managers.Add<NetView>().number = 2;
  managers.Add<LifecycleMessageSender>();
  managers.Add<CooldownManager>();
  managers.Add<PVPManager>();
  managers.Add<GameTypeStategy>();
  managers.Add<GameTypeRulesController>();
  managers.Add<NetGroupManager>();
  managers.Add<OutlineShaderController>();
  managers.Add<ParametersLevel>();
  managers.Add<ManagerPreloadingSectors>();
  managers.Add<CompanySeeker>();
  managers.Add<deadToWater>();
  managers.Add<InventoryController>();
}

// The view is brought to the height of the place, so that the player looks level: from {0, 5, 30}
// to the middle the direction is {0, 0, -30}. The two must differ in x or z, or no direction is
// left.
SpawnPoint SpawnAt(Vector3 place, Vector3 view) {
  view.y = place.y;
  return {place, Quaternion::Look(view - place)};
}

SpawnPointGroup SpawnsAt(std::initializer_list<Vector3> places, Vector3 view) {
  SpawnPointGroup group;
  // Lifted a little off the ground. This doesn't tilt the look, since SpawnAt takes the height of
  // the view from the place.
  for (const Vector3 place : places) group.listPoints.push_back(SpawnAt(place + Vector3::Up * 0.1f, view));
  return group;
}

void ShareSpawns(SpawnPointChief& spawns, const SpawnPointGroup& place) {
  // Replaces all three lists, each with one group of its own copy.
  spawns.deathMatchSpawnPoints = spawns.redTeamSpawnPoints = spawns.blueTeamSpawnPoints = {place};
}

// Works on a copy, so the caller's spawns stay as they are. A point at {4, 0, 30} that looks at
// the middle goes to {-4, 0, -30} and still looks at the middle, because its rotation is turned
// along with it.
SpawnCollection Opposite(SpawnCollection spawns) {
  const Quaternion half = Quaternion::Euler(0, 180, 0);
  for (SpawnPointGroup& group : spawns)
    for (SpawnPoint& point : group.listPoints) point = {half * point.position, half * point.rotation};
  return spawns;
}
