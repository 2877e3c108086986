/*
 * Blends the hands towards two points on the weapon, raising one shared weight frame by frame
 * while both switches are on.
 */
#include "combatants/animation/IKControl.h"

#include "engine/core/Clock.h"

DESCRIBE(IKControl, Component) { FIELD(timeReaction); }

void IKControl::PlaceHands(Animator& animator) {
  if (!ikActive || !ikActiveAdditional) {
    // Starting from zero makes the hands glide back rather than jump when they are wanted again.
    _weightValue = 0;
    return;
  }
  // With timeReaction 0.5 and frames of 0.1 seconds, the weight grows by 0.2 and is full after
  // five frames.
  _weightValue = Clamp01(_weightValue + Clock::FrameTime() / timeReaction);
  const auto place = [&](Animator::Hand hand, const Ref<SceneObject>& point) {
    if (point) animator.hands[hand] = {_weightValue, _weightValue, point->Position(), point->Rotation()};
  };
  place(Animator::Right, rightHandObj);
  place(Animator::Left, leftHandObj);
}
