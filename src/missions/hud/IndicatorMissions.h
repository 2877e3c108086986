#pragma once

#include "engine/core/Component.h"

class Label;
class Sprite;

/// How far the present step is, and the time that is left for it.
class IndicatorMissions : public Component {
 public:
  /// None outside of a match.
  static thread_local Ref<IndicatorMissions> instance;

  Ref<SceneObject> timerMission, targetMission;
  Ref<Sprite> targetIcon;
  Ref<Label> timerLabel, targetLabel;

  /// Reads the present step.
  void InitMissions();
  /// Hidden without time as well.
  void SetActiveTimer(bool val, int time);
  void SetTime(int timeInSec);
  static void SetVisible(bool val);

  void Wake() override { instance = this; }
  void OnEnable() override;
  void OnDisable() override;

 private:
  int count = 0;  // the step that was read last
};
