/*
 * Counts remainingTime down by frame time and tells the derived step of it through virtual calls.
 */
#include "missions/story/MissionTargetTimer.h"

#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"

DESCRIBE(MissionTargetTimer, MissionTargetBase) {
  FIELD(useTimer);
  FIELD(timeForComplete);
}

void MissionTargetTimer::StartTimer(bool reset) {
  if (reset) remainingTime = timeForComplete;
  timerIsStarted = true;
  OnTimeStart();
}

void MissionTargetTimer::ResetTimer() {
  timerIsStarted = false;
  remainingTime = timeForComplete;
}

void MissionTargetTimer::Update() {
  if (!useTimer || !timerIsStarted) return;
  const int secondBefore = static_cast<int>(remainingTime);
  remainingTime -= Clock::FrameTime();
  if (remainingTime <= 0) {
    remainingTime = 0;
    // Cleared before OnTimeOut, so that a handler may start the clock again.
    timerIsStarted = false;
    OnTimeOut();
  } else if (static_cast<int>(remainingTime) != secondBefore) {
    // Called from 9.01 to 8.99, as the whole part changes, but not from 8.99 to 8.97.
    OnUpdateTimer();
  }
}
