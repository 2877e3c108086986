#include "weapons/effects/WeaponAnimatorWrapper.h"

#include "engine/animation/Animator.h"
#include "engine/core/content/Describe.h"

DESCRIBE(WeaponAnimatorWrapper, Component) {
  field("overrideController", &WeaponAnimatorWrapper::overrideController);
  field("onlineOverrideController", &WeaponAnimatorWrapper::onlineOverrideController);
}
