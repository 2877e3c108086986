#pragma once

#include "controls/buttons/TouchButtonDelayed.h"
#include "engine/core/Routine.h"

class Sprite;

/// Pressed, it takes the chosen grenade into the hand; let go, it throws. It is there while one can be thrown. What
/// comes between puts the grenade back.
class ButtonGrenade : public TouchButtonDelayed {
 public:
  Ref<SceneObject> sprites;
  Ref<Sprite> pressSprite;

  void Enable(bool isShown);
  /// Shows or hides it, and says which.
  bool NeedShowButton();

  void Start() override;
  void OnEnable() override;
  void OnDisable() override;

 protected:
  void SetPressed(bool press) override;

 private:
  Routine WaitForGrenade(bool press);
  void PutBack();

  RoutineHandle _waiting;
  bool _isRaised = false;  // a grenade, as long as the button is held
};
