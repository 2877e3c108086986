/*
 * Subscribes to the shared events when started and adds up frame times. A pause keeps the
 * subscription and only stops the adding; the next start counts from 0 again.
 */
#include "foundation/runtime/StopWatch.h"

#include "engine/core/Clock.h"
#include "foundation/runtime/LifecycleMessageSender.h"

void StopWatch::StartTimer() {
  if (_startTimer) return;
  OnDestroy();  // never subscribed twice
  LifecycleMessageSender::onUpdate.Add(this, &StopWatch::OnUpdate);
  LifecycleMessageSender::onDestroy.Add(this, &StopWatch::OnDestroy);
  _startTimer = true;
  _time = _deltaTime = 0;
}

void StopWatch::PauseTimer() {
  _startTimer = false;
  _deltaTime = _time;
}

void StopWatch::StopTimer() {
  // Pausing first saves the count: stopped at 8 seconds, GetTimer gives 0 but DeltaTime still 8.
  PauseTimer();
  _time = 0;
}

void StopWatch::OnUpdate() {
  if (_startTimer) _time += Clock::FrameTime();
}

void StopWatch::OnDestroy() {
  LifecycleMessageSender::onUpdate.Remove(this, &StopWatch::OnUpdate);
  LifecycleMessageSender::onDestroy.Remove(this, &StopWatch::OnDestroy);
}
