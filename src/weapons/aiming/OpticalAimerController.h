#pragma once

#include <string>

#include "engine/core/Component.h"

/// The overlays of scopes, by the ids of weapons and sights.
// STAND-IN: none is loaded or shown
class OpticalAimerController : public Component {
 public:
  static thread_local Ref<OpticalAimerController> instance;

  void Wake() override { instance = this; }
  void LoadAim(const std::string&) {}
  void ShowAim(const std::string&) {}
  void HideAim(const std::string&) {}
  void CopyAnimation([[maybe_unused]] const std::string& nameWeapon, [[maybe_unused]] const std::string& nameAim) {}
  void StartShoot(const std::string&) {}
  void StopShoot(const std::string&) {}
};
