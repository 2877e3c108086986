#pragma once

#include <string>

#include "engine/core/Component.h"

class PlayerBehavior;

/// Tells a dead player who killed him, with what, and how long he has to wait.
// STAND-IN: it shows nothing
class DeathWindowManager : public Component {
 public:
  static thread_local Ref<DeathWindowManager> instance;

  void SetRespawnTime([[maybe_unused]] float seconds) {}
  void SetKillerInfo(const Ref<PlayerBehavior>&) {}
  void SetWeapon([[maybe_unused]] const std::string& name, [[maybe_unused]] const std::string& icon) {}
  void ShowWindow() {}
  void HideWindow() {}
  void ActivateStaticCamera() {}
  void DisableButtonPanoramicView() {}

  void Wake() override { instance = this; }
};
