/*
 * Carries the pose of an object to its copies and replays it there. ReadState turns records into a
 * history, newest first, and Update walks the copy along it by a clock of its own, _myTime, which
 * trails the newest record. A teleport, a foreign clock or too long a lag skips the walk and
 * places the copy at once.
 */
#include "net/SyncTransformNet.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/Describe.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Maths.h"
#include "engine/network/NetView.h"
#include "engine/network/Network.h"

DESCRIBE(SyncTransformNet, Component) {
  field("speedFastSync", &SyncTransformNet::speedFastSync);
  field("_maxDiffTime", &SyncTransformNet::_maxDiffTime);
  field("incDeltaTimeFromDelay", &SyncTransformNet::incDeltaTimeFromDelay);
  field("_maxDiffTimeStamp", &SyncTransformNet::_maxDiffTimeStamp);
  field("historyLengh", &SyncTransformNet::historyLengh);
  field("deltaEquals", &SyncTransformNet::deltaEquals);
  field("deltaEqualsPos", &SyncTransformNet::deltaEqualsPos);
}

namespace {

constexpr double OtherClock = 1000;  // seconds that no delay explains: the service began anew, or this is the first
constexpr double TooLate = 4;        // a copy that far behind does not walk any more

}  // namespace

// Without a view above it the object counts as the player's own, and Update leaves it alone.
void SyncTransformNet::Start() {
  const Ref<NetView> view = object.FindAbove<NetView>();
  isMine = !view || view->IsMine();
}

// Puts the clock at the newest record read, so that the time before it is not walked afterwards.
void SyncTransformNet::OnEnable() { _myTime = _correctPlayerTime; }

// --- The record ---

void SyncTransformNet::WriteState(StateWriter& state) {
  // ReadState must read these values in the same order.
  state.Write(object.Position(), object.Rotation(), Network::Time(), isTeleported, SendNeedAssignForcePosition());
}

void SyncTransformNet::ReadState(StateReader& state) {
  MovementHistoryEntry snapshot;
  snapshot.playerPos = state.Read<Vector3>();
  snapshot.playerRot = state.Read<Quaternion>();
  snapshot.timeStamp = state.Read<double>();
  isTeleported = state.Read<bool>();
  snapshot.isStampGround = state.Read<bool>();
  // Checked only after all values are read, so that the reader stays in step with the writer.
  if (snapshot.timeStamp <= 0) return;
  _correctPlayerTime = snapshot.timeStamp;

  // A copy whose clock stands at 0 is placed when a record of 5000 comes in, as there is no way to
  // walk between the two.
  if (!isTeleported && std::abs(_myTime - snapshot.timeStamp) < OtherClock) return AddNewSnapshot(snapshot);
  Place(snapshot);
  Rewrite(snapshot);
  AssignDefaultParameters();
}

// --- The way that the owner went ---

void SyncTransformNet::AddNewSnapshot(const MovementHistoryEntry& snapshot) {
  // While the owner rests, the history shrinks to this one record and the clock moves up to it.
  // Otherwise the rest would count as delay.
  if (ChangesNothing(snapshot)) return Rewrite(snapshot);
  // Passed as a copy, since filling the gap can push this very entry out of the history.
  if (!_movementHistory.empty()) FillGap(MovementHistoryEntry(_movementHistory.front()), snapshot);
  Add(snapshot);
  _isHitoryClear = false;
}

// The copy itself must have arrived too, or it would stop short of the place. Lengths are squared:
// a deltaEqualsPos of 0.01 means a distance of 0.1.
bool SyncTransformNet::ChangesNothing(const MovementHistoryEntry& snapshot) const {
  if (_movementHistory.empty()) return false;
  const MovementHistoryEntry& last = _movementHistory.front();
  return (last.playerPos - snapshot.playerPos).SquaredLength() < deltaEqualsPos &&
         (last.playerPos - object.Position()).SquaredLength() < deltaEqualsPos &&
         Angle(last.playerRot, snapshot.playerRot) < deltaEquals && last.isStampGround == snapshot.isStampGround;
}

