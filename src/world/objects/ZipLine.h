#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Curve.h"

class ParaboloidJoystickUI;
class PlayerBehavior;

/// Carries the player who steps into its box to another place, in a straight line. Who plays with keys is offered it a
/// little before that.
class ZipLine : public Component {
 public:
  static thread_local Ref<ZipLine> inReach;

  Ref<SceneObject> endPoint;
  float durationInSeconds = 2;
  Curve curve;
  Ref<SceneObject> trolley;  // if any: it goes with him, and comes back

  /// The local player takes hold of it.
  void Take();
  void StartMoving();
  /// Gives him his character back.
  void RemoveFromZipLine();

  void Start() override;
  void Update() override;
  void LateUpdate() override;
  void OnTriggerEnter(Collider& other) override;

 private:
  void Hold(bool isHeld);

  Ref<PlayerBehavior> _rider;
  Ref<ParaboloidJoystickUI> _stick;  // outlives his character
  bool _isHolding = false;
  bool _isUnderWay = false;
};

/// Takes the zip line that is in reach.
class ZipLineButton : public Component {
 public:
  void OnClick();
};
