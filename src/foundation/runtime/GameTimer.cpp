#include "foundation/runtime/GameTimer.h"

#include "engine/core/Clock.h"

void GameTimer::StartTimer(float time, std::function<void()> callback) {
  if (_startTimer) return;
  _time = time;
  _callback = std::move(callback);
  _startTimer = true;
}

void GameTimer::StopTimer() {
  _startTimer = false;
  _time = 0;
  _callback = nullptr;
}

void GameTimer::EndTimer() {
  _startTimer = false;
  _time = 0;
  if (const auto callback = _callback) callback();
  _callback = nullptr;  // also one that the callback has set by starting the timer again
}

void GameTimer::OnUpdate() {
  if (!_startTimer) return;
  _time -= Clock::FrameTime();
  if (_time <= 0) EndTimer();
}
