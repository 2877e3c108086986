#pragma once

#include "engine/core/Component.h"
#include "engine/text/Enums.h"

NAMED_ENUM(ScriptHumanState, Dead = 0, StandUp = 1, Shooting = 2, DropDown = 3, MoveTarget = 4, none = 5);

/// The guide of the course. He stands and looks at the player, or walks to a target.
// STAND-IN: he does not move
class ScriptHuman : public Component {
 public:
  void SetState(ScriptHumanState state);
  void SetTarget(SceneObject& target);
  /// He waves at the player.
  void ToggleCallPlayerAnimation(bool value);
};
