/*
 * Forwards the render queue for the car's own object to ZAVExtensions.
 */
#include "vehicles/CarBehavior.h"

#include "engine/core/Describe.h"
#include "foundation/ZAVExtensions.h"

DESCRIBE(CarBehavior, EntityBehavior) {}

void CarBehavior::SetRenderQueue(int queue) { ZAVExtensions::SetRenderQueue(Ref(object), queue); }
