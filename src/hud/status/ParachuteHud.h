#pragma once

#include "engine/core/Component.h"

namespace ZAV::UI::Animation {
class UIAnimator;
}

/// Pictures of what a parachute does. Each moves while its part is enabled.
class ParachuteHud : public Component {
 public:
  struct Flight {
    bool calm = false, forward = false, back = false, left = false, right = false;
    bool towardsWater = false;
  };

  static thread_local Ref<ParachuteHud> instance;

  Ref<ZAV::UI::Animation::UIAnimator> clamAnimation, forwardAnimation, backAnimation, leftAnimation, rightAnimation;
  Ref<SceneObject> waterWarning;

  void Show(const Flight& flight) const;

  void Wake() override { instance = this; }
};
