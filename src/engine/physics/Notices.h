#pragma once

#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Failures.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Class.h"
#include "engine/physics/Collider.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/physics/RigidBody.h"

struct SolidTouch;

/// The object that stands for a collider: that of its body, or its own.
inline SceneObject& ObjectOf(const Collider& collider) {
  const Ref<RigidBody> body = collider.Body();
  return body ? body->object : collider.object;
}

/// Whether any component would be told what happens to the collider.
inline bool IsHeard(const ColliderPart& part, Callback callback) {
  return part.object.Wants(callback) ||
         (part.body && &part.body->object != &part.object && part.body->object.Wants(callback));
}

/// Tells all that listen on the collider's object and on that of its body, disabled components included.
template <typename Notice>
void Tell(const Collider& collider, Callback callback, std::string_view name, const Notice& notice) {
  const Ref<SceneObject> own = collider.object, whole = ObjectOf(collider);
  const auto tell = [&](const Ref<SceneObject>& o) {
    if (!o || !o->IsActive()) return;
    std::vector<Ref<Component>> listeners;
    o->ForEach<Component>([&](Component& c) {
      if (c.GetClass().Has(callback)) listeners.push_back(c);
    });
    for (const Ref<Component>& c : listeners)
      if (c) Contain({c.Get(), name}, [&] { notice(*c); });
  };
  tell(own);
  if (whole != own) tell(whole);
}

/// Tells both sides of a touch, unless one of them is gone, inactive or disabled by now.
void Tell(const SolidTouch& touch);
