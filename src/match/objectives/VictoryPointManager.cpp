/*
 * Adds up what each participant has scored and lets the master write awards into the room. Every
 * 0.3 seconds the sum starts from the room's awards, adds the points carried by the characters
 * present and then the casts of players who have left; GetVictoryPoint reads that sum.
 * AddVictoryPoint puts an award into the table that the next sum begins with. The two records in
 * pointRecords are written beside it and do not enter the sum. At the end of a round ResetPoints
 * empties the sources, and the master clears casts and awards.
 */
#include "match/objectives/VictoryPointManager.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Room.h"
#include "hud/scores/PvPLeaderbord.h"
#include "match/GameController.h"
#include "match/objectives/VictoryPointSource.h"
#include "match/rounds/GameModeControllerBase.h"
#include "match/rounds/RoomTimer.h"

DESCRIBE(VictoryPointController, Component) {}

thread_local Ref<VictoryPointController> VictoryPointController::instance;

namespace {

constexpr std::string_view pointRecords[] = {VictoryPointManager::ROOM_PROP_HASH_KEY,
                                             VictoryPointManager::ROOM_PROP_CAST};

/// Without entries that no round can have brought.
IntTable AwardsInRoom() {
  // Both ends count: 0 and 100000 stay, -1 and 100001 are dropped. AddVictoryPoint writes the
  // filtered table back, so the next award to a dropped id starts from 0.
  constexpr int most = 100'000;
  IntTable awards;
  for (const auto& [id, points] : Room::Get<IntTable>(VictoryPointManager::ROOM_PROP_AWARDS))
    if (0 <= points && points <= most) PointsOf(awards, id) = points;
  return awards;
}

}  // namespace

VictoryPointManager& VictoryPointManager::Instance() {
  static thread_local VictoryPointManager instance;
  return instance;
}

int VictoryPointManager::GetVictoryPoint(const Participant& participant) const {
  return VictoryPointController::instance ? VictoryPointController::instance->GetPoints(participant) : 0;
}

void VictoryPointManager::AddVictoryPoint(const Participant& participant, int count) {
  if (!Room::IsJoined() || !Room::IsMaster() || !RoomTimer::RoomSaysStarted()) return;
  // The others may have begun the next round while the master still looks at his results.
  if (IsBlocked && !RoomTimer::IsRoundRunning()) return;
  SetVictoryPoint(participant, GetVictoryPoint(participant) + count);
  // Only the award goes in here, because Sum adds the kills to this table. With 40 points from
  // kills and an award of 5 the entry grows by 5; adding the whole 45 would count the kills twice.
  IntTable awards = AwardsInRoom();
  PointsOf(awards, participant.id) += count;
  Room::Set(std::string(ROOM_PROP_AWARDS), std::move(awards));
}

void VictoryPointManager::SetVictoryPoint(const Participant& participant, int count) {
  if (!Room::IsJoined() || !Room::IsMaster() || IsBlocked) return;
  NetProperties changes;
  // Both records go out in one write. With a maxPoint of 50 a count of 53 is stored as 50; the
  // awards have no such cap.
  for (const std::string_view key : pointRecords) {
    IntTable record = Room::Get<IntTable>(key);
    PointsOf(record, participant.id) = std::min(count, maxPoint);
    changes.emplace(key, std::move(record));
  }
  Room::Set(changes);
}

void VictoryPointManager::Reset() {
  if (Room::IsMaster()) Room::Set(std::string(ROOM_PROP_HASH_KEY), IntTable());
}

void VictoryPointManager::ResetCast() {
  if (IsBlocked && Room::IsMaster()) Room::Set(std::string(ROOM_PROP_CAST), IntTable());
}

void VictoryPointManager::RemoveKey(std::string_view participantId) {
  if (!Room::IsMaster()) return;
  for (const std::string_view key : pointRecords) {
    IntTable record = Room::Get<IntTable>(key);
    // PointsOf adds a 0 for an id without an entry, so an old value of 0 covers that case too and
    // nothing is sent.
    if (std::exchange(PointsOf(record, participantId), 0) != 0) Room::Set(std::string(key), std::move(record));
  }
}

