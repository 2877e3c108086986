#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"

class Animator;

/// Brings the reward of a subscription in its case, or comes empty to fetch the next one.
class FlyingDrone : public Component {
 public:
  static thread_local Event<> OnDroneArrives;  // about to land
  static thread_local Event<> OnDroneArrived;

  Ref<Animator> droneAnimator;
  Ref<SceneObject> rewardCase;

  bool HasRewardCase() const;
  /// For the next landing.
  void SetNeedCase(bool value) { needBringTheCase = value; }
  void ArriveWithCase() { Arrive(true); }
  void ArriveWithoutCase() { Arrive(false); }
  void FlyAway();
  void FlyAwayAndReturn(bool withCase);

  // --- Called by its movements ---
  void DroneArrivesEvent();
  void DroneArrivedEvent() { OnDroneArrived(); }

 private:
  void Arrive(bool withCase);

  bool needBringTheCase = false;
};
