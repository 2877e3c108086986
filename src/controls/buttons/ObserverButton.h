#pragma once

#include "controls/buttons/TouchButtonDelayed.h"

/// While it is held, the player looks around and the character keeps its way. Only battle royale has it.
class ObserverButton : public TouchButtonDelayed {
 public:
  Ref<SceneObject> _inactiveBG, _activeBG;

  void Start() override;
  void OnEnable() override;
  void OnDisable() override;
  void ResetButton() { ShowActive(false); }

 protected:
  void SetPressed(bool isPressed) override;

 private:
  void HideInOtherModes();
  void ShowActive(bool isActive);
};
