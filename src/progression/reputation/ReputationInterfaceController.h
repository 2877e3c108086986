#pragma once

#include "engine/core/Component.h"
#include "engine/core/Ref.h"

class BoxCollider;
class SceneObject;

/// The map of the player's reputation.
// STAND-IN: no scene has one
class ReputationInterfaceController : public Component {
 public:
  static thread_local Ref<ReputationInterfaceController> instance;

  Ref<SceneObject> mapBackground;  // behind the tiles
  Ref<BoxCollider> mapBackgroundCollider;

  void Wake() override { instance = this; }
};
