#pragma once

#include <functional>

/// A countdown in game time that its owner advances once per frame.
class GameTimer {
 public:
  /// Ignored while counting.
  void StartTimer(float time, std::function<void()> callback);
  /// Goes on after a pause.
  void StartTimer() { _startTimer = true; }
  void PauseTimer() { _startTimer = false; }
  /// Without the callback.
  void StopTimer();
  /// As if the time were over.
  void EndTimer();
  void EndTime() { EndTimer(); }
  void OnUpdate();

  bool TimerIsStarted() const { return _startTimer; }
  float GetTime() const { return _time; }

 private:
  float _time = 0;
  std::function<void()> _callback;
  bool _startTimer = false;
};
