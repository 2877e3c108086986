#pragma once

#include "vehicles/cars/lerpTransformNet.h"

class TitanBehavior;

/// A mech's state stream: its pose and health, where both halves of its body point, and whether it flies.
class TitanTransformNet : public lerpTransformNet {
 public:
  Ref<TitanBehavior> titan;
  float topPartRotSpeed = 4, bottomPartRotSpeed = 2;

  float topPartRot = 0, bottomPartRot = 0;  // degrees, as the owner's copy says

  void LateUpdate() override;
  void WriteState(StateWriter& state) override;
  void ReadState(StateReader& state) override;
};
