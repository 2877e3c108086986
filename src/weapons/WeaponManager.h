/*
 * Keeps the held weapon beside an event for its change; assigning _equipWeapon does not raise that
 * event itself.
 */
#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"

class BaseWeapon;

/// The weapon in a character's hands.
class WeaponManager : public Component {
 public:
  Event<const Ref<BaseWeapon>&> onChangeWeapon;

  Ref<BaseWeapon> currentWeaponScript() const { return _equipWeapon; }

  Ref<BaseWeapon> _equipWeapon;
};
