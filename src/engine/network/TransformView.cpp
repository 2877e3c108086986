/*
 * Writes the owner's local pose into a record and lets the other copies move towards it frame by
 * frame. ReadState checks a record, stores it as the target and estimates a speed from the former
 * ones; Update then brings position, rotation and scale closer by the chosen modes. Follow aims at
 * the told position plus what WayWithin guesses for the record's age. The first record after
 * enabling sets the pose directly, and until it comes Update leaves the object alone.
 */
#include "engine/network/TransformView.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/network/NetView.h"
#include "engine/network/Network.h"

DESCRIBE_RECORD(PositionFollowing) {
  FIELD(isOn);
  FIELD(teleportDistance);
  FIELD(interpolation);
  FIELD(speed);
  FIELD(lerpSpeed);
  FIELD(extrapolation);
  FIELD(extrapolationSpeed);
  FIELD(storedPositions);
}

DESCRIBE_RECORD(RotationFollowing) {
  FIELD(isOn);
  FIELD(interpolation);
  FIELD(speed);
  FIELD(lerpSpeed);
}

DESCRIBE_RECORD(ScaleFollowing) {
  FIELD(isOn);
  FIELD(interpolation);
  FIELD(speed);
  FIELD(lerpSpeed);
}

DESCRIBE(TransformView, Component) {
  FIELD(position);
  FIELD(rotation);
  FIELD(scale);
}

void TransformView::OnEnable() {
  _isFirst = true;
  _hasRecord = false;
  _former.clear();
}

void TransformView::SetSentSpeed(Vector3 speed, float turnSpeed) {
  _speed = speed;
  _turnSpeed = turnSpeed;
}

// Decides the layout of the record for writer and reader alike, so both copies need the same
// settings: otherwise the values read no longer match those written.
bool TransformView::SendsSpeed() const {
  return position.interpolation == MoveInterpolation::SentSpeed ||
         position.extrapolation == MoveExtrapolation::SentSpeed;
}

// --- The record ---

void TransformView::WriteState(StateWriter& state) {
  _hasRecord = false;  // what an earlier owner said is past when a later one takes over
  if (position.isOn) {
    _position = object.LocalPosition();
    state.Write(_position);
    if (SendsSpeed()) state.Write(_speed, _turnSpeed);
  }
  if (rotation.isOn) state.Write(object.LocalRotation());
  if (scale.isOn) state.Write(object.LocalScale());
}

// Under 100000 units long. A NaN fails the comparison as well and is so refused.
bool TransformView::IsSound(Vector3 vector) { return vector.SquaredLength() < 1e10f; }

// A unit quaternion gives 1, so 2 leaves room for rounding.
bool TransformView::IsSound(const Quaternion& q) { return q.x * q.x + q.y * q.y + q.z * q.z + q.w * q.w < 2; }

void TransformView::ReadState(StateReader& state) {
  const bool hasSpeed = position.isOn && SendsSpeed();
  // Everything is read into locals first: if the record ends early, Read throws and no member has
  // changed. A part that is switched off keeps its stored value.
  const Vector3 received = position.isOn ? state.Read<Vector3>() : _position;
  const Vector3 speed = hasSpeed ? state.Read<Vector3>() : _speed;
  const float turnSpeed = hasSpeed ? state.Read<float>() : _turnSpeed;
  const Quaternion turn = rotation.isOn ? state.Read<Quaternion>() : _rotation;
  const Vector3 size = scale.isOn ? state.Read<Vector3>() : _scale;
  if (!IsSound(received) || !IsSound(speed + Vector3::Up * turnSpeed) || !IsSound(turn) || !IsSound(size)) return;

  // Must come before the new speed and record time are stored, since the silence is judged by the
  // old ones.
  if (WasOwnerSilent(0)) _returnTime = Clock::RealTime();
  _speed = speed;
  _turnSpeed = turnSpeed;
  _rotation = turn;
  _scale = size;
  if (position.isOn) {
    // The first record stands as its own predecessor, so the way is 0 and no speed is estimated
    // from it. Later the old target moves here, still with its own time, which is why _recordTime
    // changes only further down.
    _former.push_back(_former.empty() ? Record{received, state.Time()} : Record{_position, _recordTime});
    while (std::ssize(_former) > std::max(position.storedPositions, 1)) _former.pop_front();
    _position = received;
    _isFresh = true;
  }
  _recordTime = state.Time();
  // With 1 unit covered in 0.1 s this gives 10 units a second. A record without movement keeps the
  // former speed.
  if (!_former.empty())
    if (const float way = Distance(_position, _former.front().position); way > 0)
      _estimatedSpeed = way / SecondsOnTheWay();
  _hasRecord = true;
  if (!std::exchange(_isFirst, false)) return;
  if (position.isOn) object.SetLocalPosition(_position);
  if (rotation.isOn) object.SetLocalRotation(_rotation);
  if (scale.isOn) object.SetLocalScale(_scale);
}

