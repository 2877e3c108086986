/*
 * Recognises a full loop from trigger places that a car of this game marks as it enters them. Each
 * entry restarts that place's countdown and asks the detector whether all places are marked at
 * once.
 */
#include "missions/events/LoopDetector.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "missions/achievements/AchievementsManager.h"
#include "missions/events/GameplayEventsManager.h"
#include "vehicles/cars/CarBehavior.h"

DESCRIBE(LoopTrigger, Component) { FIELD(loopDetector).Required(); }

DESCRIBE(LoopDetector, Component) {
  FIELD(triggers);
  FIELD(unCheckTime);
  OPERATION(ResetLoopsCount);
}

void LoopTrigger::OnTriggerEnter(Collider& other) {
  const Ref<CarBehavior> car = other.object.Find<CarBehavior>();
  if (!car || !car->isMine()) return;
  check = true;
  countDown = loopDetector->unCheckTime;
  loopDetector->CheckLoop();
}

void LoopTrigger::Update() {
  if (!check) return;
  if (countDown > 0) countDown -= Clock::FrameTime();
  if (countDown <= 0) check = false;
}

void LoopDetector::CheckLoop() {
  if (std::ranges::all_of(triggers, &LoopTrigger::check, &Ref<LoopTrigger>::operator*)) LoopDetected();
}

void LoopDetector::LoopDetected() {
  // Without this, the next place entered would complete a second loop straight away.
  for (const Ref<LoopTrigger>& trigger : triggers) trigger->check = false;
  if (GameplayEventsManager::instance) GameplayEventsManager::instance->NewDrivingEvent(0, nullptr, true);
  AchievementsManager::Count(Deed::DriveLoop);
  ++loopCount;
  // Drops the pending reset, so that the row ends 10 seconds after the latest loop and not after
  // the first.
  CancelCalls("ResetLoopsCount");
  CallLater("ResetLoopsCount", 10);
}
