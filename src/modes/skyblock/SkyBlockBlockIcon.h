#pragma once

#include "engine/core/Component.h"

/// Shown while the player here carries a block or a creature.
class SkyBlockBlockIcon : public Component {
 public:
  Ref<SceneObject> icon;

  void Wake() override;
  void Update() override;
};
