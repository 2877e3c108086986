/*
 * Runs a frame of the game as a fixed sequence, and pauses, resumes and quits it. Step first
 * brings in scenes, time, input and messages, then does the physics steps, the updates, the
 * animation and the late updates, and lastly shows the result. While the game is paused, Step
 * returns at once.
 */
#include "engine/Frame.h"

#include "engine/animation/Animator.h"
#include "engine/core/Activation.h"
#include "engine/core/Callbacks.h"
#include "engine/core/Clock.h"
#include "engine/core/DelayedCalls.h"
#include "engine/core/Destroy.h"
#include "engine/core/Mailbox.h"
#include "engine/core/Routine.h"
#include "engine/core/Scenes.h"
#include "engine/core/Timer.h"
#include "engine/core/content/Resources.h"
#include "engine/device/Application.h"
#include "engine/http/Http.h"
#include "engine/input/Input.h"
#include "engine/network/Network.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Picture.h"
#include "engine/sound/SoundDevice.h"
#include "engine/sound/Voices.h"
#include "engine/store/Preferences.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/PanelLayout.h"
#include "engine/widgets/touch/TouchMessages.h"

namespace {
// One for each thread, since every Client has its game on a thread of its own.
thread_local bool isPaused = false;
}

void Frame::Step(float realSeconds) {
  if (isPaused) return;
  Scenes::Step();
  Clock::Advance(realSeconds);
  Input::Sample(realSeconds);
  Voices::Advance(realSeconds);
  Resources::Step();
  Network::Dispatch();
  Http::Step();
  TouchMessages::Step();

  // Runs as often as the clock grants, perhaps not at all in a frame. Starts that still wait are
  // run before the callbacks of each step.
  while (Clock::BeginPhysicsStep()) {
    Physics::ShowStepped();
    Activation::RunStarts();
    Callbacks::PhysicsStep();
    Physics::Step();
  }
  Clock::EndPhysicsSteps();
  Physics::ShowBetweenSteps();
  Physics::Settle();

  Activation::RunStarts();
  Callbacks::Update();
  Timer::Step();
  Mailbox::Drain();

  DelayedCalls::Step();
  Routines::StepFrame();
  Tweens::Step();
  Physics::Settle();

  Animator::StepAll();

  Activation::RunStarts();
  Callbacks::LateUpdate();
  Destruction::Step();
  Network::EndFrame();

  Voices::Present();
  PanelLayout::Step();
  Picture::Step();
  Routines::StepEndOfFrame();
  // Once more, for what the presentation and the end-of-frame routines gave up.
  Destruction::Step();
}

void Frame::Pause() {
  // A second Pause in a row does nothing, so the callbacks hear of it once.
  if (std::exchange(isPaused, true)) return;
  Callbacks::Pause(true);
  Input::Clear();  // nobody tells what is let go of meanwhile
  // After the callbacks, so that what they put into the store is written too.
  Preferences::Flush();
  SoundDevice::SetPaused(true);
}

void Frame::Resume() {
  if (!std::exchange(isPaused, false)) return;
  SoundDevice::SetPaused(false);
  Callbacks::Pause(false);
}

void Frame::Quit() {
  Application::Quit();  // also where the system closes it: its objects go for that reason alone
  Network::Quit();
  Http::Quit(&Scenes::Quit);
  // Last, as quitting the scenes may still change the store.
  Preferences::Flush();
}
