#pragma once

#include "engine/core/Component.h"

class BasicSprite;

/// Fades a sprite in whenever it is enabled.
class ChangeAlphaOnEnable : public Component {
 public:
  Ref<BasicSprite> target;
  float time = 0;

  void OnEnable() override;
  void OnDisable() override;

 private:
  Routine FadeIn();
};
