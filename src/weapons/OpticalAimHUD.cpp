/*
 * Registers OpticalAimHUD and defines its instance, one for each thread.
 */
#include "weapons/OpticalAimHUD.h"

#include "engine/core/Describe.h"

DESCRIBE(OpticalAimHUD, Component) {}

thread_local Ref<OpticalAimHUD> OpticalAimHUD::instance;
