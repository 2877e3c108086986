#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "engine/network/StateStream.h"

class PlayerBehavior;

/// What all players hear of an object, also those too far away for its details: on the large maps roughly where it is,
/// and of a character the spawn points that he has reserved. Its view has to be in group 0.
class CommonTransformNet : public Component, public Streamed {
 public:
  Ref<SceneObject> target;
  Vector3 newRotation;      // Euler angles of a vehicle that is far away
  int _distance = 250;      // within which its details are wanted in a battle royale,
  int _distancePVP = 9999;  // and elsewhere

  /// The game types in which positions travel this way.
  static bool IsCoarse();
  /// As the owner said last; until then the target's.
  Vector3 position() const;
  int Distance() const;
  /// Whether a record has come.
  bool StartNetSerializeView() const { return _startNetSerializeView; }

  void Wake() override;
  /// Some times a second while anything changes, and now and then for those who have joined.
  bool HasNews() override;
  void WriteState(StateWriter& state) override;
  void ReadState(StateReader& state) override;

 private:
  std::string Reservations() const;

  Ref<PlayerBehavior> _player;
  Vector3 _position;  // told last
  std::string _reservations;
  double _sentTime = 0;
  bool _startNetSerializeView = false;
};
