#include "weapons/effects/WeaponAnimatorWrapper.h"

#include "engine/animation/Animator.h"
#include "engine/core/content/Describe.h"

DESCRIBE(WeaponAnimatorWrapper, Component) {
  FIELD(overrideController);
  FIELD(onlineOverrideController);
}
