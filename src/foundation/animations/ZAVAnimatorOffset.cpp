/*
 * Wake plays the named state from startPoint, which a random value replaces first when
 * randomizeStartFrame is set.
 */
#include "foundation/animations/ZAVAnimatorOffset.h"

#include "engine/animation/Animator.h"
#include "engine/maths/Random.h"

DESCRIBE(ZAVAnimatorOffset, Component) {
  FIELD(animatiorStartName);
  FIELD(startPoint);
  FIELD(randomizeStartFrame);
}

void ZAVAnimatorOffset::Wake() {
  anim = object.Find<Animator>();
  if (randomizeStartFrame) startPoint = Random::Shared().Value();
  anim->Play(animatiorStartName, startPoint);
}
