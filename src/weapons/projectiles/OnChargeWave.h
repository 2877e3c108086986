#pragma once

#include <vector>

#include "weapons/explosives/StickyCharges.h"

class AudioClip;
class AudioSource;
class WaveTriggerController;

/// A wall of sound that grows on its way and hurts everybody once whom it passes. It lasts as long as it is heard.
class OnChargeWave : public OnChargeExplosionAdhesive {
 public:
  float colliderGrowFactor = 5, particleGrowFactor = 0.5f;  // of their scales, in a second
  std::vector<Ref<AudioClip>> dubstepSamples;
  int numberOfSong = -1;  // any
  Ref<SceneObject> particleToScale, meshForWeakDevice;
  Ref<Collider> damageTrigerOnCharge;    // else its own
  Ref<AudioSource> audioSourceOnCharge;  // the same
  Ref<WaveTriggerController> waveDestroyTrigger;

  /// In all games.
  void IncreaseWave(float maxDistance);
  void SyncScale(float maxDistance);
  /// It has met a wall.
  void Hide();
  void BlowUp() override {}

  void Wake() override;
  void Start() override;
  void OnDisable() override;
  void OnDestroy() override {}
  void OnTriggerEnter(Collider& other) override;

 private:
  Routine IncreasingWave(float maxDistance);
  void StopTouching() const;

  bool weakDevice = false;
  bool _isHidden = false;
  RoutineHandle _growth;
};

/// The small front of a wave, which stops it at walls and vehicles.
class WaveTriggerController : public SynchronizedGameObject {
 public:
  Ref<OnChargeWave> onChargeWave;
  Ref<Collider> hideChargeTrigger;  // else its own

  void Hide();

  void Wake() override;
  void OnTriggerEnter(Collider& other) override;
};
