#pragma once

#include "missions/story/MissionTargetBase.h"

/// A target that may have to be reached in time. It counts game time, and so waits while the game is paused.
class MissionTargetTimer : public MissionTargetBase {
 public:
  bool useTimer = false;
  float timeForComplete = 100000;  // seconds

  bool timerIsStarted = false;
  float remainingTime = 10;

  void StartTimer(bool reset);
  void PauseTimer() { timerIsStarted = false; }
  void ResetTimer();

  virtual void OnTimeStart() {}
  virtual void OnTimeOut() {}
  /// Once a second.
  virtual void OnUpdateTimer() {}

  void Update() override;
};
