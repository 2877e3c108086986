#pragma once

#include "engine/core/Component.h"

class BoxCollider;

/// A button that the player may move, scale and switch off.
// STAND-IN: no stored place or size is applied
class ButtonPositionLoader : public Component {
 public:
  Ref<SceneObject> _objectToDisable;
  Ref<BoxCollider> _collider;

  void TurnOnButton(bool isOn);
};
