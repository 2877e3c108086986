#pragma once

#include "vehicles/EntityBehavior.h"

/// A walking mech.
class TitanBehavior : public EntityBehavior {};
