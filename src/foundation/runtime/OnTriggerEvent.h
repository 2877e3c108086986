#pragma once

#include "engine/core/Component.h"
#include "engine/core/Destroy.h"
#include "engine/core/Event.h"

/// Tells once that its object was touched, or that its time is over: then it leaves the object, and that is what tells.
class OnTriggerEvent : public Component {
 public:
  Event<SceneObject&> OnTrigger;

  /// After so much game time at the latest.
  template <typename T, typename C>
  void InitDestroy(float lifeTime, T* target, void (C::*callback)(SceneObject&)) {
    OnTrigger.Add(target, callback);
    Destroy(*this, lifeTime);
  }
  void trigger() { OnTrigger(object); }

  void OnTriggerEnter(Collider& other) override;
  void OnCollisionEnter(const Collision& collision) override;
  void OnDestroy() override;
};
