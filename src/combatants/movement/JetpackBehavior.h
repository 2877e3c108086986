#pragma once

#include <vector>

#include "engine/core/Component.h"

class Particles;
class Renderer;
class ThirdPersonController;

/// The jetpack on a character's back. Its fuel lasts for one life at most, and without any it stays off. The jump
/// button fires it, and the motor flies.
class JetpackBehavior : public Component {
 public:
  Ref<SceneObject> reactiveFire;

  bool activated = false;
  bool isFlying = false;
  bool particles = false;
  float fuel = 0;  // up to 100

  /// Fills the local player's tank.
  static void ActivateNewBalloon();

  bool isMine() const;
  bool CanBeActivated() const { return fuel > 0; }
  /// On with fuel, else off.
  void Init();
  /// Says whether it is on now. Those of other players always are.
  bool Activate();
  void Deactivate(bool fromStart);
  void DeactivateForNet();
  void DeactivateFromDisconnect();
  /// Tells the jump button how much there is.
  void ValidateFuel() const;

  void ActivateParticles();
  void DeactivateParticles();
  void BroadcastParticle();
  void ActivateMeshJetpack(bool val);

  void Wake() override;
  void Update() override;

 private:
  Ref<Renderer> meshJetpack;
  std::vector<Ref<Particles>> _particleSystems;
};

/// The two jets run in real time.
class jetpackPartickleMagick : public Component {
 public:
  Ref<Particles> leftParticle, rightParticle;

  void Intit() { Advance(true); }

  void OnEnable() override { Intit(); }
  void OnDisable() override;
  void Update() override { Advance(false); }

 private:
  void Advance(bool restarts);
};
