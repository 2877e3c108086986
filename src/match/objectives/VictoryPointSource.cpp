/*
 * Counts the points that others earn by killing one character, and shares them in two ways. While
 * the player is there, the owner's table goes out through the NetView that Start registers with:
 * WriteState sends count, ids and packed points, and ReadState must take them in the same order.
 * When he leaves, LeaveInRoom has the master store the table as a JSON cast, which GetCastsPoints
 * reads back for the sum until ResetCasts empties it.
 */
#include "match/objectives/VictoryPointSource.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/network/NetView.h"
#include "engine/network/Room.h"
#include "engine/text/Json.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/RoomTimer.h"
#include "net/sync/DataPacker.h"

DESCRIBE(VictoryPointSource, Component) {}

namespace {

constexpr int mostKillers = 255;

// Ten bits hold a value up to 999, and the 31 rounds up to whole words. 9 entries need 90 bits and
// fit in 3 words, 10 need 100 bits and take 4.
int WordsFor(int entries) { return std::max(VictoryPointSource::DATA_PACKER_SIZE, (entries * 10 + 31) / 32); }

}  // namespace

int32_t& PointsOf(IntTable& table, std::string_view id) {
  // A new id is appended, which may move the entries, so the reference must be used before the
  // next insertion.
  const auto entry = std::ranges::find(table, id, &IntTable::value_type::first);
  return entry == table.end() ? table.emplace_back(id, 0).second : entry->second;
}

void VictoryPointSource::Start() { object.Find<NetView>()->streamed.push_back(this); }

void VictoryPointSource::LeaveInRoom() const {
  const Ref<VictoryPointController>& points = VictoryPointController::instance;
  if (Room::IsMaster() && !_points.empty() && points && points->IsCredible(*this))
    VictoryPointsCastManager::CreateCast(ToText(object.Find<NetView>()->number), *this);
}

bool VictoryPointSource::IsMine() const { return object.Find<NetView>()->IsMine(); }

void VictoryPointSource::AddPoints(const Participant& participant, int value) {
  if (!IsMine() || !RoomTimer::RoomSaysStarted()) return;
  int32_t& points = PointsOf(_points, participant.id);
  // The addition is done in 64 bits so that it cannot overflow before the clamp: 995 + 10 gives
  // 999, and 3 - 5 gives 0.
  points = static_cast<int32_t>(std::clamp<int64_t>(int64_t{points} + value, 0, MAX_POINT_VALUE));
}

void VictoryPointSource::Reset() { _points.clear(); }

void VictoryPointSource::WriteState(StateWriter& state) {
  const int count = static_cast<int>(_points.size());
  DataPacker packer(WordsFor(count));
  state.Write(count);
  for (const auto& [id, points] : _points) {
    state.Write(id);
    packer.PackInt(points, MAX_POINT_VALUE);
  }
  for (int word = 0; word < WordsFor(count); ++word) state.Write(packer.GetInt(word));
}

void VictoryPointSource::ReadState(StateReader& state) {
  const int count = state.Read<int>();
  // The count sizes both vectors below, so it is checked before them. On a bad one the former
  // points stay.
  if (count < 0 || count > mostKillers) return;
  std::vector<std::string> ids(count);
  for (std::string& id : ids) id = state.Read<std::string>();
  std::vector<int32_t> words(WordsFor(count));
  for (int32_t& word : words) word = state.Read<int>();
  DataPacker packer(words);
  _points.clear();
  for (const std::string& id : ids)
    PointsOf(_points, id) = std::min(packer.UnPackInt(MAX_POINT_VALUE), MAX_POINT_VALUE);
}

// --- Casts ---

namespace {

/// Empty for a text that is not one in every part.
IntTable ReadCast(const std::string& text) {
  const std::optional<Json> cast = text.empty() ? std::nullopt : ReadJson(text);
  if (!cast || !cast->contains("allPoints")) return {};
  const Json& all = cast->at("allPoints");
  if (!all.is_array() || all.size() > mostKillers) return {};
  IntTable table;
  for (const Json& entry : all) {
    // One bad entry discards the whole cast, so no half of it is counted.
    if (!entry.is_object()) return {};
    const Json id = entry.value("idParticipant", Json()), points = entry.value("points", Json());
    // The unsigned check rules out negative numbers and fractions, and the limit is tested in 64
    // bits before the value is narrowed to int.
    if (!id.is_string() || !points.is_number_unsigned() || points.get<uint64_t>() > VictoryPointSource::MAX_POINT_VALUE)
      return {};
    PointsOf(table, id.get<std::string>()) = points.get<int>();
  }
  return table;
}

}  // namespace

void VictoryPointsCastManager::CreateCast(std::string_view idSource, const VictoryPointSource& source) {
  Json all = Json::array();
  for (const auto& [id, points] : source.Points()) all.push_back({{"idParticipant", id}, {"points", points}});
  // The key belongs to the source, so a second cast of the same one replaces the first instead of
  // adding to it.
  Room::Set(GetKey(idSource), WriteJson({{"allPoints", all}}));
}

IntTable VictoryPointsCastManager::GetCastsPoints() {
  IntTable sums;
  for (const auto& [key, value] : Room::All())
    if (key.starts_with(PREFIX))
      for (const auto& [id, points] : ReadCast(value.Or(std::string()))) PointsOf(sums, id) += points;
  return sums;
}

void VictoryPointsCastManager::ResetCasts() {
  // The keys are collected first and emptied in one write, so the properties are not changed while
  // they are walked.
  NetProperties emptied;
  for (const auto& [key, value] : Room::All())
    if (key.starts_with(PREFIX)) emptied[key] = Value();
  if (!emptied.empty()) Room::Set(emptied);
}
