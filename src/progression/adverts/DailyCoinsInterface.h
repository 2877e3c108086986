#pragma once

#include "engine/core/Component.h"

/// The bank's page of coins for a video.
// STAND-IN: it offers nothing and listens to no videos, and no scene holds it
class DailyCoinsInterface : public Component {
 public:
  void Init() {}
  void Unsubscribe() {}
};
