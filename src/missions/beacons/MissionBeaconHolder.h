#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"
#include "engine/maths/Quaternion.h"

class MissionBeacon;
class PointerPanel;

/// Lets the nearest of the beacons below it turn to the player and greet him. It points out the one that he has chosen,
/// and after each mission the nearest that has another.
class MissionBeaconHolder : public Component {
 public:
  static thread_local Ref<MissionBeaconHolder> instance;

  std::vector<Ref<MissionBeacon>> missionBeaconList;
  Ref<MissionBeacon> closesMissionBeacon;  // none is near

  void Wake() override;
  void Start() override;
  void Update() override;

  /// Unless he has a mission, or has chosen where to go.
  void LeadOn();

 private:
  Routine Look();
  Ref<MissionBeacon> Nearest() const;
  void Greet(bool hasJustCome);
  void PointOutSought();

  int skippedAnimations = 0;
  Ref<PointerPanel> _pointer;
};
