#pragma once

#include "engine/core/Component.h"

/// Whether a camera sees the renderer on its object.
class visibleObjNet : public Component {
 public:
  bool isVisible = false;  // online it stays so for a moment, and is told only of what has a TransformView
  bool isVisibleFast = false;

  void SetVisibleWithDelay() { CallLater("OnBecameVisible", 0.1f); }
  void delayInvisile() { isVisible = false; }

  void OnBecameVisible() override;
  void OnBecameInvisible() override;
};
