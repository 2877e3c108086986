/*
 * Fills a match level with opponents for a single player. Start bakes the walkable ground first,
 * because placing dummies and judging spawn places both ask the Pathfinder for ways. SendGroups
 * then runs for as long as the component does: it sends a group, checks once a second for lost
 * opponents, and goes on when all are down or the round ends. _opponents is shared by these steps
 * and also keeps the fallen until TakeBack returns them to the pool.
 */
#include "npc/training/TrainingOpponents.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/navigation/Pathfinder.h"
#include "engine/text/Text.h"
#include "foundation/GameLayers.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/PoolManager.h"
#include "hud/messages/GameplayNotificationController.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/GameRoundStatistic.h"
#include "match/rounds/RoomTimer.h"
#include "match/teams/SpawnPointChief.h"
#include "npc/mobs/MobGroup.h"
#include "npc/mobs/MobSpawner.h"
#include "npc/mobs/MobSpoils.h"
#include "npc/street/EnemyBehavior.h"
#include "world/scenery/LookatOnCamera.h"

DESCRIBE_RECORD(TrainingGroup) { FIELD(kinds).Required(); }

DESCRIBE(TrainingOpponents, Component) {
  FIELD(groups).Required();
  FIELD(body).Required();
  FIELD(dummy).Required();
  FIELD(dummyCount);
}

constexpr double farthest = 1000;  // than any place
constexpr double shortWalk = 30;   // whoever comes from there is met within seconds

static bool IsWay(Vector3 from, Vector3 to) {
  FoundPath way;
  return Pathfinder::FindPath(from, to, Pathfinder::Walkable, way);
}

void TrainingOpponents::Start() {
  object.Add<MobSpoils>();
  EnemyBehavior::OnKilledByMe.Add(this, &TrainingOpponents::CountKill);
  OpenWays();
  PlaceDummies();
  StartRoutine(SendGroups());
}

void TrainingOpponents::OpenWays() {
  constexpr float margin = 12, below = 3, above = 9;
  std::vector<NavigationSolid> solids;
  for (const Ref<SceneObject>& root : Scenes::Roots())
    std::ranges::copy(NavigationSolid::AllBelow(*root, GameLayers::CameraMask), std::back_inserter(solids));

  // Only the outermost places matter here, so their order, which depends on ways not yet baked,
  // does no harm.
  const std::vector<Vector3> places = Places(farthest);
  if (places.empty()) return;
  Vector3 least = places.front(), most = least;
  for (const Vector3 place : places) {
    least = {std::min(least.x, place.x), std::min(least.y, place.y), std::min(least.z, place.z)};
    most = {std::max(most.x, place.x), std::max(most.y, place.y), std::max(most.z, place.z)};
  }

  SceneObject& ways = SceneObject::Create("ways", &object);
  ways.SetActive(false);  // until it is filled
  NavigationSurface& surface = ways.Add<NavigationSurface>();
  // The ground reaches 12 metres beyond the outermost places, 3 below the lowest and 9 above the
  // highest.
  surface.bounds = Bounds::FromMinMax(least - Vector3{margin, below, margin}, most + Vector3{margin, above, margin});
  surface.baked = NavigationSurface::Bake(solids, surface.bounds);
  ways.SetActive(true);
}

std::vector<Vector3> TrainingOpponents::Places(double distance) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  const Vector3 here = player ? player->object.Position() : Vector3::Zero;
  std::vector<Vector3> places;
  for (const SpawnPointGroup& group : SpawnPointChief::instance->deathMatchSpawnPoints)
    for (const SpawnPoint& point : group.listPoints) places.push_back(point.position);
  // For a distance of 30, places at 10, 28 and 45 metres come as 28, 45, 10. If no way leads from
  // the one at 28, the next step moves it to the end: 45, 10, 28. Places without a way are kept,
  // so the list is empty only if there are no spawn points. Without a player the distances are
  // from the origin.
  std::ranges::sort(places, {}, [&](Vector3 place) { return std::abs(Distance(place, here) - distance); });
  std::ranges::stable_partition(places, [&](Vector3 place) { return IsWay(place, here); });
  return places;
}

