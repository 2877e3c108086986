/*
 * Wake copies the tracked bar's fill once, then Update closes part of the gap each frame.
 */
#include "foundation/animations/FillAmountLerp.h"

#include "engine/core/Clock.h"
#include "engine/widgets/Sprite.h"

DESCRIBE(FillAmountLerp, Component) {
  FIELD(spriteForTracking);
  FIELD(spriteToFill);
  FIELD(timeToFill);
}

void FillAmountLerp::Wake() {
  if (!spriteToFill) spriteToFill = object.Find<BasicSprite>();
  if (!spriteForTracking) spriteForTracking = object.FindAbove<BasicSprite>();
  if (spriteToFill && spriteForTracking) spriteToFill->SetFillAmount(spriteForTracking->FillAmount());
}

void FillAmountLerp::Update() {
  if (!spriteToFill || !spriteForTracking) return;
  const float fill = spriteToFill->FillAmount();
  // A rate, not a duration: at 0.02 seconds a frame, a timeToFill of 5 closes a tenth of the
  // remaining gap.
  spriteToFill->SetFillAmount(Lerp(fill, spriteForTracking->FillAmount(), Clock::FrameTime() * timeToFill));
}
