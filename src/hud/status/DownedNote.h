#pragma once

#include "engine/core/Component.h"

/// A label that tells who lies there in a battle royale what he waits for, and how long he has.
class DownedNote : public Component {
 public:
  void Update() override;
};
