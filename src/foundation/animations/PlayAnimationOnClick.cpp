#include "foundation/animations/PlayAnimationOnClick.h"

#include "engine/animation/Animator.h"

DESCRIBE(PlayAnimationOnClick, Component) {
  field("animator", &PlayAnimationOnClick::animator);
  field("triggerName", &PlayAnimationOnClick::triggerName);
  operation("OnClick", &PlayAnimationOnClick::OnClick);
}

void PlayAnimationOnClick::OnClick() {
  if (animator) animator->SetTrigger(triggerName);
}
