#pragma once

#include <string>

#include "backend/leaderboards/LeaderBoardServer.h"
#include "lobby/widgets/SelectableButton.h"

class CenterOnChild;
class Label;
class ScrollView;

/// Opens the leaderboards; they are loaded at the first time.
class ButShowLeadersManager : public Component {
 public:
  void OnClick();

 private:
  Routine Open();
  Ref<SceneObject> _panelLeaderBoard;
  RoutineHandle _opening;
};

/// A tab with a list of its own.
class SelectableButtonPanelLeaderBoard : public SelectableButton {
 public:
  Ref<SceneObject> scrollPanel;
  void Select(bool select, bool byUser) override;
};

/// A row of a list.
class PlayerInLeaderBoardPanel : public Component {
 public:
  Ref<SceneObject> oddBackground, evenBackground, myBackground;  // hidden until one is chosen
  Ref<Label> placeLabel, loginLabel, leagueLabel, starsLabel;
  Ref<SceneObject> myPlace;  // shown while the player's own row is scrolled out at the bottom
  std::string _locKeyLeague;

  void Init(const LeaderInfo& info);
  void HideLeagueLabel();
  void OnEnable() override;

 private:
  void ShowHideMyPlace(bool isRowVisible);
};

/// The player's own place, beside the list. Tapping it scrolls there.
class MyPlayerInLeaderBoardPanel : public Component {
 public:
  Ref<Label> placeLabel, loginLabel, leagueLabel, starsLabel;
  Ref<SceneObject> PlaceInGrid;
  Ref<CenterOnChild> CenterOnChaild;
  Ref<ScrollView> Scroll;  // nothing reads this yet

  void Init(const LeaderInfo& info);
  void HideLeagueLabel();
  void OnClick();
};

/// A plainer row, for narrow lists.
class PlayerInLeaderBoard : public Component {
 public:
  static constexpr int LENGTH_SUB_NAME = 10;

  Ref<Label> placeLabel, loginLabel, pointLabel;
  Ref<SceneObject> myBackgroud, backgroud;
  Ref<SceneObject> splitter;

  void Init(const LeaderInfo& info);
  void TurnOnSplitter();
};
