/*
 * Turns a touch of two solid colliders into collision calls on the components of both sides. Each
 * side gets a Collision of its own that names the other, and the template Tell passes it to the
 * listeners.
 */
#include "engine/physics/Notices.h"

#include "engine/physics/PhysicsSolver.h"

static void TellSide(const Ref<Collider>& side, const Ref<Collider>& other, const SolidTouch& touch, bool isFirst) {
  // Asked again for the second side, since the first one's listeners may have destroyed a
  // collider.
  if (!side || !other) return;
  Collision collision{.collider = other, .object = ObjectOf(*other), .contacts = touch.contacts};
  collision.impulse = isFirst ? touch.impulse : -touch.impulse;
  // The touch holds normals out of the second collider, so they are turned around when that one is
  // told.
  if (!isFirst)
    for (ContactPoint& c : collision.contacts) c.normal = -c.normal;
  switch (touch.kind) {
    case SolidTouch::Kind::Begins:
      return Tell(*side, Callback::Collision, "OnCollisionEnter", [&](Component& c) { c.OnCollisionEnter(collision); });
    case SolidTouch::Kind::Lasts:
      return Tell(*side, Callback::Collision, "OnCollisionStay", [&](Component& c) { c.OnCollisionStay(collision); });
    case SolidTouch::Kind::Ends:
      return Tell(*side, Callback::Collision, "OnCollisionExit", [&](Component& c) { c.OnCollisionExit(collision); });
  }
}

void Tell(const SolidTouch& touch) {
  if (!touch.a || !touch.b || !touch.a->IsActive() || !touch.b->IsActive()) return;
  TellSide(touch.a, touch.b, touch, true);
  TellSide(touch.b, touch.a, touch, false);
}
