#pragma once

#include "engine/core/Component.h"

// The buttons that lead into the pause window and out of it.

class butPause : public Component {
 public:
  void OnClick();
};

class butResume : public Component {
 public:
  void OnClick();
};

class butReplayGame : public Component {
 public:
  void OnClick();
};

/// From the options to the first page.
class ButBackToMenuInGame : public Component {
 public:
  void OnClick();
};

class butExitToMenu : public Component {
 public:
  void OnClick();
  static void GoToLobby();
  /// Takes the player, his charges and his car out of the world first.
  static void ShowRewards();

 private:
  static void ReportEarnings();
};
