#pragma once

#include "engine/network/TransformView.h"

class TitanBehavior;

/// A mech's state stream: its pose, and where both halves of its body point.
// STAND-IN: only the pose
class TitanTransformNet : public TransformView {
 public:
  Ref<TitanBehavior> titan;
  float topPartRotSpeed = 4, bottomPartRotSpeed = 2;

  float topPartRot = 0, bottomPartRot = 0;  // degrees, as the owner's copy says
};
