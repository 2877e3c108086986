#include "controls/spectating/KillCameraController.h"

#include "engine/core/content/Describe.h"

DESCRIBE(KillCameraController, Component) {}

thread_local Ref<KillCameraController> KillCameraController::instance;
thread_local Event<const Ref<PlayerBehavior>&> KillCameraController::OnSwitchOn, KillCameraController::OnSwitchOff;
