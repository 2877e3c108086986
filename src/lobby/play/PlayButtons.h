#pragma once

#include <string>

#include "engine/core/Component.h"
#include "foundation/TypeGame.h"

/// The play button of a mode's card: into a running match of that mode, or a new one.
class ButtonPlayChoosedGame : public Component {
 public:
  TypeGame typeGame = TypeGame::none;
  int neededLevelToPlay = 0;

  /// The name of the mode; empty before the first choice.
  static std::string LastChosen();
  bool GameModeWasPlayed() const;
  void ActivateButton(bool value);
  void OnClick();

  void OnEnable() override;
  void OnDisable() override;

 private:
  std::string KeyWasPlayedForPrefs() const;
  void ActivateButtonForLeader();
};

/// The same for one mode, wherever it stands. Who follows a leader does not have it.
class ButtonToBattle : public Component {
 public:
  TypeGame _typeGame = TypeGame::deathmath;
  Ref<SceneObject> _container;

  /// On that map, or any of the mode's. Whoever follows a leader is told so.
  static void JoinAsLeader(TypeGame type, const std::string& scene = {});
  void ActivateButton(bool mayChoose);
  void OnClick();

  void OnEnable() override;
  void OnDisable() override;
};

/// A hint at the button for online play, during the first visits.
class ComeToPvp : public Component {
 public:
  Ref<SceneObject> labelFirst, labelLast;  // until the button was pressed, and from then on

  void OnClick();

  void OnEnable() override;
};

/// Asks which list of rooms is wanted.
class ChooseCustomMode : public Component {
 public:
  static thread_local Ref<ChooseCustomMode> instance;

  void ShowCustomSandbox();
  void ShowCustomPVP();
  void Show();
  void Hide();

  void Wake() override { instance = this; }
};