// --- Following it ---

void TransformView::Update() {
  const Ref<NetView> view = object.FindAbove<NetView>();
  if (!_hasRecord || !view || view->IsMine()) return;
  const float time = Clock::FrameTime();

  // WayWithin reads the first former record, so there has to be one.
  if (position.isOn && !_former.empty()) object.SetLocalPosition(Follow(object.LocalPosition()));
  if (rotation.isOn) {
    const Quaternion current = object.LocalRotation();
    // At 180 degrees a second, a frame of 0.02 s turns by up to 3.6 degrees; Lerp with 5 covers a
    // tenth of what is left.
    object.SetLocalRotation(rotation.interpolation == TurnInterpolation::Disabled ? _rotation
                            : rotation.interpolation == TurnInterpolation::Lerp
                                ? Lerp(current, _rotation, time * rotation.lerpSpeed)
                                : TurnToward(current, _rotation, time * rotation.speed));
  }
  if (scale.isOn) {
    const Vector3 current = object.LocalScale();
    object.SetLocalScale(scale.interpolation == TurnInterpolation::Disabled ? _scale
                         : scale.interpolation == TurnInterpolation::Lerp
                             ? Lerp(current, _scale, time * scale.lerpSpeed)
                             : MoveToward(current, _scale, time * scale.speed));
  }
}

float TransformView::SecondsOnTheWay() const {
  constexpr double shortest = 0.01, longest = 0.5;
  // The lower bound keeps the divisions by this away from zero when two records bear the same
  // time; a gap of 3 s counts as 0.5.
  return static_cast<float>(std::clamp(_recordTime - _former.front().time, shortest, longest));
}

float TransformView::Age() const { return static_cast<float>(Network::Time() - _recordTime); }

bool TransformView::WasOwnerSilent(double seconds) const {
  const bool hasMoved = _speed.Length() > 1;  // who stands says so only once a second
  return (IsOwnerSilent() && hasMoved) || Clock::RealTime() < _returnTime + seconds;
}

std::optional<Vector3> TransformView::ToldSpeed() const {
  const Ref<NetView> view = object.FindAbove<NetView>();
  if (!_hasRecord || !IsEnabled() || !view || view->IsMine()) return std::nullopt;
  // The sent direction keeps turning with age: at 90 degrees a second, a record 0.2 s old is
  // turned by 18 degrees.
  return IsOwnerSilent() ? Vector3::Zero : Quaternion::Euler(0, Age() * _turnSpeed, 0) * _speed;
}

Vector3 TransformView::Follow(Vector3 current) {
  // Beyond 0.5 s the guess stops growing, so the target stands still until the next record.
  const float time = Clock::FrameTime(), age = std::min(Age(), LongestGuess);
  const Vector3 target = _position + WayWithin(age);
  switch (position.interpolation) {
    case MoveInterpolation::Disabled:
      // Moves once for each record and stays there in the frames between.
      if (std::exchange(_isFresh, false)) current = target;
      break;
    case MoveInterpolation::FixedSpeed:
      current = MoveToward(current, target, time * position.speed);
      break;
    case MoveInterpolation::EstimatedSpeed:
      current = MoveToward(current, target, time * _estimatedSpeed);
      break;
    case MoveInterpolation::SentSpeed:
      // A speed of zero would give steps of zero and the copy would never arrive, so it is set
      // there directly.
      current = _speed == Vector3::Zero ? target : MoveToward(current, target, time * _speed.Length());
      break;
    case MoveInterpolation::Lerp:
      // Adds what the target itself moved in this frame: at 4 units a second, age 0.3 and a frame
      // of 0.02 give 1.2 - 1.12 = 0.08 units.
      current += WayWithin(age) - WayWithin(age - time);  // else it would always be behind
      current = Lerp(current, target, time * position.lerpSpeed);
      break;
  }
  // Measured from the told position, not from the guessed target, and applied after every mode.
  const bool isFarOff = position.teleportDistance > 0 && Distance(current, _position) > position.teleportDistance;
  return isFarOff ? _position : current;
}

Vector3 TransformView::WayWithin(float seconds) const {
  const Vector3 moved = _position - _former.front().position;
  switch (position.extrapolation) {
    case MoveExtrapolation::Disabled:
      return {};
    case MoveExtrapolation::SentSpeed:  // along a bend: it has turned half as far on average
      // At 4 units a second and 90 degrees a second, half a second gives 2 units, headed 22.5
      // degrees off the sent direction.
      return Quaternion::Euler(0, seconds * _turnSpeed / 2, 0) * _speed * seconds;
    case MoveExtrapolation::EstimatedSpeed:
      return moved / SecondsOnTheWay() * seconds;
    case MoveExtrapolation::FixedSpeed:
      return moved.Normalized() * position.extrapolationSpeed * seconds;
  }
  return {};
}
