#pragma once

#include "engine/core/Component.h"
#include "engine/text/Enums.h"

class HeliController;
class Tween;

NAMED_ENUM(RotorKind, MainRotor = 0, TailRotor = 1);

/// A rotor, below its helicopter. Its trigger is the disc that the blades sweep: what stands in it throws the
/// helicopter about. Switched off while it stands.
class HeliPropeller : public Component {
 public:
  RotorKind RotorType = RotorKind::MainRotor;
  Ref<SceneObject> HeliBlades, HitParticles;
  Ref<SceneObject> BladesBlur;  // while it turns

  void StartRotors();
  /// It runs down, which takes its time.
  void StopRotors();

  void Wake() override;
  void PhysicsStep() override;
  void OnTriggerEnter(Collider& other) override;
  void OnTriggerStay(Collider& other) override;
  void OnTriggerExit(Collider& other) override;
  void OnCollisionEnter(const Collision& collision) override;

 private:
  Tween& RunTo(float speed, float seconds);
  void ShowHit(bool isHit);

  Ref<HeliController> heliController;
  Ref<Tween> _run;
  float ManualSpeed = 0;  // from 0 to 1, beside what the engine gives
  float _hitForce = 0;
  bool _hit = false;
};
