#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"

class PlayerBehavior;

/// Shows a dead player who killed him.
// STAND-IN: it never shows the killer
class KillCameraController : public Component {
 public:
  static thread_local Ref<KillCameraController> instance;
  /// The camera begins and stops to show that player.
  static thread_local Event<const Ref<PlayerBehavior>&> OnSwitchOn, OnSwitchOff;

  bool inKillCameraMode = false;
  bool inGame = true;

  void Wake() override { instance = this; }

  /// Without a killer it stays with the body.
  void EnterKillCamera([[maybe_unused]] const Ref<PlayerBehavior>& killer) {}
  void ExitKillCamera() {}
};
