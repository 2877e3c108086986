#pragma once

#include <optional>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "foundation/Team.h"
#include "hud/scores/FriendRequestRow.h"

class Grid;
class Label;
class PlayerBehavior;
class ScrollView;
class Sprite;
class Widget;

/// A player on the scoreboard.
class butScrollPlayers : public FriendRequestRow {
 public:
  Ref<Label> labelNomPlayers, labelNamePlayers, labelPointsPlayers;
  Ref<Label> lbRoundScore;
  Ref<Sprite> bg;
  Ref<SceneObject> backgroundMyPlayer;

  void Show(const PlayerBehavior& player, int place);
  void ColorLabels(const Color& color);

  using FriendRequestRow::IsFriend;
};

/// The same in the window at the end of a match.
class butScrollPlayersForEndPvp : public butScrollPlayers {};

/// One column of the scoreboard: a team, or everybody. It keeps the rows that it has made.
class ListPlayersPVP : public Component {
 public:
  Ref<Widget> widget;  // all of it
  Ref<Sprite> backgroundSprite;
  std::vector<Ref<Label>> header;
  Ref<Grid> greed;
  Ref<ScrollView> parentSV;
  Ref<butScrollPlayers> playerButton;  // an example
  Color firstPlaceColor, secondPlaceColor, thirdPlaceColor;
  Color myPlayerBGColor, friendPlayerBGColor;
  Color teamNoneColor, teamRedColor, teamBlueColor, teamZombieColor, colorHeader;

  bool active = false;                                // the scoreboard uses it
  std::vector<Ref<butScrollPlayers>> butPlayersList;  // by place; those that nobody needs are off

  /// For the local player's team, or for the other.
  void Init(bool myTeam);
  /// Fills the rows anew.
  void CreatePlayer();
  void RemovePlayers();
  void Show(bool isShown);

  void OnEnable() override { CreatePlayer(); }

 private:
  std::vector<Ref<PlayerBehavior>> SortedPlayers() const;
  /// None in modes without teams.
  std::optional<Color> TeamColor() const;
  butScrollPlayers& Row(int index);
  void Paint(butScrollPlayers& row, int place, bool isMine) const;
  void ScrollToMe();

  std::optional<Team> _team;  // none before Init
};
