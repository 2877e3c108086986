#include "weapons/aiming/OpticalAimHUD.h"

#include "engine/core/content/Describe.h"

DESCRIBE(OpticalAimHUD, Component) {}

thread_local Ref<OpticalAimHUD> OpticalAimHUD::instance;
