/*
 * A touch merely destroys the component; the event goes out from OnDestroy, so running out of time
 * takes the same path.
 */
#include "foundation/runtime/OnTriggerEvent.h"

#include "engine/core/content/Describe.h"

DESCRIBE(OnTriggerEvent, Component) { OPERATION(trigger); }

void OnTriggerEvent::OnTriggerEnter(Collider&) { Destroy(*this); }
void OnTriggerEvent::OnCollisionEnter(const Collision&) { Destroy(*this); }

void OnTriggerEvent::OnDestroy() {
  trigger();
  OnTrigger.Clear();
}
