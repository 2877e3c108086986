/*
 * Holds the spawn points of the level and answers which of them a player may use. Wake gives every
 * point the group and index by which reservations are compared and sent. The player's team selects
 * the collection, and a pair of collections set for a rule replaces those of both teams. The
 * reservations themselves lie with each player's PlayerSpawnPointsManager; the functions here
 * collect them from there and settle who was first.
 */
#include "match/teams/SpawnPointChief.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "match/teams/PlayerSpawnPointsManager.h"

DESCRIBE_RECORD(SpawnPoint) {
  FIELD(position);
  FIELD(rotation);
}

DESCRIBE_RECORD(SpawnPointGroup) {
  FIELD(listPoints);
  FIELD(name);
}

DESCRIBE(SpawnPointChief, Component) {
  FIELD(deathMatchSpawnPoints).Required();
  FIELD(redTeamSpawnPoints).Required();
  FIELD(blueTeamSpawnPoints).Required();
  FIELD(isOpenCity);
}

// Each thread has one of its own, so it is set only for the thread on which Wake ran.
thread_local Ref<SpawnPointChief> SpawnPointChief::instance;

namespace {

// The numbers begin at 0 in every collection, so the first red and the first blue point are both
// 0, 0. Comparing them makes sense within one collection only.
void NumberPoints(SpawnCollection& collection) {
  for (int group = 0; group < std::ssize(collection); ++group)
    for (int index = 0; SpawnPoint & point : collection[group].listPoints) {
      point.indexGroup = group;
      point.indexList = index++;
    }
}

}  // namespace

std::string SpawnPoint::ExportToNet() const { return Join(indexGroup, "_", indexList, "_", timestamp); }

void SpawnPointChief::Wake() {
  instance = this;
  for (SpawnCollection* collection : {&deathMatchSpawnPoints, &redTeamSpawnPoints, &blueTeamSpawnPoints})
    NumberPoints(*collection);
}

void SpawnPointChief::SetListRulePoint(SpawnCollection listPointOne, SpawnCollection listPointTwo) {
  NumberPoints(_listRuleSpawnPointOne = std::move(listPointOne));
  NumberPoints(_listRuleSpawnPointTwo = std::move(listPointTwo));
  // PlayerSpawnPointsManager compares this count with the one it reserved under and draws anew
  // when they differ.
  ++_ruleChanges;
}

const SpawnCollection& SpawnPointChief::GetActualTeamSpawnPoints(const PlayerBehavior& player) const {
  // One list alone is not enough: while either is empty, both teams use the level's own points.
  const bool hasRule = !_listRuleSpawnPointOne.empty() && !_listRuleSpawnPointTwo.empty();
  switch (player.localTeam()) {
    case Team::One:
      return hasRule ? _listRuleSpawnPointOne : blueTeamSpawnPoints;
    case Team::Two:
      return hasRule ? _listRuleSpawnPointTwo : redTeamSpawnPoints;
    default:
      return deathMatchSpawnPoints;
  }
}

std::vector<SpawnPoint> SpawnPointChief::GetAllActualSpawnPoints(const PlayerBehavior& player) const {
  std::vector<SpawnPoint> all;
  for (const SpawnPointGroup& group : GetActualTeamSpawnPoints(player))
    all.insert(all.end(), group.listPoints.begin(), group.listPoints.end());
  return all;
}

/// The choice counts for one arrival.
const SpawnPointGroup& SpawnPointChief::StreetToArriveIn(const PlayerBehavior& player) const {
  const SpawnCollection& streets = GetActualTeamSpawnPoints(player);
  const std::string chosen = ZAVStorage::Get<std::string>(settings::keyNameArea);
  // Reading uses the choice up, online too, where the first street is taken in any case. There has
  // to be at least one street, or at(0) throws.
  if (!chosen.empty()) ZAVStorage::Set<std::string>(settings::keyNameArea, "");
  const auto street = std::ranges::find(streets, chosen, &SpawnPointGroup::name);
  return street == streets.end() || !settings::offlineMode() ? streets.at(0) : *street;
}

const SpawnPointGroup& SpawnPointChief::StreetToComeBackIn(const PlayerBehavior& player) const {
  constexpr float outOfSight = 75;
  // A street counts by its first point, so each needs one. Distances of 60, 90 and 140 become
  // Infinity, 90 and 140, and the second street is chosen. If all are too near, the first one is.
  const auto away = [&](const SpawnPointGroup& street) {
    const float distance = Distance(street.listPoints.at(0).position, player.object.Position());
    return distance < outOfSight ? Infinity : distance;
  };
  return *std::ranges::min_element(GetActualTeamSpawnPoints(player), {}, away);
}

// --- Reservations ---

std::vector<SpawnPoint> SpawnPointChief::UnavailableSpawnPoints(const PlayerBehavior& player) {
  // The player's own reservations are among them.
  std::vector<SpawnPoint> reserved;
  for (const Ref<PlayerBehavior>& other : GameController::Players())
    if (const Ref<PlayerSpawnPointsManager> his = other->SpawnPointsManager();
        his && other->localTeam() == player.localTeam())
      reserved.insert(reserved.end(), his->SpawnPoints.begin(), his->SpawnPoints.end());
  return reserved;
}

/// Whether somebody has reserved it before him; of two in the same moment, the one with the lower number.
bool SpawnPointChief::IsUnavailableSpawnPoint(const SpawnPoint& spawnPoint) {
  constexpr double moment = 0.001;  // the times of others have been rounded
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  // With his time at 12.5 and the other's at 12.3 the difference is 0.2, and the other was first.
  // Below the limit the owner's number decides. His own entry never beats him, as neither its time
  // nor its number is lower.
  const auto isBefore = [&](const PlayerBehavior& player, const SpawnPoint& other) {
    const double earlier = spawnPoint.timestamp - other.timestamp;
    return std::abs(earlier) > moment ? earlier > 0 : me && player.ownerId() < me->ownerId();
  };
  return std::ranges::any_of(GameController::Players(), [&](const Ref<PlayerBehavior>& player) {
    const Ref<PlayerSpawnPointsManager> his = player->SpawnPointsManager();
    // Group and index repeat in each collection, so reservations of the other team would match by
    // mere number.
    const bool isElsewhere = me && player->localTeam() != me->localTeam();
    return his && !isElsewhere && std::ranges::any_of(his->SpawnPoints, [&](const SpawnPoint& other) {
             return other.IsSame(spawnPoint) && isBefore(*player, other);
           });
  });
}

SpawnCollection SpawnPointChief::GetAvailableSpawnPointsLists(PlayerBehavior& player) const {
  std::vector<SpawnPoint> taken = UnavailableSpawnPoints(player);
  if (const std::optional<SpawnPoint>& last = player.SpawnPointsManager()->LastSpawnPoint()) taken.push_back(*last);
  // A copy, so the level's lists stay whole. The points left keep their numbers, and a group may
  // end up empty.
  SpawnCollection available = GetActualTeamSpawnPoints(player);
  for (SpawnPointGroup& group : available)
    for (const SpawnPoint& other : taken)
      std::erase_if(group.listPoints, [&](const SpawnPoint& point) { return point.IsSame(other); });
  return available;
}
