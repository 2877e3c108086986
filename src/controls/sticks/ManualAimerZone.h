#pragma once

#include "engine/core/Component.h"

/// A tap on a vehicle or a marked point of the world picks it, and turns the player's way towards it. Not for the walk
/// HUD, where every tap near a car would turn the walker.
class ManualAimerZone : public Component {
 public:
  Ref<SceneObject> touchedObject;

  void OnPress(bool isDown);
};
