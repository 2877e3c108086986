#pragma once

#include "engine/core/Component.h"

/// Tells the player while the device takes nothing of what he gains, as on a full disk, and goes on trying.
class UnsavedNotice : public Component {
 public:
  Ref<SceneObject> notice;

  void OnEnable() override { StartRoutine(Watch()); }

 private:
  Routine Watch();
};