/// Beside the ways from place to place, where nobody appears.
void TrainingOpponents::PlaceDummies() {
  constexpr float elbowRoom = 4;
  std::vector<Vector3> taken = Places(farthest);
  // A copy, since taken grows with each dummy while the loop goes through the places alone.
  const std::vector<Vector3> places = taken;
  FoundPath way;
  int left = dummyCount;
  for (std::size_t i = 0; i < places.size() && left > 0; ++i) {
    // Each place is paired with the one half the list further on: of 8 places, 2 goes with 6 and 6
    // with 2.
    if (!Pathfinder::FindPath(places[i], places[(i + places.size() / 2) % places.size()], Pathfinder::Walkable, way))
      continue;
    for (std::size_t corner = 1; corner < way.corners.size(); ++corner) {
      // The middle of each stretch is tried, and the first that is 4 metres from all places and
      // dummies gets the way's only dummy. If too few stretches fit, fewer dummies stand than
      // asked for.
      const Vector3 spot = Lerp(way.corners[corner - 1], way.corners[corner], 0.5f);
      if (std::ranges::any_of(taken, [&](Vector3 place) { return Distance(place, spot) < elbowRoom; })) continue;
      taken.push_back(spot);
      const SceneObject& target = Copy(*dummy, {.name = "dummy", .parent = &object, .position = spot});
      target.Child("health")->Add<LookatOnCamera>();
      --left;
      break;
    }
  }
}

// --- The groups ---

Routine TrainingOpponents::SendGroups() {
  constexpr int most = 12;
  constexpr float breather = 4;
  PoolManager::instance->AddNewPoolRec(body->object.name, body->object, most, false);
  for (std::size_t next = 0;;) {
    co_await Until{[] { return RoomTimer::IsRoundRunning() && PlayerBehavior::MyPlayer(); }};
    co_await Seconds(breather);
    // The dead that do not yet wait for respawn stay in the list. They count as down, so they do
    // not hold up the next group.
    TakeBack(false);
    // With 3 groups the indices run 0, 1, 2, 2 and so on, so there has to be at least one group.
    // After the increment, next is also the number shown to the player, from 1 up.
    Send(groups[std::min(next++, groups.size() - 1)]);
    if (const Ref<GameplayNotificationController>& news = GameplayNotificationController::instance)
      news->AddTopNotification(Fill(ScriptLocalization::Get("Match/TrainingGroup"), {ToText(next)}), 0,
                               TypeOfNotification::Default);
    for (; RoomTimer::IsRoundRunning() && !AreAllDown(); co_await Seconds(1)) BringBackTheLost();
    if (RoomTimer::IsRoundRunning()) continue;
    // The round is over: the living go back too, and the next round begins with the first group.
    TakeBack(true);
    next = 0;
  }
}

void TrainingOpponents::Send(const TrainingGroup& group) {
  const std::vector<Vector3> places = Places(shortWalk);
  // With more opponents than places they share: 5 at 3 places take 0, 1, 2, 0, 1. Whoever the
  // spawner does not provide is left out.
  for (std::size_t i = 0; i < group.kinds.size() && !places.empty(); ++i)
    if (const Ref<EnemyBehavior> enemy = MobSpawner::Take(*group.kinds[i], places[i % places.size()], nullptr))
      _opponents.push_back({enemy, group.kinds[i]});
}

void TrainingOpponents::BringBackTheLost() {
  constexpr int patience = 6;
  const PlayerBehavior& player = *PlayerBehavior::MyPlayer();
  for (Opponent& opponent : _opponents) {
    const bool isLost = !opponent.body->isDead() && !player.isDead() && !opponent.body->isPlayerVisible() &&
                        !IsWay(opponent.body->object.Position(), player.object.Position());
    // One good check starts the count anew. As this runs about once a second, somebody has to be
    // lost for some six seconds on end.
    opponent.looksLost = isLost ? opponent.looksLost + 1 : 0;
    if (opponent.looksLost < patience) continue;
    opponent.looksLost = 0;
    const Vector3 place = Places(shortWalk).front();
    // Places puts those with a way first, so if the first has none, no other has, and the rest
    // need not be tried.
    if (!IsWay(place, player.object.Position())) return;  // he stands where nobody comes
    PoolManager::instance->ReturnToPool(opponent.body->poolName, opponent.body->object);
    opponent.body = MobSpawner::Take(*opponent.kind, place, nullptr);
  }
}

void TrainingOpponents::TakeBack(bool isForAll) {
  std::erase_if(_opponents, [&](const Opponent& opponent) {
    if (!isForAll && !opponent.body->waitRespawn) return false;
    PoolManager::instance->ReturnToPool(opponent.body->poolName, opponent.body->object);
    return true;
  });
}

bool TrainingOpponents::AreAllDown() const {
  // Also true for an empty list, so a group of which nobody could be placed does not stop the
  // routine.
  return std::ranges::all_of(_opponents, [](const Opponent& opponent) { return opponent.body->isDead(); });
}

// Each kill pays the same, whoever fell, and nothing outside a running round.
void TrainingOpponents::CountKill(EnemyBehavior&) {
  if (!RoomTimer::IsRoundRunning()) return;
  PlayerBehavior& me = *PlayerBehavior::MyPlayer();
  ++GameRoundStatistic::Instance().KillPerRound;
  me.SetPoints(me.Points() + 1);
  VictoryPointManager::Instance().AddVictoryPoint(me, 1);
}
