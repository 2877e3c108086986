/*
 * Registers the FPSCamera component and defines its instance, one for each thread.
 */
#include "controls/FPSCamera.h"

#include "engine/core/Describe.h"

DESCRIBE(FPSCamera, BaseCamera) {}

thread_local Ref<FPSCamera> FPSCamera::instance;
