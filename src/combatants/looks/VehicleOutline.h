#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Color.h"

/// For a tank or a mech, which hides its driver: it has his outline in his place.
class VehicleOutline : public Component {
 public:
  void LateUpdate() override;

 private:
  Color _shown{0, 0, 0, 0};
};