void VictoryPointManager::Dedug() const {
  for (const std::string_view key : pointRecords)
    for (const auto& [id, points] : Room::Get<IntTable>(key)) Log::Debug(key, ": ", id, " = ", points);
}

// --- The sums ---

void VictoryPointController::Wake() {
  instance = this;
  GameModeControllerBase::OnEndRound.Add(this, &VictoryPointController::ResetPoints);
}

void VictoryPointController::Start() { StartRoutine(KeepSumming()); }

Routine VictoryPointController::KeepSumming() {
  for (;;) {
    co_await Seconds(0.3);
    Sum();
  }
}

void VictoryPointController::Sum() {
  const auto add = [this](const IntTable& table) {
    for (const auto& [id, points] : table) PointsOf(_sumPoints, id) += points;
  };
  // The old sum is kept to see whether anything changed. Awards of 10, a source with 3 and a cast
  // with 2 for one id give 15.
  const IntTable before = std::exchange(_sumPoints, AwardsInRoom());
  for (const Ref<VictoryPointSource>& source : GetAllVictoryPointSources())
    if (IsCredible(*source)) add(source->Points());
  add(VictoryPointsCastManager::GetCastsPoints());
  // A kill has refreshed the board before it was summed, and a flag refreshes nothing.
  if (_sumPoints != before && PvPLeaderbord::instance) PvPLeaderbord::instance->Refrash();
}

/// His own game says what his deaths were worth, and nobody dies more often than he comes back. So neither can he end a
/// round by a word, nor does one who is away bring the points of the last round into this one.
bool VictoryPointController::IsCredible(const VictoryPointSource& source) const {
  constexpr float shortestLife = 4;  // seconds, with his death
  const Ref<GameModeControllerBase> mode = object.Find<GameModeControllerBase>();
  int64_t sum = 0;
  for (const auto& [id, points] : source.Points()) sum += points;
  if (!mode) return sum == 0;  // there, deaths are worth nothing
  // One death is allowed from the first moment. After 10 seconds 10 / 4 truncates to 2, which
  // makes 3 deaths; at 2 points for the dearer kill a source may carry 6, and one with 7 is left
  // out of the sum whole.
  const int deaths = 1 + Truncated(mode->roomTimer->GetTimeSinseRoundStarted() / shortestLife);
  return sum <= deaths * std::max(mode->PointsForKill(Team::One), mode->PointsForKill(Team::Two));
}

int VictoryPointController::GetPoints(const Participant& participant) const {
  const auto entry = std::ranges::find(_sumPoints, participant.id, &IntTable::value_type::first);
  return entry == _sumPoints.end() ? 0 : entry->second;
}

int VictoryPointController::MostPoints() const {
  // The maximum of an empty range is undefined, hence the 0 for a table without entries.
  return _sumPoints.empty() ? 0 : std::ranges::max(_sumPoints | std::views::values);
}

std::vector<Ref<VictoryPointSource>> VictoryPointController::GetAllVictoryPointSources() {
  std::vector<Ref<VictoryPointSource>> sources;
  for (const Ref<PlayerBehavior>& player : GameController::Players())
    if (const Ref<VictoryPointSource> source = player->object.Find<VictoryPointSource>()) sources.push_back(source);
  return sources;
}

void VictoryPointController::MoveInto(NetProperties& room) const {
  // The casts are already part of _sumPoints, which becomes the awards. Left in place, they would
  // be added once more in the new room.
  std::erase_if(room,
                [](const auto& property) { return property.first.starts_with(VictoryPointsCastManager::PREFIX); });
  room[std::string(VictoryPointManager::ROOM_PROP_AWARDS)] = _sumPoints;
}

void VictoryPointController::ResetPoints() {
  for (const Ref<VictoryPointSource>& source : GetAllVictoryPointSources()) source->Reset();
  if (!Room::IsMaster() || RoomTimer::RoomSaysStarted()) return;  // the next one may run already
  VictoryPointsCastManager::ResetCasts();
  if (Room::Has(VictoryPointManager::ROOM_PROP_AWARDS))
    Room::Set(std::string(VictoryPointManager::ROOM_PROP_AWARDS), {});
}
