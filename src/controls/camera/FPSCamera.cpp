#include "controls/camera/FPSCamera.h"

#include "engine/core/content/Describe.h"

DESCRIBE(FPSCamera, BaseCamera) {}

thread_local Ref<FPSCamera> FPSCamera::instance;
