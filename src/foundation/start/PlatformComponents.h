#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"

/// Leaves out what stands below its object in races and tank matches.
class DeactivateForGameMode : public Component {
 public:
  void Wake() override;
};

/// The back button ends the game.
class QuitOnEscapeOrBack : public Component {
 public:
  void Update() override;
};

/// Opens an address in the system's browser.
class ButtonOpenURL : public Component {
 public:
  std::string urlToOpen;
  void OnClick();
};

/// Takes its object off where the device draws no image effects.
class CheckPostProcessSupport : public Component {
 public:
  void Start() override;
};

/// Whether the game is played without the network service. Only the developer's tools switch it on.
class ForcedOfflineSwitch : public Component {
 public:
  static thread_local bool isEnable;
  static constexpr std::string_view keyLoadNormalGame = "keyLoadNormalGame";

  void Wake() override;
};

/// Opens scenes by their numbers.
class Navigator : public Component {
 public:
  std::vector<std::string> scenes;
  void NavigateTo(int level);
};

/// Takes itself off its object when it starts.
class DefaultChecker : public Component {
 public:
  void Start() override;
};
