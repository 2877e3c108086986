#pragma once

#include "engine/core/Component.h"

/// Escape, or the back button of a phone, taps the button on its object, if nothing covers it.
class CloseOnEscape : public Component {
 public:
  void Update() override;
};
