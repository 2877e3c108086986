#pragma once

#include "engine/core/Component.h"

class Label;

/// Reminds the player who pauses of the mission that runs, and of what there is to do now.
class MissionInPause : public Component {
 public:
  Ref<SceneObject> card;  // there while a mission runs
  Ref<Label> title, task;

  void OnEnable() override;
};
