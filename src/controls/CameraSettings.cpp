#include "controls/CameraSettings.h"

#include "engine/core/Describe.h"

DESCRIBE(CameraSettings, Component) { field("WorldCamera", &CameraSettings::WorldCamera); }

thread_local Ref<CameraSettings> CameraSettings::instance;

void CameraSettings::Wake() { instance = this; }