void SyncTransformNet::FillGap(const MovementHistoryEntry& last, const MovementHistoryEntry& next) {
  // A gap of 1 second with steps of 0.3 gives three entries, at 0.3, 0.6 and 0.9. A shorter gap
  // than one step gives none.
  const int count = Truncated((next.timeStamp - last.timeStamp) / _maxDiffTimeStamp);
  // Skips entries that would be pushed out again: of 50 with room for 20, it begins at 31.
  for (int i = std::max(1, count - historyLengh + 1); i <= count; ++i) {
    const float share = static_cast<float>(i) / static_cast<float>(count);
    Add({.playerPos = Lerp(last.playerPos, next.playerPos, share),
         .playerRot = Slerp(last.playerRot, next.playerRot, share),
         .timeStamp = last.timeStamp + i * static_cast<double>(_maxDiffTimeStamp)});
  }
}

void SyncTransformNet::Add(const MovementHistoryEntry& snapshot) {
  _movementHistory.push_front(snapshot);
  if (std::ssize(_movementHistory) > historyLengh) _movementHistory.pop_back();
}

void SyncTransformNet::Rewrite(const MovementHistoryEntry& snapshot) {
  _movementHistory = {snapshot};
  _myTime = snapshot.timeStamp;
}

// Searches from the oldest end, so the records are reached in the order in which they were made.
const SyncTransformNet::MovementHistoryEntry* SyncTransformNet::NextSnapshot() const {
  const auto next = std::find_if(_movementHistory.rbegin(), _movementHistory.rend(),
                                 [&](const MovementHistoryEntry& e) { return e.timeStamp > _myTime; });
  return next == _movementHistory.rend() ? nullptr : &*next;
}

// --- Going it again ---

void SyncTransformNet::Update() {
  if (isMine || _isHitoryClear || _movementHistory.empty()) return;
  const MovementHistoryEntry& newest = _movementHistory.front();
  const double delay = newest.timeStamp - _myTime;
  if (delay > TooLate) return Place(newest);

  // A frame may be longer than the time between two records. What is left of it then goes on to the next one.
  double left = Clock::FrameTime() + (delay > _maxDiffTime ? incDeltaTimeFromDelay : 0);
  // With 0.05 seconds left and records 0.02 and 0.06 ahead, the first is reached in full. The
  // remaining 0.03 covers three quarters of the 0.04 to the second.
  for (const MovementHistoryEntry* next = NextSnapshot(); next && left > 0; next = NextSnapshot()) {
    // Above zero, as NextSnapshot returns only later records, so the division below holds.
    const double wait = next->timeStamp - _myTime;
    GoToward(*next, left < wait ? static_cast<float>(left / wait) : 1);
    _myTime = left < wait ? _myTime + left : next->timeStamp;
    left -= wait;
  }
  // GoToward leaves this gliding to the end of the frame, so it happens once, however many records
  // were passed.
  if (_currentStateSync == StateSync::Fast)
    object.SetPosition(Lerp(object.Position(), _desiredPosition, Clock::RealFrameTime() * speedFastSync));
}

// The goal is moved along with the object, or the next step would pull it back toward the old one.
void SyncTransformNet::Place(const MovementHistoryEntry& snapshot) {
  object.SetPose(snapshot.playerPos, snapshot.playerRot);
  _desiredPosition = snapshot.playerPos;
  _myTime = snapshot.timeStamp;
}

// A record may be approached over several frames. Its stamp is remembered so that a grounded one
// forces the position just once.
void SyncTransformNet::GoToward(const MovementHistoryEntry& snapshot, float share) {
  if (!snapshot.isStampGround) AssignPosition(snapshot.playerPos);
  else if (std::exchange(_currentTimeJump, snapshot.timeStamp) != snapshot.timeStamp)
    AssignForcePosition(snapshot.playerPos);
  if (_currentStateSync == StateSync::Default) object.SetPosition(Lerp(object.Position(), _desiredPosition, share));
  object.SetRotation(Lerp(object.Rotation(), snapshot.playerRot, share));
}
