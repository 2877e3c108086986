#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Curve.h"

class ParaboloidJoystickUI;
class PlayerBehavior;

/// Carries the player who steps into its box to another place, in a straight line.
class ZipLine : public Component {
 public:
  Ref<SceneObject> endPoint;
  float durationInSeconds = 2;
  Curve curve;
  Ref<SceneObject> trolley;  // if any: it goes with him, and comes back

  void StartMoving();
  /// Gives him his character back.
  void RemoveFromZipLine();

  void Start() override;
  void LateUpdate() override;
  void OnTriggerEnter(Collider& other) override;

 private:
  void Hold(bool isHeld);

  Ref<PlayerBehavior> _rider;
  Ref<ParaboloidJoystickUI> _stick;  // outlives his character
  bool _isHolding = false;
  bool _isUnderWay = false;
};
