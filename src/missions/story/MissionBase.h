#pragma once

#include <string>
#include <vector>

#include "engine/core/SceneObject.h"

class MissionTargetBase;

/// A step of a mission.
struct TargetParameter {
  Ref<MissionTargetBase> target;
  int maxValue = 1;      // so often
  std::string nameIcon;  // in the lobby's list
  bool autoSaveValue = false;
  bool showIndicator = true;

  int curValue = 0;
  bool isStarted = false, isComplete = false;
};

/// A story mission: steps that are done one after the other. The name of its object is its id.
// STAND-IN: only its texts; it has no steps to do and is never complete
class MissionBase : public Component {
 public:
  std::string nameScene;  // empty: any
  bool offlineMission = true;
  std::string title;
  std::string msgPurpose;
  std::string msgManualStart;
  std::string msgManualEnd;
  int GiveMoney = 0;
  int GiveExp = 0, GiveReputation = 0;  // only shown
  std::vector<TargetParameter> listTargetParams;
  bool NeedForceStop = false;  // withdrawn: nobody is offered it

  int numCurStep = 0;
  bool isStarted = false, isCompleted = false;
  std::string startDistrictName;  // where it was started

  void OnStartMission();
  /// Every frame.
  void OnUpdateMission();
  void OnStopMission();
  /// From the beginning.
  void ResetMission();
  /// As it is stored, also of one that does not run.
  bool MissionIsComplete();
  void SetIsCompletedTarget(int step, bool isComplete);
  /// The present step; none past the last.
  const TargetParameter* StartedTarget() const;
  bool MissionWithCheckpoint() const;
};
