#pragma once

#include "engine/core/Component.h"

/// Tells the player while a weapon that he has chosen is worn out: a match gives him the free one of its kind instead.
class BrokenWeaponNotice : public Component {
 public:
  Ref<SceneObject> notice;

  void OnEnable() override { StartRoutine(Watch()); }

 private:
  Routine Watch();
};
