#include "foundation/animations/ZAVAnimatorOffset.h"

#include "engine/animation/Animator.h"
#include "engine/maths/Random.h"

DESCRIBE(ZAVAnimatorOffset, Component) {
  field("animatiorStartName", &ZAVAnimatorOffset::animatiorStartName);
  field("startPoint", &ZAVAnimatorOffset::startPoint);
  field("randomizeStartFrame", &ZAVAnimatorOffset::randomizeStartFrame);
}

void ZAVAnimatorOffset::Wake() {
  anim = object.Find<Animator>();
  if (randomizeStartFrame) startPoint = Random::Shared().Value();
  anim->Play(animatiorStartName, startPoint);
}
