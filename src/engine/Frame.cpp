#include "engine/Frame.h"

#include "engine/core/Activation.h"
#include "engine/core/Callbacks.h"
#include "engine/core/Clock.h"
#include "engine/core/DelayedCalls.h"
#include "engine/core/Destroy.h"
#include "engine/core/Mailbox.h"
#include "engine/core/Resources.h"
#include "engine/core/Routine.h"
#include "engine/core/Scenes.h"
#include "engine/input/Input.h"
#include "engine/store/Preferences.h"

namespace {
thread_local bool isPaused = false;
}

void Frame::Step(float realSeconds) {
  if (isPaused) return;
  Scenes::Step();
  Clock::Advance(realSeconds);
  Input::Sample(realSeconds);
  Resources::Step();

  while (Clock::BeginPhysicsStep()) {
    Activation::RunStarts();
    Callbacks::PhysicsStep();
  }
  Clock::EndPhysicsSteps();

  Activation::RunStarts();
  Callbacks::Update();
  Mailbox::Drain();

  DelayedCalls::Step();
  Routines::StepFrame();

  Activation::RunStarts();
  Callbacks::LateUpdate();
  Destruction::Step();

  Routines::StepEndOfFrame();
  Destruction::Step();
}

void Frame::Pause() {
  if (std::exchange(isPaused, true)) return;
  Callbacks::Pause(true);
  Input::Clear();  // nobody tells what is let go of meanwhile
  Preferences::Flush();
}

void Frame::Resume() {
  if (std::exchange(isPaused, false)) Callbacks::Pause(false);
}

void Frame::Quit() {
  Scenes::Quit();
  Preferences::Flush();
}
