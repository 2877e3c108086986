#pragma once

#include "engine/core/Component.h"

/// The crosshair of a character on foot.
class AimsController : public Component {
 public:
  static thread_local Ref<AimsController> instance;

  void Wake() override { instance = this; }
};
