#pragma once

#include "engine/core/Component.h"

/// The sight of a sniper rifle.
// STAND-IN: only the flag; no sight is shown, and its base WeaponInterfaceChanger is lacking
class OpticalAIMShower : public Component {
 public:
  bool sniperMode = false;  // he looks through it

  void ShowSniperAimer() { sniperMode = true; }
  void HideSniperAimer() { sniperMode = false; }
};
