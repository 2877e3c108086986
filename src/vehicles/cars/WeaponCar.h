#pragma once

#include "engine/core/Component.h"

class WeaponManager;

/// Fires the local player's weapon while he is a passenger, since his character rests then.
class WeaponCar : public Component {
 public:
  void SetWeaponManager(const Ref<WeaponManager>& manager);
  /// Of the passenger; without one nothing is written.
  bool isShooting() const;
  void SetIsShooting(bool value);

  void OnEnable() override;
  void OnDisable() override;

 private:
  void Shoot();

  Ref<WeaponManager> _weaponManager;
};
