#pragma once

#include "engine/core/Component.h"

class Label;

/// The line for who waits in a match by himself.
class AloneMessage : public Component {
 public:
  Ref<Label> line;

  void Update() override;
};
