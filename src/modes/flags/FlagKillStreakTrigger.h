#pragma once

#include <string>

#include "engine/core/Component.h"

class ControllablePoint;
class PlayerBehavior;

/// Rewards the player here again and again while he captures a control point.
class FlagKillStreakTrigger : public Component {
 public:
  float killStreakDelay = 5;
  std::string killStreakID;
  Ref<ControllablePoint> controllablePoint;

  void Start() override;
  void Update() override;

 private:
  void OnPlayerEnter(PlayerBehavior& player);
  void OnPlayerExit(PlayerBehavior& player);
  bool IsCapturing() const;

  bool inTrigger = false;
  float currentKillStreakTimer = 0;
};
