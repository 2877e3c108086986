#pragma once

#include "engine/core/Component.h"

/// For those who try the game out: from the ground it throws them high into the air, and on a parachute they stay
/// there.
class ParacuteButton : public Component {
 public:
  void OnClick();
};
