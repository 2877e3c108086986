/*
 * Sends a rough position and the reserved spawn points from an object's owner to everyone else.
 * HasNews compares the present state with what WriteState stored at the last sending, and
 * ReadState fills the same fields on the other side. A record does not say which parts it holds,
 * so both sides must agree on the game type and on whether there is a PlayerBehavior.
 */
#include "net/sync/CommonTransformNet.h"

#include <cmath>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "match/GameController.h"
#include "match/teams/PlayerSpawnPointsManager.h"
#include "net/sync/DataPacker.h"

DESCRIBE(CommonTransformNet, Component) {
  FIELD(target).Required();
  FIELD(newRotation);
  FIELD(_distance);
  FIELD(_distancePVP);
}

namespace {

constexpr int MAX_POSITION = 5000, MAX_POSITION_FRACTION = 999, MAX_AIMDISTANCE = 1500, COUNT_SIGN = 1000;
// A coordinate takes 13 bits for the whole part and 10 for the fraction, the distance 11: 3 * 23 +
// 11 = 80 bits. ReadState spells out its four reads, so a change here needs one there.
constexpr int coarseWords = 4;

// For values from -2500 up to 2500. -3.25 becomes 2496 and 750, as the fraction counts up from the
// floor, -4; unpacking gives 2496 - 2500 + 0.75 = -3.25.
void PackCoordinate(DataPacker& packer, double value) {
  packer.PackInt(static_cast<int>(value + MAX_POSITION / 2), MAX_POSITION);
  packer.PackInt(static_cast<int>((value - std::floor(value)) * COUNT_SIGN), MAX_POSITION_FRACTION);
}

float UnpackCoordinate(DataPacker& packer) {
  const auto whole = static_cast<float>(packer.UnPackInt(MAX_POSITION) - MAX_POSITION / 2);
  return whole + static_cast<float>(packer.UnPackInt(MAX_POSITION_FRACTION)) / COUNT_SIGN;
}

}  // namespace

void CommonTransformNet::Wake() {
  _player = object.Find<PlayerBehavior>();
  // A rotation of zero counts as not set and is replaced by the target's.
  if (newRotation == Vector3::Zero) newRotation = target->EulerAngles();
}

bool CommonTransformNet::IsCoarse() { return GameController::IsPlaying(GameTypes::Royale); }

Vector3 CommonTransformNet::position() const {
  return _startNetSerializeView && IsCoarse() ? _position : target->Position();
}

int CommonTransformNet::Distance() const {
  return GameController::IsPlaying(TypeGame::Brawlfields) ? _distance : _distancePVP;
}

std::string CommonTransformNet::Reservations() const {
  return _player ? _player->SpawnPointsManager()->ExportToNet() : std::string();
}

bool CommonTransformNet::HasNews() {
  constexpr double often = 0.15, reminder = 1;
  const double since = Clock::RealTime() - _sentTime;
  // Positions count only where they are sent, reservations in every game type.
  const bool hasChanged = (IsCoarse() && target->Position() != _position) || Reservations() != _reservations;
  return since >= (hasChanged ? often : reminder);
}

void CommonTransformNet::WriteState(StateWriter& state) {
  // Whoever writes is the owner, so position() goes back to the live target even if records were
  // received before.
  _startNetSerializeView = false;
  _sentTime = Clock::RealTime();
  _position = target->Position();
  if (IsCoarse()) {
    DataPacker packer(coarseWords);
    for (const float coordinate : {_position.x, _position.y, _position.z}) PackCoordinate(packer, coordinate);
    packer.PackInt(_distance, MAX_AIMDISTANCE);
    for (int word = 0; word < coarseWords; ++word) state.Write(packer.GetInt(word));
  }
  // Keeps the text just sent, which HasNews compares with next time.
  if (_player) state.Write(_reservations = Reservations());
}

void CommonTransformNet::ReadState(StateReader& state) {
  if (IsCoarse()) {
    // Braces guarantee that the four reads run from left to right; as arguments in parentheses
    // their order would be open.
    DataPacker packer{state.Read<int>(), state.Read<int>(), state.Read<int>(), state.Read<int>()};
    // Taken before the fields are overwritten; at the first record this is still the target's
    // place.
    const Vector3 before = position();
    for (float* coordinate : {&_position.x, &_position.y, &_position.z}) *coordinate = UnpackCoordinate(packer);
    // Shorter moves say too little about the direction, so the old heading stays. A way of (1, 0,
    // 1) gives 45 degrees.
    if (const Vector3 way = _position - before; std::hypot(way.x, way.z) > 0.5f)
      newRotation = {0, Degrees(std::atan2(way.x, way.z)), 0};  // vehicles mostly drive forward
    _distance = packer.UnPackInt(MAX_AIMDISTANCE);
  }
  _startNetSerializeView = true;
  if (_player) _player->SpawnPointsManager()->InitExportNet(state.Read<std::string>());
}
