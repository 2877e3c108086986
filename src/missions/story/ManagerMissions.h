#pragma once

#include <vector>

#include "engine/core/Component.h"

class MissionBase;

/// Runs the story missions.
// STAND-IN: no mission is run
class ManagerMissions : public Component {
 public:
  std::vector<Ref<MissionBase>> startedMission;

  static thread_local Ref<ManagerMissions> instance;

  void LocalizeMissionText();

  void Wake() override;
};
