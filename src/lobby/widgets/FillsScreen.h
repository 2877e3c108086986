#pragma once

#include "engine/core/Component.h"

/// Enlarges the widget on its object until it fills the screen, so that its texts can be read on a phone.
class FillsScreen : public Component {
 public:
  float largest = 1.3f;  // times its own size
  float margin = 24;

  void OnEnable() override { LateUpdate(); }
  void LateUpdate() override;
};
