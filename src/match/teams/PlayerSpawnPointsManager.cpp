/*
 * Keeps up to three reserved spawn points for a player and picks from them when he appears. In the
 * game that owns him a routine draws them and checks ten times a second whether they must be drawn
 * again; other games receive them as text through InitExportNet. GetSpawnPoint filters the
 * reserved points, or a street of the open city, by who and what stands near, falls back on all
 * points of the team, and shifts the result where somebody else may have taken the same one.
 * Points are told apart by group and index alone, so every game has to number the same
 * collections.
 */
#include "match/teams/PlayerSpawnPointsManager.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/text/Split.h"
#include "foundation/GameLayers.h"
#include "foundation/ZAVExtensions.h"
#include "match/GameController.h"
#include "match/rounds/DefaultGameMode.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE(PlayerSpawnPointsManager, Component) {
  FIELD(_minRadius);
  FIELD(_maxRadius);
}

// Needs a player above it in the scene, as the result is dereferenced unchecked.
PlayerBehavior& PlayerSpawnPointsManager::Player() const { return *object.FindAbove<PlayerBehavior>(); }

// --- Reserving ---

void PlayerSpawnPointsManager::Start() {
  if (Player().isMine()) StartRoutine(KeepReservations());
}

Routine PlayerSpawnPointsManager::KeepReservations() {
  // Reservations of somebody whose character is not here yet could not be seen, so the first draw
  // waits until there are as many characters as players in the room.
  co_await Until{[] {
    return SpawnPointChief::instance && Room::IsJoined() &&
           std::ssize(GameController::Players()) == Room::PlayerCount();
  }};
  // GetSpawnPoint may have reserved already while this routine was waiting.
  if (SpawnPoints.empty()) ReservedSpawnPoints();
  DefaultGameMode::OnRoundEnd.Add(this, &PlayerSpawnPointsManager::ReservedSpawnPoints);
  for (;;) {
    co_await Seconds(0.1);
    // One lost point is enough to draw the whole set anew, with new times.
    if (IsCollectionChanged() || std::ranges::any_of(SpawnPoints, SpawnPointChief::IsUnavailableSpawnPoint))
      ReservedSpawnPoints();
  }
}

bool PlayerSpawnPointsManager::IsCollectionChanged() const {
  return _team != Player().localTeam() || _ruleChanges != SpawnPointChief::instance->RuleChanges();
}

void PlayerSpawnPointsManager::ReservedSpawnPoints() {
  // Has to happen before the available points are asked for: UnavailableSpawnPoints also counts
  // this player's own reservations, and the old ones would block themselves.
  SpawnPoints.clear();
  if (!SpawnPointChief::instance) return;
  _team = Player().localTeam();
  _ruleChanges = SpawnPointChief::instance->RuleChanges();
  SpawnCollection groups = SpawnPointChief::instance->GetAvailableSpawnPointsLists(Player());
  // The groups with the most points left come first; the stable sort keeps the level's order among
  // equals.
  std::ranges::stable_sort(groups, std::greater(),
                           [](const SpawnPointGroup& group) { return group.listPoints.size(); });
  // The picks go round the groups: with two groups to 0, 1 and 0 again. An empty group uses up its
  // pick, so fewer than three may come out.
  for (int pick = 0; pick < COUNT_RESERVED_SPAWN_POINTS && !groups.empty(); ++pick) {
    const std::vector<SpawnPoint>& points = groups[pick % groups.size()].listPoints;
    if (!points.empty()) SpawnPoints.emplace_back(ZAVExtensions::RandomElement(points)).timestamp = Network::Time();
  }
}

// --- Choosing ---

SpawnPoint PlayerSpawnPointsManager::GetSpawnPoint() {
  // The team or the rule may have changed since the routine last looked.
  if (IsCollectionChanged()) ReservedSpawnPoints();
  const SpawnPointChief& chief = *SpawnPointChief::instance;
  const std::vector<SpawnPoint> all = chief.GetAllActualSpawnPoints(Player());
  if (all.empty()) {
    Log::Error("the level has no spawn point for team ", Player().localTeam());
    return {object.Position(), object.Rotation()};
  }
  std::vector<SpawnPoint> free = FreeOnes(chief.isOpenCity ? StreetForHim().listPoints : SpawnPoints);
  const auto isCrowded = [&](const SpawnPoint& p) { return GetCountOtherPlayer(p.position, _maxRadius) > 0; };
  // Outside the open city it is not enough that a reserved point is free: if each has somebody
  // within _maxRadius, the whole team collection is searched.
  if (free.empty() || (!chief.isOpenCity && std::ranges::all_of(free, isCrowded))) free = FreeOnes(all);
  // Pairs compare their first number first: nobody close by and three further off, (0, 3), beats
  // (1, 1). Among equals the first wins, which is a random one because FreeOnes shuffles.
  const auto crowd = [&](const SpawnPoint& point) {
    constexpr float closeBy = 5;
    return std::pair(GetCountOtherPlayer(point.position, closeBy), GetCountOtherPlayer(point.position, _maxRadius));
  };
  // With no free point at all he still appears, at a random one.
  _lastSpawnPoint = free.empty() ? ZAVExtensions::RandomElement(all) : std::ranges::min(free, {}, crowd);
  return IsSurelyHis(*_lastSpawnPoint) ? *_lastSpawnPoint : OnHisSideOf(*_lastSpawnPoint);
}

