#pragma once

#include "vehicles/cars/lerpTransformNet.h"

class HeliController;

/// A helicopter's state stream: its pose and health, how hard its engine pulls, and where its gun points.
class HelicopterTransformNet : public lerpTransformNet {
 public:
  void Wake() override;
  void WriteState(StateWriter& state) override;
  void ReadState(StateReader& state) override;

 private:
  Ref<HeliController> _flight;
  Ref<CarGunMount> _mount;
};
