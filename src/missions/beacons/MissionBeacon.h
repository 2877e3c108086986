#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"

class Animator;
class MapItem;
class MissionBase;

/// Somebody in the offline city who has missions to give, one after the other. He is out of sight while his mission
/// runs, and once he has no more for that day.
class MissionBeacon : public Component {
 public:
  std::vector<Ref<SceneObject>> missions;  // their templates
  Ref<MapItem> icon;
  Ref<Animator> tonyAnimator;  // of his figure

  std::string cMissionName;  // the id of the one that he offers
  bool visible = true;
  bool oneMissionCompleate = false;

  void ShowBeacon(bool isShown);
  void UpdateBeaconVisible();
  /// His story begins anew.
  void ResetMission();
  void StartMission(const std::string& id, bool reset);

  void Wake() override { ShowBeacon(false); }
  void Start() override;
  void Update() override;
  void OnTriggerEnter(Collider& other) override;
  void OnTriggerExit(Collider& other) override;

 private:
  void OnMissionStart();
  void OnMissionCompleate();
  Routine Refresh();
  void EndVisit();
  void Remember() const;
  void RememberDistrict(bool hasEnded) const;
  /// None when he has no more.
  Ref<MissionBase> Offered() const;
  /// What was never done, and then what was done on earlier days.
  std::string Next() const;

  Ref<Collider> onTrigger;  // the player's, while he is offered the mission
};
