#include "modes/royale/PlaneController.h"

#include "engine/core/content/Describe.h"

DESCRIBE_RECORD(PathOfPlane) {
  FIELD(canGetOutPlanePositions);
  FIELD(dropAllPlanePositions);
}

DESCRIBE(PlaneController, Component) {
  FIELD(planeSpeed);
  FIELD(cameraAngel);
  FIELD(pathesOfPlane);
}

thread_local Ref<PlaneController> PlaneController::instance;

Ref<SceneObject> PlaneController::plane() { return nullptr; }
void PlaneController::GenerateRandomPath() {}
void PlaneController::MovePlane() {}
void PlaneController::GetOutFromPlane() {}
