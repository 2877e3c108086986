/*
 * Each component passes its object and a delay to Destroy, two of them from Start;
 * DestoyAfterDelay does nothing until StartTimer is called.
 */
#include "foundation/runtime/TimedDestroyers.h"

#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"

DESCRIBE(DestroyAfterTime, Component) { FIELD(destroyTime); }
DESCRIBE(removeAfterDelay, Component) { FIELD(timer); }
DESCRIBE(DestoyAfterDelay, Component) {}

void DestroyAfterTime::Start() { Destroy(object, destroyTime); }
void removeAfterDelay::Start() { Destroy(object, timer); }
void DestoyAfterDelay::StartTimer(float seconds) { Destroy(object, seconds); }
