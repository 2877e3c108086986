#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

class EnemyBehavior;
class MissionBase;

/// Runs the story missions.
// STAND-IN: no mission is run
class ManagerMissions : public Component {
 public:
  std::vector<Ref<MissionBase>> startedMission;

  static thread_local Ref<ManagerMissions> instance;

  static thread_local Event<EnemyBehavior&> mobKilled;  // while there is a manager
  static void OnKillMob(EnemyBehavior& enemy);

  void LocalizeMissionText();

  void Wake() override;
};
