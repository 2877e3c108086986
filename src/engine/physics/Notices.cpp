#include "engine/physics/Notices.h"

#include "engine/physics/Solver.h"

static void TellSide(const Ref<Collider>& side, const Ref<Collider>& other, const Touch& touch, bool isFirst) {
  if (!side || !other) return;
  Collision collision{.collider = other, .object = ObjectOf(*other), .contacts = touch.contacts};
  collision.impulse = isFirst ? touch.impulse : -touch.impulse;
  if (!isFirst)
    for (ContactPoint& c : collision.contacts) c.normal = -c.normal;
  switch (touch.kind) {
    case Touch::Kind::Begins:
      return Tell(*side, "OnCollisionEnter", [&](Component& c) { c.OnCollisionEnter(collision); });
    case Touch::Kind::Lasts:
      return Tell(*side, "OnCollisionStay", [&](Component& c) { c.OnCollisionStay(collision); });
    case Touch::Kind::Ends:
      return Tell(*side, "OnCollisionExit", [&](Component& c) { c.OnCollisionExit(collision); });
  }
}

void Tell(const Touch& touch) {
  if (!touch.a || !touch.b || !touch.a->IsActive() || !touch.b->IsActive()) return;
  TellSide(touch.a, touch.b, touch, true);
  TellSide(touch.b, touch.a, touch, false);
}
