/*
 * Sends the pose of an owner's object and replays it on the copies from a short history of
 * records. ReadState either adds a record to the history or jumps to it; Update moves the shown
 * moment _myTime through that history, and the pose with it. _myTime and the stamps are on the
 * same shared clock, so they can be compared directly.
 */
#include "net/sync/SyncTransformNet.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/network/NetView.h"
#include "engine/network/Network.h"

DESCRIBE(SyncTransformNet, Component) {
  FIELD(speedFastSync);
  FIELD(_maxDiffTime);
  FIELD(historyLengh);
  FIELD(deltaEquals);
  FIELD(deltaEqualsPos);
}

void SyncTransformNet::Start() {
  const Ref<NetView> view = object.FindAbove<NetView>();
  isMine = !view || view->IsMine();
}

// Moves the shown moment up to the last record, so that the way gone while the component was off
// is not walked afterwards.
void SyncTransformNet::OnEnable() { _myTime = _correctPlayerTime; }

// --- The record ---

void SyncTransformNet::WriteState(StateWriter& state) {
  state.Write(object.Position(), object.Rotation(), Network::Time(), isTeleported, SendNeedAssignForcePosition());
}

void SyncTransformNet::ReadState(StateReader& state) {
  MovementHistoryEntry snapshot;
  snapshot.playerPos = state.Read<Vector3>();
  snapshot.playerRot = state.Read<Quaternion>();
  snapshot.timeStamp = state.Read<double>();
  isTeleported = state.Read<bool>();
  snapshot.isStampGround = state.Read<bool>();
  if (snapshot.timeStamp <= 0) return;
  _correctPlayerTime = snapshot.timeStamp;

  // With 0.8 s and a shown moment of 10, a stamp of 10.5 is added and one of 11 makes it jump. The
  // first record jumps too, as _myTime begins far in the past.
  if (!isTeleported && std::abs(_myTime - snapshot.timeStamp) < _maxDiffTime) return AddNewSnapshot(snapshot);
  if (IsEnabled()) object.SetPose(snapshot.playerPos, snapshot.playerRot);  // else he sits in a vehicle
  _desiredPosition = snapshot.playerPos;
  Rewrite(snapshot);
  AssignDefaultParameters();
}

// --- The way that the owner went ---

void SyncTransformNet::AddNewSnapshot(const MovementHistoryEntry& snapshot) {
  // Standing still drops the old way and moves the shown moment to this record, so no lag builds
  // up.
  if (ChangesNothing(snapshot)) return Rewrite(snapshot);
  _movementHistory.push_front(snapshot);
  // historyLengh has to be at least 1, since Pace reads the newest entry without asking whether
  // there is one.
  if (std::ssize(_movementHistory) > historyLengh) _movementHistory.pop_back();
  _isHitoryClear = false;
}

void SyncTransformNet::MarkLanding() {
  if (!_movementHistory.empty()) _movementHistory.front().isStampGround = true;
}

bool SyncTransformNet::ChangesNothing(const MovementHistoryEntry& snapshot) const {
  if (_movementHistory.empty()) return false;
  const MovementHistoryEntry& last = _movementHistory.front();
  // The copy itself has to have arrived as well; otherwise rewriting the history would leave it
  // short of the last point.
  return (last.playerPos - snapshot.playerPos).SquaredLength() < deltaEqualsPos &&
         (last.playerPos - object.Position()).SquaredLength() < deltaEqualsPos &&
         Angle(last.playerRot, snapshot.playerRot) < deltaEquals && last.isStampGround == snapshot.isStampGround;
}

void SyncTransformNet::Rewrite(const MovementHistoryEntry& snapshot) {
  _movementHistory = {snapshot};
  _myTime = snapshot.timeStamp;
}

const SyncTransformNet::MovementHistoryEntry* SyncTransformNet::NextSnapshot() const {
  // Searched from the back, so it finds the oldest record that is still ahead.
  const auto next = std::find_if(_movementHistory.rbegin(), _movementHistory.rend(),
                                 [&](const MovementHistoryEntry& e) { return e.timeStamp > _myTime; });
  return next == _movementHistory.rend() ? nullptr : &*next;
}

// --- Going it again ---

void SyncTransformNet::Update() {
  if (isMine || _isHitoryClear) return;
  // A frame may be longer than the time between two records. What is left of it then goes on to the next one.
  double left = Clock::FrameTime() * Pace();
  // From 10.00 with 0.05 left and records at 10.03 and 10.06, it reaches the first, then goes 0.02
  // of the 0.03 to the second, a share of two thirds, and shows 10.05.
  for (const MovementHistoryEntry* next = NextSnapshot(); next && left > 0; next = NextSnapshot()) {
    const double wait = next->timeStamp - _myTime;
    GoToward(*next, left < wait ? static_cast<float>(left / wait) : 1);
    _myTime = left < wait ? _myTime + left : next->timeStamp;
    left -= wait;
  }
  if (_currentStateSync == StateSync::Fast)
    object.SetPosition(Lerp(object.Position(), _desiredPosition, Clock::RealFrameTime() * speedFastSync));
}

/// Some records are always kept ahead, for when the next one is late or lost. With fewer the copy takes its time, and
/// with more it hurries.
double SyncTransformNet::Pace() const {
  constexpr double wantedAhead = 0.06, eagerness = 3 /* a second */, quickest = 2.5;
  const double ahead = _movementHistory.front().timeStamp - _myTime;
  // 0.06 s ahead gives 1, nothing ahead 0.82, 0.16 s 1.3, and from 0.56 s on it is 2.5.
  return std::min(1 + (ahead - wantedAhead) * eagerness, quickest);
}

void SyncTransformNet::GoToward(const MovementHistoryEntry& snapshot, float share) {
  // Several frames may go toward the same landing, so its stamp is kept and AssignForcePosition is
  // called once for it.
  if (!snapshot.isStampGround) AssignPosition(snapshot.playerPos);
  else if (std::exchange(_currentTimeJump, snapshot.timeStamp) != snapshot.timeStamp)
    AssignForcePosition(snapshot.playerPos);
  if (_currentStateSync == StateSync::Default) object.SetPosition(Lerp(object.Position(), _desiredPosition, share));
  object.SetRotation(Lerp(object.Rotation(), snapshot.playerRot, share));
}
