#pragma once

#include "vehicles/cars/lerpTransformNet.h"

/// A tank's state stream: a car's, with the turret that its base finds.
class TankTransformNet : public lerpTransformNet {};
