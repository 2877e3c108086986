#pragma once

#include <string>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "tutorial/guided/InGameTutorialObject.h"

class BasicSprite;
class Collider;
class MissionBeacon;

// What a course waits for in a match.

/// Used as soon as one of the beacons is to be seen, while no mission runs.
class InGameTutorialMissionBeaconEnabled : public InGameTutorialObject {
 public:
  float updateTime = 1;  // real seconds
  std::vector<Ref<MissionBeacon>> beacons;

  bool OnStepStart(const std::string& name) override;

 private:
  Routine Watch();
};

/// Points to the nearest of some objects. It is never used itself.
class InGameTutorialSellectNear : public InGameTutorialObject {
 public:
  std::vector<Ref<SceneObject>> objects;
  float UpdateTime = 5;  // real seconds

  bool OnStepStart(const std::string& name) override;
  void OnEnd() override;

 private:
  Routine FollowNearest();
  void TakeNearer();
  void PointToTarget();

  RoutineHandle following;
  Ref<SceneObject> target, lasttarget;
};

/// Used as the player steps into the place that its trigger bounds.
class InGameTutorialVisit : public InGameTutorialObject {
 public:
  void OnTriggerEnter(Collider& visitor) override;
};

/// Used once a bar is full: that of the player's reputation, for DistrictLessons.h. It is kept in which district that
/// was.
class inGameTutorialGetPoints : public InGameTutorialObject {
 public:
  static constexpr const char* districtKey = "respect_tutor_lvlName";

  std::string distName;
  float wateUse = 4;
  Ref<BasicSprite> bar;

  bool OnStepStart(const std::string& name) override;
  void Update() override;

 private:
  bool started = false;  // the bar is watched
};
