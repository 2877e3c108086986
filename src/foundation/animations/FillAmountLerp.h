#pragma once

#include "engine/core/Component.h"

class BasicSprite;

/// A bar that trails another one.
class FillAmountLerp : public Component {
 public:
  Ref<BasicSprite> spriteForTracking;  // else the first one on the object or above
  Ref<BasicSprite> spriteToFill;       // else the one on the object
  float timeToFill = 1;

  void Wake() override;
  void Update() override;
};
