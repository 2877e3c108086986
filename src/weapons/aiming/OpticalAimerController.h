#pragma once

#include <map>
#include <string>

#include "engine/core/Component.h"
#include "foundation/animations/UIAnimator.h"

/// What is seen through one sight.
class OpticalAimerObject : public Component {
 public:
  using Sequence = std::vector<ZAV::UI::Animation::AnimatorSequenceUnit>;

  Ref<SceneObject> particlePoint;  // of the muzzle's flash
  Ref<ZAV::UI::Animation::UIAnimator> _animationShooting;

  void StartShoot();
  void StopShoot();
  const Sequence& GetAnimations() const { return _animationShooting->sequence; }
  void SetAnimations(Sequence sequence);

  void OnEnable() override;
  void OnDisable() override { StopShoot(); }
};

/// Lays the sights over the view, by the ids of their products, and sways them as the player stands or walks. It also
/// switches the closer view of weapons without one.
class OpticalAimerController : public Component {
 public:
  /// None outside of a match.
  static thread_local Ref<OpticalAimerController> instance;

  Ref<ZAV::UI::Animation::UIAnimator> _stayAnimator, _runAnuimator;
  float normalFov = 60;

  /// From "OpticalAimPrefabs/FPS_…", if there is one. Twins and upgrades share that of their plain id.
  void LoadAim(const std::string& weaponName);
  void ShowAim(const std::string& weaponName);
  void HideAim(const std::string& weaponName);
  bool IsActive() const { return bool(_currentOpticalAim); }
  /// The sight kicks as the weapon's own overlay does, where it has one.
  void CopyAnimation(const std::string& nameWeapon, const std::string& nameAim);
  void StartShoot(const std::string& weaponName);
  void StopShoot(const std::string& weaponName);
  Ref<SceneObject> GetPointForParticleShoot(const std::string& weaponName) const;

  void AdditionalAiming(bool aim);

  void Wake() override { instance = this; }
  void Update() override;

 private:
  Ref<OpticalAimerObject> Loaded(const std::string& name) const;
  void SetCurrent(const Ref<OpticalAimerObject>& overlay);
  void SwitchAnimator(bool isStaying, bool isMoving);

  std::map<std::string, Ref<OpticalAimerObject>> _dictionaryAim;
  Ref<OpticalAimerObject> _currentOpticalAim;
};
