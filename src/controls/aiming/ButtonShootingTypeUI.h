#pragma once

#include "engine/core/Component.h"

class BoxCollider;
enum class ShootingType : int;

/// Shows how the weapon in hand fires, where that can be chosen.
class ButtonShootingTypeUI : public Component {
 public:
  Ref<SceneObject> _autoTypeUI, _singleTypeUI;
  Ref<BoxCollider> _buttonCollider;

  void Wake() override;
  void Update() override;

 private:
  void UpdateUI();

  ShootingType currentShootingTypeUI{2};  // as of a weapon that leaves no choice
};
