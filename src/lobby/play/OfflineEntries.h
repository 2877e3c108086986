#pragma once

#include "engine/core/Component.h"
#include "lobby/widgets/SimpleButtons.h"

class MapDistrict;

/// Into the city, offline.
class btnStartAdventure : public Component {
 public:
  void OnClick();
};

/// The same, at the district of the map that it belongs to.
class butPlayOfflineMode : public ActivatableButton {
 public:
  void OnClick();

  void Wake() override;

 private:
  Ref<MapDistrict> district;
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
