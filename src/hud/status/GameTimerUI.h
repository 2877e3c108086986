#pragma once

#include "engine/core/Component.h"
#include "engine/core/Routine.h"
#include "engine/maths/Color.h"
#include "foundation/animations/UIAnimator.h"

class AudioSource;
class Label;

/// The time that is left of a round. In its last seconds it turns red, beats and ticks.
class GameTimerUI : public Component {
 public:
  Ref<Label> _timeLablel;
  Color defaultColor, endTimerColor;
  Ref<ZAV::UI::Animation::UIAnimator> animator;  // plays while it is enabled
  Ref<AudioSource> audioSource;
  float timerForRedness = 10;
  float offsetStartAnimation = 0.55f;   // before a whole second
  float offsetStartAudioSource = 0.2f;  // after the animation

  void SetTimeSeconds(float seconds);
  void SetRedness(float threshold) { timerForRedness = threshold; }

 private:
  Routine Tick(float seconds);
  void StopTicking();

  bool _rednessEffect = false;
  RoutineHandle _animationRoutine;
};
