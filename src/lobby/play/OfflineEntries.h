#pragma once

#include <string>

#include "engine/core/Component.h"
#include "lobby/widgets/SimpleButtons.h"

/// Into the city, offline.
class btnStartAdventure : public Component {
 public:
  void OnClick();
};

/// The same, at the district of the map that it belongs to.
class butPlayOfflineMode : public ActivatableButton {
 public:
  // STAND-IN: it is the levelscene of the MapDistrict above
  std::string levelscene;

  void OnClick();
};

/// Chooses where in the online city the player will stand; another component of the button joins it. Without a
/// connection it offers to play offline.
class btnConnectToSandbox : public Component {
 public:
  bool startOfflineGame = false;  // always offline

  void OnClick();
};

/// That offer.
class PlayOfflineWindow : public Component {
 public:
  static thread_local Ref<PlayOfflineWindow> instance;

  Ref<SceneObject> window;

  void ShowWindow();
  void CloseWindow();
  void PlayOffline();

  void Wake() override { instance = this; }
};
