#pragma once

#include <vector>

#include "weapons/explosives/ExplodingCharge.h"

class PointerPanel;

/// A grenade or a shell. Thrown along a path or pushed, it explodes when its time is up or, by its flags, at a contact.
class OnChargeExplosion : public ExplodingCharge {
 public:
  float distanceForEnableGravity = 0;
  float strengthOfThrow = 10;  // its speed along a path
  bool immediatelyExplosionOnCollision = false;
  bool immediatelyExplosionFlatSurface = false;  // once it has touched something
  LayerMask layerForEnableIcon = Layers::None;   // lying on these it warns who is near
  float distToEnableRebound = 5;                 // from the end of its path
  float _reboundSpeed = 0.1f;                    // times that of the throw; below 0 it goes on instead

  /// Each of the two starts its time.
  void AddForce(Vector3 velocity);
  void ThrowGrenade(const std::vector<Vector3>& path, bool withRebound);
  virtual void BlowUp();

  void Start() override;
  void Update() override;
  void PhysicsStep() override;
  void OnCollisionEnter(const Collision& collision) override;
  void OnTriggerEnter(Collider& other) override;

 protected:
  Routine UpdateCharge() override;
  virtual Routine Explosion();
  void StartTimer();
  /// Answers what it takes of the way: all of it where something stands between, which it then touches.
  float StepToward(Vector3 point, float way);
  /// It neither follows its path nor falls any more.
  void EndFlight();
  /// If its flags say so. Answers whether.
  bool ExplodeOnContact(const Ref<Mortal>& touched);
  bool IsSwollen() const;

 private:
  Routine MoveGrenade(std::vector<Vector3> path, bool withRebound);
  void LeavePath();
  void EnableGrenadePhysics(bool withRebound);
  void Spin() const;
  bool LiesFlat() const;
  void WarnIfNear();

  Vector3 startPos, endPos;
  Vector3 currentDirection;  // on its path
  bool _touches = false;     // something in its way, of which the next step of the physics tells
  bool _needRebound = false;
  bool tryExplodeOnFlatSurface = false;
  RoutineHandle _moveGrenade;
  Ref<PointerPanel> _grenadeIcon;
};
