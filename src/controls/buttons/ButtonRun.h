#pragma once

#include "engine/core/Component.h"

class Button;
class Sprite;
class ThirdPersonController;

/// The character runs while it is held and has stamina left.
class ButtonRun : public Component {
 public:
  Ref<Sprite> staminaSprite;

  void Start() override;
  void Update() override;
  void OnDisable() override;
  void OnPress(bool isPressed);

 private:
  Ref<ThirdPersonController> Motor();

  Ref<ThirdPersonController> tController;
  Ref<Button> button;
  bool wasJumping = false;
};
