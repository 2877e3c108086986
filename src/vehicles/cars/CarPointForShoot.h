#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Quaternion.h"

/// From where a passenger's shots start. It turns with the view.
class CarPointForShoot : public Component {
 public:
  float _radius = 0;  // ahead of where it was placed

  SceneObject& ShootTransform() const { return object; }

  void Wake() override { MoveAhead(); }
  void OnEnable() override;
  void Update() override;

 private:
  void MoveAhead();
  Quaternion TurnedWithView() const;

  float _oldRadius = 0;
};
