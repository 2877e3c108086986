/*
 * Registers the ZoomCamera component, which CameraSettings adds to its own object in Wake.
 */
#include "controls/ZoomCamera.h"

#include "engine/core/Describe.h"

DESCRIBE(ZoomCamera, Component) {}
