/*
 * Passes a click on as the animator trigger named triggerName; without an animator nothing
 * happens.
 */
#include "foundation/animations/PlayAnimationOnClick.h"

#include "engine/animation/Animator.h"

DESCRIBE(PlayAnimationOnClick, Component) {
  FIELD(animator);
  FIELD(triggerName);
  OPERATION(OnClick);
}

void PlayAnimationOnClick::OnClick() {
  if (animator) animator->SetTrigger(triggerName);
}
