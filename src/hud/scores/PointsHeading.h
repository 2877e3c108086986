#pragma once

#include "engine/core/Component.h"

/// The heading above the points that decide a round: kills, goals or the time with the flag. Beside it stands the
/// score.
class PointsHeading : public Component {
 public:
  void OnEnable() override;
};
