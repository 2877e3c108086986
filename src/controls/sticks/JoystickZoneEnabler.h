#pragma once

#include "engine/core/Component.h"

/// Switches on that touch zone of the stick which suits the player's hand.
class JoystickZoneEnabler : public Component {
 public:
  Ref<SceneObject> joyZoneLeft;   // for most
  Ref<SceneObject> joyZoneRight;  // with left-hand control

  void OnEnable() override;
};
