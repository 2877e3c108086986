#include "weapons/projectiles/OnChargeObj.h"

#include "engine/core/content/Describe.h"

DESCRIBE(OnChargeObj, SynchronizedGameObject) {}
DESCRIBE(OnChargeArrow_v2, OnChargeObj) {}
