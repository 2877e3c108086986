#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"
#include "engine/maths/Quaternion.h"

class MissionBeacon;
class PointerPanel;

/// Lets the nearest of the beacons below it turn to the player and greet him. It points out the one that he has chosen,
/// and after each mission, done or given up, the nearest that has another.
class MissionBeaconHolder : public Component {
 public:
  static thread_local Ref<MissionBeaconHolder> instance;

  std::vector<Ref<MissionBeacon>> missionBeaconList;
  Ref<MissionBeacon> closesMissionBeacon;  // none is near
  Ref<MissionBeacon> soughtBeacon;         // that it points out

  void Wake() override;
  void Start() override;
  void Update() override;

  /// To the nearest who has a mission, wherever the player goes.
  void LeadOn() { _leadsOn = true; }

 private:
  Routine Look();
  Ref<MissionBeacon> Nearest() const;
  void Greet(bool hasJustCome);
  void LeadHim();
  Ref<MissionBeacon> NearestWithWork() const;
  void PointTo(const Ref<MissionBeacon>& giver);

  int skippedAnimations = 0;
  bool _leadsOn = false;
  Ref<PointerPanel> _pointer;
};
