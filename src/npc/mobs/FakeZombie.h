#pragma once

#include <vector>

#include "combatants/health/Mortal.h"

class Animator;
class AudioClip;
class AudioSource;

/// A zombie for the look of a place: he stands there until he is shot or run over.
class FakeZombie : public Mortal {
 public:
  Ref<Animator> fakeZombieAnimator;
  Ref<AudioSource> audioSource;
  Ref<SceneObject> colliders;
  std::vector<Ref<AudioClip>> getDamageClips, killClips;
  double diedAt = 0;  // by the game's clock

  /// Passers-by of the online city and drivers have the same body.
  bool IsZombie() const;

  void Init() override;
  void OnEnable() override;
  void OnTriggerEnter(Collider& other) override;

  using Mortal::GetDamage;
  void GetDamage(float damage, DamageType, int, Vector3, std::optional<Vector3>, int, const std::string&) override;
  void Kill(int, const std::string&, Vector3, bool, const std::string&, const CallInfo&) override;
};

/// Puts them on some of its markers, unless the device is of the weakest. Only those near the camera are switched on,
/// and the dead go when it has left them.
class FakeZombieManager : public Component {
 public:
  int zombieCount = 50;
  float enableZombieDistance = 50;
  Ref<SceneObject> zombiePoints;  // its children are the markers
  Ref<FakeZombie> zombiePrefab;

  std::vector<Ref<FakeZombie>> zombieList;

  void Start() override;
  /// Once.
  void InitZombies();
  bool initialized() const { return _initialized; }

 private:
  void InstantiateZombie(const SceneObject& marker);
  Routine ManageZombies();

  bool _initialized = false;
};
