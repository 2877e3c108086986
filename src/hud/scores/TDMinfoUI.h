#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "foundation/Team.h"

class GameTimerUI;
class Label;
class Sprite;

/// The points of the two teams.
class TDMscore : public Component {
 public:
  Ref<Label> myTamScoreLabel, enemyTeamScoreLabel;
  Ref<SceneObject> counters, bars;  // hold the two labels, and the two sprites
  Ref<Sprite> aliesFill, enemyFill;
  Ref<Label> myPlace;
  Ref<SceneObject> leaderboardIcon;
  Ref<GameTimerUI> gameTimerUI;

  /// During a round. Among zombies the humans always stand first.
  void UpdateScores();
  /// Where teams score.
  void ShowPoints(int first, int second);
  void UpdatePlace(int place);

  void Start() override;
};

/// A bar that the two sides share by their points.
class TDMNewBar : public Component {
 public:
  Ref<Sprite> _TDMbar;                            // the first side's part,
  Ref<Sprite> _enemyBar;                          // over the other's
  Ref<Sprite> _bar;                               // marks where they meet,
  Ref<SceneObject> _startPosition, _endPosition;  // between these
  Color _zombieColor;

  void ChangeTDMBar();
  void ChangeZombieNewBar();
  /// By the numbers of players.
  void ChangeZombieBar();

  void Wake() override;

 private:
  void Divide(int first, int second);
};

/// How a match of teams stands. It looks ten times a second, also while it is hidden.
class TDMinfoUI : public Component {
 public:
  Ref<TDMscore> score;
  Ref<TDMNewBar> tdmBar;

  /// Opens or closes the scoreboard.
  void ShowLeaders();

  void Start() override { Refresh(); }

 private:
  void Refresh();
};

/// The time that the attackers of an assault still have to hold out.
class TDMBarTimer : public Component {
 public:
  Ref<Sprite> _spriteFillAmount;
  Ref<Label> _label;

  void SetFillAmount(float percent);
  void SetLabelText(const std::string& text);
};
