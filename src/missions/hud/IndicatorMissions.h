#pragma once

#include "engine/core/Component.h"

/// How far the present step is, and the time that is left for it.
// STAND-IN: it shows nothing
class IndicatorMissions : public Component {
 public:
  /// None outside of a match.
  static thread_local Ref<IndicatorMissions> instance;

  void SetActiveTimer(bool val, int time);
  void SetTime(int timeInSec);
  static void SetVisible(bool val);

  void Wake() override { instance = this; }
};
