#pragma once

#include <string>
#include <vector>

#include "engine/core/SceneObject.h"

class MissionBase;
class MissionTargetBase;
class MissionTargetHijackVehicle;
class Texture;

/// A step of a mission. Its counter and whether it is done are stored by the names of the mission and of the target.
struct TargetParameter {
  static constexpr std::string_view keyCompleted = "_Compl";

  Ref<MissionTargetBase> target;
  int maxValue = 1;      // so often
  std::string nameIcon;  // of what is counted
  std::string msgPurpose;
  bool autoSaveValue = false;  // the counter goes on where it was; else only whole steps are kept
  bool showIndicator = true;

  int curValue = 0;
  bool isStarted = false, isComplete = false;
  Ref<MissionBase> curMission;

  void StartTarget();
  void OnStopTarget() const;
  /// Takes over how far the target is, and tells of it.
  void UpdateValue();
  void SetIsCompletedTarget(bool value);
  /// As it is stored.
  void UpdateIsCompletedTarget();
  /// Not done, and nothing counted.
  void ResetTarget();

 private:
  std::string Key() const;
};

/// A story mission: steps that are done one after the other. The name of its object is its id.
class MissionBase : public Component {
 public:
  std::string nameScene;  // empty: any
  bool offlineMission = true;
  std::string title;
  std::string msgPurpose;
  std::string msgManualStart;
  std::string msgManualEnd;
  int GiveMoney = 0;  // the first time
  int GiveExp = 0;
  int GiveReputation = 0;  // only shown
  std::vector<TargetParameter> listTargetParams;
  bool NeedForceStop = false;  // withdrawn: nobody is offered it
  std::string giver;           // the beacon that offers it in the city, one after the other
  Ref<Texture> giverFace;

  int numCurStep = 0;
  bool isStarted = false, isCompleted = false;
  std::string startDistrictName;  // where it was started

  void Wake() override;

  void OnStartMission();
  /// Every frame.
  void OnUpdateMission();
  void OnStopMission();
  /// From the beginning.
  void ResetMission();
  /// A step that has run out of time begins again, for the player in the vehicle that it needs.
  void TryAgain();
  /// As it is stored, also of one that does not run.
  bool MissionIsComplete();
  /// There is the same work again on a later day.
  void OfferAgain();
  bool WasDoneBefore() const;
  /// What it pays now: half, once it was done before.
  int Money() const;
  /// The present step; none past the last.
  const TargetParameter* StartedTarget() const;
  /// The step that asks for a fight, if any.
  const TargetParameter* Fight() const;
  /// The one that it has brought for the present step.
  Ref<MissionTargetHijackVehicle> Vehicle() const;
  /// What there is to do now; empty where nothing is said of it.
  std::string StepMessage() const;
  bool MissionWithCheckpoint() const;

 private:
  void BindSteps();
  void StartTargetCurrentStep();
  void NextStepMission();
  void OnCompleteMission();
};
