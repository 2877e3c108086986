#pragma once

#include "engine/core/Component.h"

class AnimationSet;

/// How a weapon moves, and how the one who holds it does.
// STAND-IN: only the holder's movements; the weapon has none
class WeaponAnimatorWrapper : public Component {
 public:
  Ref<AnimationSet> overrideController;
  Ref<AnimationSet> onlineOverrideController;  // of his copies
};
