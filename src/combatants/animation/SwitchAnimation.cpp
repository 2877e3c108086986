/*
 * Sets one integer parameter on the object's animator at the start, if it has one.
 */
#include "combatants/animation/SwitchAnimation.h"

#include "engine/animation/Animator.h"

DESCRIBE(SwitchAnimation, Component) {
  FIELD(number);
  FIELD(paramName);
}

void SwitchAnimation::Start() {
  if (const Ref<Animator> animator = object.Find<Animator>()) animator->SetInt(paramName, number);
}
