#pragma once

#include <deque>
#include <optional>

#include "engine/core/Component.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Quaternion.h"
#include "engine/network/StateStream.h"

/// How the other copies come from where they are to where the owner was last seen.
NAMED_ENUM(MoveInterpolation, Disabled = 0, FixedSpeed = 1, EstimatedSpeed = 2, SentSpeed = 3, Lerp = 4);
/// How they guess where he is by now.
NAMED_ENUM(MoveExtrapolation, Disabled = 0, SentSpeed = 1, EstimatedSpeed = 2, FixedSpeed = 3);
NAMED_ENUM(TurnInterpolation, Disabled = 0, FixedSpeed = 1, Lerp = 2);

struct PositionFollowing {
  bool isOn = true;
  float teleportDistance = 3;  // further than that from the owner, a copy jumps; 0: never
  MoveInterpolation interpolation = MoveInterpolation::EstimatedSpeed;
  float speed = 1;      // units a second
  float lerpSpeed = 1;  // shares of the way a second
  MoveExtrapolation extrapolation = MoveExtrapolation::Disabled;
  float extrapolationSpeed = 1;
  int storedPositions = 1;  // over which the speed is estimated
};

struct RotationFollowing {
  bool isOn = true;
  TurnInterpolation interpolation = TurnInterpolation::FixedSpeed;
  float speed = 180;  // degrees a second
  float lerpSpeed = 5;
};

struct ScaleFollowing {
  bool isOn = false;
  TurnInterpolation interpolation = TurnInterpolation::Disabled;
  float speed = 1;
  float lerpSpeed = 1;
};

/// Streams the local pose of its object; the copies of the other players follow smoothly.
/// A class with more to say derives from it and calls these functions first.
class TransformView : public Component, public Streamed {
 public:
  PositionFollowing position;
  RotationFollowing rotation;
  ScaleFollowing scale;

  void OnEnable() override;
  void Update() override;
  bool HasNews() override { return true; }
  void WriteState(StateWriter& state) override;
  void ReadState(StateReader& state) override;

  /// On the owner's copy, for the settings that work with a sent speed: units and degrees a second.
  void SetSentSpeed(Vector3 speed, float turnSpeed);
  /// Where the owner was by the last record, in the space of the parent. A copy is on its way there.
  Vector3 ToldPosition() const { return _position; }
  /// How fast he goes now, by that record. None on his own copy or one that does not follow him, and zero once he has
  /// fallen silent.
  std::optional<Vector3> ToldSpeed() const;
  /// Nothing has come from him for longer than he is guessed to go on: he may be anywhere by now.
  bool IsOwnerSilent() const { return _hasRecord && Age() > LongestGuess; }
  /// Now, or within the last seconds, after he had been on the move.
  bool WasOwnerSilent(double seconds) const;
  /// A record with other numbers is dropped: they are none, or far outside of every world.
  static bool IsSound(Vector3 vector);
  static bool IsSound(const Quaternion& rotation);

 private:
  static constexpr float LongestGuess = 0.5f;  // seconds; an owner who has fallen silent is not followed to the horizon

  struct Record {
    Vector3 position;
    double time = 0;  // when it was sent
  };
  bool SendsSpeed() const;
  Vector3 Follow(Vector3 current);
  float Age() const;  // of the last record
  /// Since the first of the former records. A slow game sends few, and after a long rest the way began only lately.
  float SecondsOnTheWay() const;
  /// How far it has come since it was at the told position, so many seconds later.
  Vector3 WayWithin(float seconds) const;

  bool _isFirst = true;     // the next record sets the pose at once
  bool _hasRecord = false;  // one came since enabling
  bool _isFresh = false;    // no frame has used the last record yet
  Vector3 _position;
  std::deque<Record> _former;      // before the told one
  double _recordTime = 0;          // when it was sent
  double _returnTime = -Infinity;  // of an owner who had been silent; real time
  float _estimatedSpeed = 0;       // of the last movement, so that a copy still arrives when the owner has stopped
  Vector3 _speed;
  float _turnSpeed = 0;
  Quaternion _rotation;
  Vector3 _scale = Vector3::One;
};
