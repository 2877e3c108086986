/*
 * Registers OnChargeObj and, on top of it, OnChargeArrow_v2.
 */
#include "weapons/OnChargeObj.h"

#include "engine/core/Describe.h"

DESCRIBE(OnChargeObj, SynchronizedGameObject) {}
DESCRIBE(OnChargeArrow_v2, OnChargeObj) {}
