#pragma once

#include "engine/core/Component.h"

class Button;
class Sprite;
class ThirdPersonController;

/// The character runs while it is held and has stamina left. The thumb that walks him may slide onto it from the stick.
class ButtonRun : public Component {
 public:
  Ref<Sprite> staminaSprite;

  void Start() override;
  void Update() override;
  void OnDisable() override;
  void OnPress(bool isPressed);
  void OnDragOver(const Ref<SceneObject>& pressed) { Slide(pressed, true); }
  void OnDragOut(const Ref<SceneObject>& pressed) { Slide(pressed, false); }
  void OnDrop(const Ref<SceneObject>& pressed) { Slide(pressed, false); }

 private:
  void Slide(const Ref<SceneObject>& pressed, bool isHere);
  Ref<ThirdPersonController> Motor();

  Ref<ThirdPersonController> tController;
  Ref<Button> button;
  bool _isHeld = false;
  bool wasJumping = false;
};
