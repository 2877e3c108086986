#pragma once

#include <string>

#include "engine/core/Component.h"

/// The lobby; there is none outside of its scene.
// STAND-IN: only connects and starts an offline match; no screens, indicator or messages
class controllerMenu : public Component {
 public:
  static thread_local Ref<controllerMenu> thisScript;

  Ref<SceneObject> parentLobbyUI;  // screens that are opened stand below it
  Ref<Component> rotatePlayer;     // lets the player turn his character

  /// Covers the lobby while something is under way.
  void showIndicator([[maybe_unused]] bool showDisconnect) {}
  void hideIndicator() {}
  void showMessage([[maybe_unused]] const std::string& text) {}

  /// Plays that map alone.
  void PlayOffline(const std::string& scene);

  void Wake() override;
  void Start() override;
};
