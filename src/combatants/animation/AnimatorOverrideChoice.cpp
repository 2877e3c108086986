/*
 * On waking, picks one animation set from a weighted list and gives it to the animator on the same
 * object. Without an animator or with an empty list nothing changes.
 */
#include "combatants/animation/AnimatorOverrideChoice.h"

#include "engine/animation/Animator.h"
#include "engine/maths/Random.h"

using Choice = AnimatorOverrideChoice::AnimationOverrideProbality;

DESCRIBE_RECORD(Choice) {
  FIELD(controller);
  FIELD(probality);
}
DESCRIBE(AnimatorOverrideChoice, Component) { FIELD(AOPlist); }

void AnimatorOverrideChoice::Wake() {
  const Ref<Animator> animator = object.Find<Animator>();
  // The check for an empty list also protects Choose, whose last line needs at least one entry.
  if (!animator || AOPlist.empty()) return;
  animator->animations = Choose().controller;
  animator->SetLayerWeight(1, 0);  // whole bodies only
}

const Choice& AnimatorOverrideChoice::Choose() const {
  float sum = 0;
  for (const Choice& choice : AOPlist) sum += choice.probality;
  // Weights need not add up to 1. With weights 1 and 3 and a random value of 0.5, left is 2: the
  // first entry takes 1 off, and the remaining 1 falls within the second.
  float left = sum * Random::Shared().Value();
  for (const Choice& choice : AOPlist) {
    if (left <= choice.probality) return choice;
    left -= choice.probality;
  }
  return AOPlist.back();  // what rounding left over
}
