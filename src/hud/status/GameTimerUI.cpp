/*
 * SetTimeSeconds writes the time and picks its colour; crossing timerForRedness starts or stops
 * one routine, which sets the animator going and then plays the clip once a second.
 */
#include "hud/status/GameTimerUI.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/sound/AudioSource.h"
#include "engine/widgets/Label.h"
#include "foundation/ZAVUtils.h"

DESCRIBE(GameTimerUI, Component) {
  FIELD(_timeLablel).Required();
  FIELD(defaultColor);
  FIELD(endTimerColor);
  FIELD(animator);
  FIELD(audioSource);
  FIELD(timerForRedness);
  FIELD(offsetStartAnimation);
  FIELD(offsetStartAudioSource);
}

void GameTimerUI::SetTimeSeconds(float seconds) {
  _timeLablel->text = ZAVUtils::SecondsToStringTimeSpan(seconds);
  const bool isEnding = std::floor(seconds) <= timerForRedness;
  _timeLablel->color = isEnding ? endTimerColor : defaultColor;
  if (std::exchange(_rednessEffect, isEnding) != isEnding) {
    StopTicking();
    if (isEnding && object.IsActive()) _animationRoutine = StartRoutine(Tick(seconds));
  }
  // _rednessEffect stays set, so later calls below a second do not start the routine again.
  if (seconds < 1) StopTicking();
}

Routine GameTimerUI::Tick(float seconds) {
  // At 9.7 it waits 0.7 - 0.55 = 0.15 seconds; with a fraction below 0.55 it starts at once.
  co_await Seconds(std::max(0.0f, seconds - std::floor(seconds) - offsetStartAnimation));
  if (!animator) co_return;
  animator->SetEnabled(true);
  if (!audioSource) co_return;
  co_await Seconds(offsetStartAudioSource);
  while (true) {
    audioSource->PlayOnce(audioSource->clip);
    co_await Seconds(1);
  }
}

void GameTimerUI::StopTicking() {
  _animationRoutine.Stop();
  if (animator) animator->SetEnabled(false);
}
