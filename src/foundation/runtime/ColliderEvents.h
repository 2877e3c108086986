#pragma once

#include <functional>

#include "engine/core/Component.h"

/// Hands the contacts of its object to one callback each.
class ColliderEvents : public Component {
 public:
  std::function<void(Collider&)> onTriggerEnter, onTriggerExit;
  std::function<void(const Collision&)> onCollisionEnter, onCollisionExit;

  void OnTriggerEnter(Collider& other) override;
  void OnTriggerExit(Collider& other) override;
  void OnCollisionEnter(const Collision& collision) override;
  void OnCollisionExit(const Collision& collision) override;
};

/// Tells that a widget was dropped on this one.
class OnDropCallback : public Component {
 public:
  std::function<void()> onDrop;
  void OnDrop();
};
