#pragma once

#include "weapons/equipping/WeaponInterfaceChanger.h"

/// The sight of a sniper rifle.
// STAND-IN: only the flag; no sight is shown
class OpticalAIMShower : public WeaponInterfaceChanger {
 public:
  bool sniperMode = false;  // he looks through it

  void ShowSniperAimer() { sniperMode = true; }
  void HideSniperAimer() { sniperMode = false; }
  void Reset() { sniperMode = false; }
};
