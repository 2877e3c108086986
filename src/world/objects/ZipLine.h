#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Curve.h"

class PlayerBehavior;

/// Carries the player who steps into its box to another place, in a straight line.
class ZipLine : public Component {
 public:
  Ref<SceneObject> endPoint;
  float durationInSeconds = 2;
  Curve curve;

  void StartMoving();
  /// Gives him his character back.
  void RemoveFromZipLine();

  void Start() override;
  void Update() override;
  void OnTriggerEnter(Collider& other) override;

 private:
  void Hold(bool isHeld);

  Ref<PlayerBehavior> _rider;
  bool _isHolding = false;
  bool _isUnderWay = false;
};
