#pragma once

#include "engine/core/Component.h"
#include "match/rounds/CountPlayers.h"

/// From the jump to the landing: how high the player still is, and how fast he falls. It also opens the parachute of
/// who forgets to.
class AltitudeIndicator : public Component {
 public:
  Ref<Label> playerSpeed;
  Ref<SceneObject> altitudeMarker;
  Ref<SceneObject> startBar, endBar;  // the altitude of the plane, and the ground
  Ref<SceneObject> playerInFreefallIcon, playerInParachuteIcon;
  float highEnableParachuteButton = 260;  // metres above the sea, as the next
  float highForceParachuteStage = 110;

  /// That of the HUD.
  static void Show();
  /// Shows it, until he has landed; or hides it sooner.
  void EnableWatchHigh(bool isOn);

  void Update() override;
  void OnDisable() override;

 private:
  static void ShowParachuteButton(bool isShown);

  float startHeigh = 0;
};

class ButtonGetOutPlane : public Component {
 public:
  void OnClick();
};

/// Of the window that waits for others. It shows its button while nobody else is there: the match would begin for him
/// too.
class ButtonPlayAlone : public Component {
 public:
  Ref<SceneObject> button;

  void OnClick();

  void Update() override;
};

/// Also says how many are missing.
class CountPlayerRavlo : public CountPlayers {
 public:
  Ref<Label> _labelWaitPlayer;

  void UpdateCountPlayers(int countPlayer, int maxPlayer) override;
};
