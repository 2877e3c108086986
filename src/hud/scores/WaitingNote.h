#pragma once

#include "engine/core/Component.h"

/// Tells whoever could play that the others are missing: they have left, have not come yet, or read their results.
class WaitingNote : public Component {
 public:
  void Update() override;
};
