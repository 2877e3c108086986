#pragma once

#include <string>

#include "engine/core/Component.h"

class BaseWeapon;
class Image;
class PlayerBehavior;

/// Base of what brings controls of its own while its weapon is in the local player's hands: a scope, a detonator.
class WeaponInterfaceChanger : public Component {
 public:
  Ref<PlayerBehavior> playerBehavior;  // holds the weapon, as of the last IsMinePlayer

  /// Never in the lobby.
  bool IsMinePlayer();
};

/// A button that stands for a weapon.
class ButSelectWeapon : public Component {
 public:
  std::string nameWeapon;
  Ref<Image> texWeapon;  // nothing reads this yet

  void SetInfoButton(const BaseWeapon& curWeapon);
};
