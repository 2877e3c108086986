/*
 * Registers the map background and its collider as required fields, and defines the per-thread
 * reference that Wake points at this component.
 */
#include "progression/reputation/ReputationInterfaceController.h"

#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"

DESCRIBE(ReputationInterfaceController, Component) {
  FIELD(mapBackground).Required();
  FIELD(mapBackgroundCollider).Required();
}

thread_local Ref<ReputationInterfaceController> ReputationInterfaceController::instance;
