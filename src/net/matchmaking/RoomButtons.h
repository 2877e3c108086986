#pragma once

#include "engine/core/Component.h"

class Label;
class Sprite;

/// Into the waiting room. A party stays together: its leader leads it into a match of any mode.
class ButtonFindGame : public Component {
 public:
  static thread_local Ref<ButtonFindGame> instance;

  void OnClick();

  void Wake() override { instance = this; }
};

/// And out of it.
class ButtonGoToLobby : public Component {
 public:
  void OnClick();
};

/// For who waits in a match: to others who play something else.
class ButtonOtherMode : public Component {
 public:
  Ref<SceneObject> button;  // shown while there are any

  void OnClick();

  void Update() override;
};

/// Readies the lobby for a quick game, which another component of the button joins.
class butConnectRandomRoom : public Component {
 public:
  void OnClick();
};

class butConnectRandomRoomPVP : public butConnectRandomRoom {};

/// Readies the lobby for the screen on which a room is made.
class butCreateRoomPVP : public Component {
 public:
  void OnClick();
};

/// The lobby's button for online play, with a badge that counts events.
class butCustomGame : public Component {
 public:
  Ref<Sprite> indicationSprite;
  Ref<Label> indicationLabel;

  void ShowIndicator(bool val, int eventCount);
  void OnClick();

  void OnEnable() override { ShowIndicator(false, 0); }
};