/// At the start of a round all get new places in the same moment, and take them before they hear of each other's.
bool PlayerSpawnPointsManager::IsSurelyHis(const SpawnPoint& point) const {
  // After half a second the others have had time to reserve earlier or object. A point reserved at
  // 20.0 is not yet sure at 20.4, but is at 20.6. Points straight from the level have time 0 and
  // are never sure unless he is alone.
  constexpr double timeToObject = 0.5;
  const bool isAlone = GameController::Players().size() < 2;
  return isAlone || (point.timestamp > 0 && Network::Time() - point.timestamp > timeToObject);
}

/// Where there is room, so that another who comes down there does not do so on his head.
SpawnPoint PlayerSpawnPointsManager::OnHisSideOf(SpawnPoint point) const {
  constexpr float aside = 0.7f, room = 0.5f, goldenTurn = 137.5f;
  // Each number turns the direction on by 137.5 degrees: 1 gives 137.5, 2 gives 275, 3 gives 52.5.
  // Neighbouring numbers so part widely.
  const Vector3 side = Quaternion::Euler(0, goldenTurn * static_cast<float>(Player().ownerId()), 0) * Vector3::Forward;
  const Vector3 chest = point.position + Vector3::Up;
  // The first ray wants 1.2 free at chest height, the second wants ground under the new place, at
  // most 0.3 below the point. If either fails, the point stays where it is.
  const bool isFree = !Physics::CastRay(chest, side, aside + room, GameLayers::CameraMask) &&
                      Physics::CastRay(chest + side * aside, -Vector3::Up, 1.3f, GameLayers::CameraMask);
  if (isFree) point.position += side * aside;
  return point;
}

const SpawnPointGroup& PlayerSpawnPointsManager::StreetForHim() const {
  const SpawnPointChief& chief = *SpawnPointChief::instance;
  // GetSpawnPoint sets _lastSpawnPoint after asking for the street, so the first appearance counts
  // as an arrival and later ones as a return.
  return _lastSpawnPoint ? chief.StreetToComeBackIn(Player()) : chief.StreetToArriveIn(Player());
}

namespace {

float WidthOf(const EntityBehavior& machine) {
  float width = 0;
  for (const Ref<Collider>& part : machine.OwnParts<Collider>())
    if (part->IsActive() && !part->IsTrigger())
      width = std::max({width, part->WorldBounds().Size().x, part->WorldBounds().Size().z});
  return width;
}

}  // namespace

/// In random order.
std::vector<SpawnPoint> PlayerSpawnPointsManager::FreeOnes(const std::vector<SpawnPoint>& points) const {
  std::vector<SpawnPoint> free = ZAVExtensions::Shuffle(points);
  std::erase_if(free, [&](const SpawnPoint& point) { return GetCountOtherPlayer(point.position, _minRadius) > 0; });
  for (const Ref<PlayerBehavior>& other : GameController::Players()) {
    // His own machine does not block him. Another's blocks by its full width around its centre:
    // one that is 5 wide rules out points nearer than 5.
    const Ref<EntityBehavior> machine = other == Ref(Player()) ? nullptr : other->CurrentCar();
    if (!machine) continue;
    const float width = WidthOf(*machine);
    std::erase_if(
        free, [&](const SpawnPoint& point) { return Distance(point.position, machine->object.Position()) < width; });
  }
  return free;
}

int PlayerSpawnPointsManager::GetCountOtherPlayer(Vector3 center, float radius) const {
  const Ref<PlayerBehavior> self = Player();
  return static_cast<int>(std::ranges::count_if(GameController::Players(), [&](const Ref<PlayerBehavior>& other) {
    return other != self && Distance(other->object.Position(), center) <= radius;
  }));
}

// --- Telling the others ---

std::string PlayerSpawnPointsManager::ExportToNet() const {
  // Gives texts such as 0_4_12.5|2_1_12.5, which InitExportNet splits again.
  std::string text;
  for (const SpawnPoint& point : SpawnPoints) text += (text.empty() ? "" : "|") + point.ExportToNet();
  return text;
}

namespace {

std::optional<SpawnPoint> ReadReservation(const std::string& entry, const SpawnCollection& collection) {
  const std::vector<std::string> fields = SplitFilled(entry, '_');
  if (fields.size() != 3) return std::nullopt;
  const std::optional<int> group = ReadInt(fields[0]), index = ReadInt(fields[1]);
  const std::optional<double> time = ReadDouble(fields[2]);
  if (!group || !index || !time) return std::nullopt;
  // Numbers outside the collection are kept, with an empty position: comparing reservations needs
  // the numbers alone.
  const bool isKnown = 0 <= *group && *group < std::ssize(collection) && 0 <= *index &&
                       *index < std::ssize(collection[*group].listPoints);
  SpawnPoint point = isKnown ? collection[*group].listPoints[*index] : SpawnPoint();
  point.indexGroup = *group;
  point.indexList = *index;
  point.timestamp = *time;
  return point;
}

}  // namespace

void PlayerSpawnPointsManager::InitExportNet(const std::string& netExport) {
  // Without a chief the text is not remembered either, so the same one is read once there is a
  // chief.
  if (netExport == _lastNetExport || !SpawnPointChief::instance) return;
  _lastNetExport = netExport;
  std::vector<SpawnPoint> points;
  for (const std::string& entry : SplitFilled(netExport, '|')) {
    const auto point = ReadReservation(entry, SpawnPointChief::instance->GetActualTeamSpawnPoints(Player()));
    // One bad entry, or a fourth one, leaves the earlier reservations as they were, because they
    // are replaced only after the loop.
    if (!point || std::ssize(points) == COUNT_RESERVED_SPAWN_POINTS) return;
    points.push_back(*point);
  }
  SpawnPoints = std::move(points);
}
