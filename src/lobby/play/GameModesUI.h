#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "lobby/play/GameModeSettings.h"

class ButtonPlayChoosedGame;
class FirstWinUi;
class Grid;
class Image;
class Label;
class LocalisedLabel;
class SelectedGameModeUI;
class Widget;

/// The choice of modes: all cards on one screen. One is marked, at first that of the mode played last; arrow keys move
/// the mark, and Enter plays.
class GameModesUI : public Component {
 public:
  static thread_local Ref<GameModesUI> instance;

  std::vector<GameModeSettings> gameModes;
  Ref<SceneObject> _gameModesHolder;
  Ref<Grid> _cards;
  float gap = 12;  // between them
  Ref<SelectedGameModeUI> _gameModeDummy;
  Ref<SceneObject> _brokenWeaponInfo;

  void Show();
  void Hide();
  bool GetIsActiveGameModesHolder() const;
  void Mark(SelectedGameModeUI& card);
  Ref<SelectedGameModeUI> MarkedCard() const { return _marked; }

  void Wake() override;
  void Update() override;
  void OnDestroy() override { _showGameModesWithDelay.Stop(); }

 private:
  Routine ShowGameModesWithDelay();
  void LayOut();

  std::vector<Ref<SelectedGameModeUI>> _shown;
  Ref<SelectedGameModeUI> _marked;
  RoutineHandle _showGameModesWithDelay;
};

/// One card of it: as a whole the button that plays, or with the reason why it does not.
class SelectedGameModeUI : public Component {
 public:
  Ref<Image> gameModePreshowSprite;
  Ref<LocalisedLabel> gameTitleLocalization, description;
  Ref<SceneObject> mark;
  Ref<SceneObject> _newGameModeLabel;
  Ref<FirstWinUi> _firstWinUi;
  Ref<SceneObject> firstMatchPaysTwice;
  Ref<ButtonPlayChoosedGame> buttonPlayGame;
  Ref<SceneObject> _activePlayButton, _notActiveButton;
  Ref<Label> _needLevelToPlayLabel;
  Ref<SceneObject> _commingSoonLabel, _onlyForGroupLeaderLabel;

  void Init(const GameModeSettings& mode);
  void SetWidth(int width);
  void ChoosePlayButtonUI();

  void OnEnable() override;
  void OnDisable() override;

 private:
  void ShowFirstWin();
  void Refuse(SceneObject& reason);

  GameModeSettings _mode;
};
