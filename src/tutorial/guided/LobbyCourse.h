#pragma once

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"

class SceneObject;

/// Welcomes who comes from the old course, and begins the course of the lobby, after the player's first match and once
/// he has nothing else to answer.
class LobbyCourse : public Component {
 public:
  static constexpr const char* key = "new_lobby_tutorial";

  Ref<SceneObject> firstButton;  // that the course points at

  void Start() override { StartRoutine(Begin()); }

 private:
  Routine Begin();
};
