#pragma once

#include "engine/core/Component.h"

/// Tells the player while something that he has chosen is worn out. A match gives him the free weapon of its kind
/// instead, and nothing instead of a vest or helmet.
class BrokenGearNotice : public Component {
 public:
  Ref<SceneObject> notice;

  void OnEnable() override { StartRoutine(Watch()); }

 private:
  Routine Watch();
};
