/*
 * Turns requests into the animator's triggers "Down" and "Up". Whether the case is needed is only
 * remembered at first and applied in DroneArrivesEvent, so the case keeps its look until the next
 * landing.
 */
#include "store/subscriptions/FlyingDrone.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"

DESCRIBE(FlyingDrone, Component) {
  FIELD(droneAnimator).Required();
  FIELD(rewardCase).Required();
  OPERATION(DroneArrivesEvent);
  OPERATION(DroneArrivedEvent);
}

thread_local Event<> FlyingDrone::OnDroneArrives, FlyingDrone::OnDroneArrived;

bool FlyingDrone::HasRewardCase() const { return rewardCase->IsActiveSelf(); }

void FlyingDrone::Arrive(bool withCase) {
  droneAnimator->SetTrigger("Down");
  SetNeedCase(withCase);
}

void FlyingDrone::FlyAway() { droneAnimator->SetTrigger("Up"); }

void FlyingDrone::FlyAwayAndReturn(bool withCase) {
  FlyAway();
  Arrive(withCase);
}

void FlyingDrone::DroneArrivesEvent() {
  // Set before the event, so that listeners who ask HasRewardCase get the state of this landing.
  rewardCase->SetActive(needBringTheCase);
  OnDroneArrives();
}
