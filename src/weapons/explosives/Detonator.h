#pragma once

#include "weapons/equipping/WeaponInterfaceChanger.h"

/// Sets off all remote charges of the local player.
class butDetonator : public Component {
 public:
  void OnClick();
};

/// On the weapon that lays them.
class DetonatorButtonShower : public WeaponInterfaceChanger {
 public:
  void Start() override;
  void OnDestroy() override;
};
