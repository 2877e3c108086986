#pragma once

#include "engine/core/Component.h"

class Renderer;

/// A bar in the world: a strip that covers a share of another one, from its left end on.
class HealthBar3D : public Component {
 public:
  Ref<Renderer> healthBar, backGround;  // both of size 1, scaled

  float percent() const { return _percent; }
  /// From 0 to 1.
  void SetPercent(float share);

 private:
  float _percent = 1;
};
