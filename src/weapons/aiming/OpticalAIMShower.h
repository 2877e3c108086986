#pragma once

#include "weapons/equipping/WeaponInterfaceChanger.h"

class Camera;

/// On a gun: offers the aim button while it is in the local player's hands, and takes him into its sight and out again.
class OpticalAIMShower : public WeaponInterfaceChanger {
 public:
  bool sniperMode() const { return _sniperMode; }
  float ZoomedFOV() const;
  void ShowSniperAimer();
  void HideSniperAimer();
  /// The weapon is put away.
  void Reset();

  void Wake() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  Routine GetReady();
  void SetSniperMode(bool isOn);

  Ref<BaseWeapon> _baseWeapon;
  Ref<Camera> cam, camLod;  // none until it is ready
  float normalFOV = 60;
  bool _sniperMode = false;
};

/// A plain scope for something that a character holds: it only narrows the third-person view.
class OpticalAimer : public Component {
 public:
  float zoomedFOV = 15;

  bool sniperMode() const { return _sniperMode; }
  void ShowSniperAimer();
  void HideSniperAimer();

  void Start() override;
  void OnDisable() override { HideSniperAimer(); }
  void OnDestroy() override;

 private:
  void SetSniperMode(bool isOn);

  Ref<PlayerBehavior> pBehavior;
  Ref<Camera> cam, camLod;
  float normalFOV = 60;
  bool _sniperMode = false;
};
