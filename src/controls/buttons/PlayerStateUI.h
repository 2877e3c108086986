#pragma once

#include "combatants/movement/PlayerState.h"
#include "engine/core/Component.h"

/// Behind each stance button: shows whether the local player is in that stance, and changes it where there is room.
class PlayerStateUI : public Component {
 public:
  Ref<SceneObject> _activeButton;
  Ref<SceneObject> _inactiveButton;
  PlayerState _buttonStateResponsible = PlayerState::Stand;

  void Wake() override;
  void OnEnable() override;

  void Stand();
  void Crouch();
  void LieDown();
  void UpdateUI(PlayerState playerState);
  void OnPlayerCreated();
  bool CanLiewDownHere() const;
  bool CanStandUpHere() const;
};
