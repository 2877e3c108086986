#include "controls/aiming/ZoomCamera.h"

#include "engine/core/content/Describe.h"

DESCRIBE(ZoomCamera, Component) {}
