#include "combatants/animation/SwitchAnimation.h"

#include "engine/animation/Animator.h"

DESCRIBE(SwitchAnimation, Component) {
  field("number", &SwitchAnimation::number);
  field("paramName", &SwitchAnimation::paramName);
}

void SwitchAnimation::Start() {
  if (const Ref<Animator> animator = object.Find<Animator>()) animator->SetInt(paramName, number);
}
