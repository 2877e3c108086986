/*
 * Passes contact and drop messages on to whatever function the owner has assigned. Each slot holds
 * one function, so a second assignment replaces the first, and an unset slot is skipped because
 * calling an empty std::function throws.
 */
#include "foundation/runtime/ColliderEvents.h"

#include "engine/core/content/Describe.h"

DESCRIBE(ColliderEvents, Component) {}
DESCRIBE(OnDropCallback, Component) { OPERATION(OnDrop); }

void ColliderEvents::OnTriggerEnter(Collider& other) {
  if (onTriggerEnter) onTriggerEnter(other);
}
void ColliderEvents::OnTriggerExit(Collider& other) {
  if (onTriggerExit) onTriggerExit(other);
}
void ColliderEvents::OnCollisionEnter(const Collision& collision) {
  if (onCollisionEnter) onCollisionEnter(collision);
}
void ColliderEvents::OnCollisionExit(const Collision& collision) {
  if (onCollisionExit) onCollisionExit(collision);
}

void OnDropCallback::OnDrop() {
  if (onDrop) onDrop();
}
