#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Vector.h"

class BaseWeapon;

/// The weapon in a character's hands.
// STAND-IN: no weapon is changed or fired
class WeaponManager : public Component {
 public:
  Event<const Ref<BaseWeapon>&> onChangeWeapon;

  Ref<BaseWeapon> currentWeaponScript() const { return _equipWeapon; }
  void SetVisibleWeapon(bool isShown);
  /// Every frame: whether the trigger is held, and at what the player aims.
  void Shoot([[maybe_unused]] bool isTriggered, [[maybe_unused]] Vector3 aim) {}

  Ref<BaseWeapon> _equipWeapon;
};
