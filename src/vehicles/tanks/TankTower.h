#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Quaternion.h"

class CarBehavior;

/// How the turret stands to the hull and to the view, from frame to frame. A reset begins it anew.
struct TowerAim {
  Quaternion newCannonRotation, newTowerRotation;  // where they are to turn, locally; another's stream tells them
  Quaternion lastTowerRot;                         // in the world, held while the hull turns below
  float tankAngelLerp = 0;                         // degrees that the hull turns in a frame, smoothed
  Vector3 lastTankForward, lastTowerRotForward;
};

/// The turret of a tank. On its driver's game it follows the view, at its own speed and whatever the hull does; on the
/// others' it follows the vehicle's stream.
class TankTower : public Component, public TowerAim {
 public:
  float maxVertivalDownAngel = 10, maxVertivalUpAngel = 30;  // degrees
  float towerRotationSpeed = 2;                              // degrees a second; the cannon is half as fast
  Ref<SceneObject> cannon;                                   // a child

  /// Positive to the left of `a`, seen along `normal`.
  static float SignedAngle(Vector3 a, Vector3 b, Vector3 normal);

  /// While the local player sits in it.
  void Subscribe();
  void UnSubscribe();
  /// It looks ahead again.
  void Reset();

  void Start() override;
  void Update() override;
  void OnDestroy() override { UnSubscribe(); }

 private:
  void OnUpdate();
  /// Whether the local player drives it, or somebody else.
  bool IsDrivenHere() const;
  bool IsDrivenElsewhere() const;
  void TurnTower();
  void HoldAgainstHull(float hullTurn);
  void PitchCannon();

  /// Beside the object that it stands for, and as it.
  static SceneObject& AddPivot(const char* name, SceneObject& original);

  Ref<CarBehavior> car;
  Ref<SceneObject> towerAimPivot, cannonAimPivot;  // look at what the view aims at
  Ref<SceneObject> towerRot;                       // turns as the turret is to
};
