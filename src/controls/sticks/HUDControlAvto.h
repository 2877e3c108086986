#pragma once

#include "engine/core/Component.h"

/// Shows the way of steering that the player has chosen, or what a passenger needs.
class HUDControlAvto : public Component {
 public:
  Ref<SceneObject> hudButton, hudAuto, hudJoystic, hudGyroscope, hudPassenger;

  void OnEnable() override { UpdateInterface(); }
  void UpdateInterface();

 private:
  Ref<SceneObject> Chosen() const;
};
