#pragma once

#include "engine/core/Component.h"

// Buttons of the window of the world around the player.

/// Lets it snow.
class SnowDev : public Component {
 public:
  Ref<SceneObject> onButton, offButton;

  void EnableSnow() { Snow(true); }
  void DisableSnow() { Snow(false); }

 private:
  void Snow(bool isOn);
};

/// The zone of a battle royale hurts the player here no more.
class ButtonStopDamageKillSphere : public Component {
 public:
  void OnClick();
};

/// The zone stays as it is.
class ButtonStopKillSphere : public Component {
 public:
  void OnClick();
};
