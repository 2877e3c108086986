#include "vehicles/cars/CarBehavior.h"

#include "engine/core/content/Describe.h"
#include "foundation/ZAVExtensions.h"

DESCRIBE(CarBehavior, EntityBehavior) {}

void CarBehavior::SetRenderQueue(int queue) { ZAVExtensions::SetRenderQueue(Ref(object), queue); }
