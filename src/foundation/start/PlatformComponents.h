#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"

/// Leaves out what stands below its object in races and tank matches.
// STAND-IN: no scene holds it yet
class DeactivateForGameMode : public Component {
 public:
  void Wake() override;
};

/// The back button ends the game.
// STAND-IN: no scene holds it yet
class QuitOnEscapeOrBack : public Component {
 public:
  void Update() override;
};

/// Opens an address in the system's browser.
// STAND-IN: no scene holds it yet
class ButtonOpenURL : public Component {
 public:
  std::string urlToOpen;
  void OnClick();
};

/// Takes its object off where the device draws no image effects.
// STAND-IN: no scene holds it yet
class CheckPostProcessSupport : public Component {
 public:
  void Start() override;
};

/// Whether the game is played without the network service. Nothing switches it on.
// STAND-IN: no scene holds it yet
class ForcedOfflineSwitch : public Component {
 public:
  static thread_local bool isEnable;
  static constexpr std::string_view keyLoadNormalGame = "keyLoadNormalGame";

  void Wake() override;
};

/// Opens scenes by their numbers.
// STAND-IN: no scene holds it yet
class Navigator : public Component {
 public:
  std::vector<std::string> scenes;
  void NavigateTo(int level);
};

/// Takes itself off its object when it starts.
// STAND-IN: no scene holds it yet
class DefaultChecker : public Component {
 public:
  void Start() override;
};
