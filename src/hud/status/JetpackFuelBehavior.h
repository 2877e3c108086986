#pragma once

#include "engine/core/Component.h"

class JetpackBehavior;
class Slider;

/// How much fuel the local player's jetpack has.
class JetpackFuelBehavior : public Component {
 public:
  static thread_local Ref<JetpackFuelBehavior> Instance;

  Ref<Slider> slider;  // else the one on its object
  Ref<SceneObject> icon;

  void Start() override;
  void Update() override;

 private:
  Ref<JetpackBehavior> _jetpack;
};
