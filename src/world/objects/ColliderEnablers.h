#pragma once

#include <vector>

#include "engine/core/Component.h"

/// Keeps the buttons of a panel from taking taps in its first second.
class ColliderEnabler : public Component {
 public:
  void EnableColliders();
  void DisableColliders();

  void Start() override;
  void OnEnable() override { CallLater("EnableColliders", 1); }
  void OnDisable() override { EnableColliders(); }
};

/// Switches all colliders off, but for those on objects with "coltabu" in their names, and back to how they were.
class CollidersInSceneEnabler : public Component {
 public:
  void DisableColliders();
  void EnableColliders();

 private:
  struct ColliderState {
    Ref<Collider> collider;
    bool isEnabled;
  };

  void CollectAllColliders();

  std::vector<ColliderState> _collidersInScene;
};
