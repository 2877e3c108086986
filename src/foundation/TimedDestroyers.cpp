/*
 * Three components have their own object destroyed after a delay: two begin at Start with the time
 * in their field, the third when StartTimer is called.
 */
#include "foundation/TimedDestroyers.h"

#include "engine/core/Describe.h"
#include "engine/core/Destroy.h"

DESCRIBE(DestroyAfterTime, Component) { field("destroyTime", &DestroyAfterTime::destroyTime); }
DESCRIBE(removeAfterDelay, Component) { field("timer", &removeAfterDelay::timer); }
DESCRIBE(DestoyAfterDelay, Component) {}

void DestroyAfterTime::Start() { Destroy(object, destroyTime); }
void removeAfterDelay::Start() { Destroy(object, timer); }
void DestoyAfterDelay::StartTimer(float seconds) { Destroy(object, seconds); }
