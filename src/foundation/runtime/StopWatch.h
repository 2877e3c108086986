#pragma once

#include "engine/core/Object.h"

/// Counts game time up, by itself as long as a LifecycleMessageSender is there.
class StopWatch : public Object {
 public:
  /// From 0; ignored while counting.
  void StartTimer();
  void PauseTimer();
  void StopTimer();
  float GetTimer() const { return _time; }
  /// The count, or what it was at the last pause or stop.
  float DeltaTime() const { return _startTimer ? _time : _deltaTime; }

 private:
  void OnUpdate();
  void OnDestroy();

  bool _startTimer = false;
  float _time = 0;
  float _deltaTime = 0;
};
