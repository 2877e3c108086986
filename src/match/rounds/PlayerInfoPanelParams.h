#pragma once

#include <string>

#include "engine/maths/Color.h"
#include "engine/text/Enums.h"

/// The kind of score list that a mode has.
NAMED_ENUM(PlayersScrollType, Race = 0, Deathmatch = 1, GeneralTeamMatch = 2, ZombieScroll = 3);

/// A row of a score list.
struct PlayerInfoPanelParams {
  static constexpr Color DefaultColor{1, 0, 1, 1};  // stands for the row's own

  int place = 0;       // from 1 on
  std::string league;  // nothing reads this yet
  std::string name;
  std::string state1;  // the round's score,
  std::string state2;  // and the kills, or what else the mode counts
  std::string playerId;
  Color bgColor;  // nothing reads this yet
  Color textColor = DefaultColor;
  int netOwnerId = 0;
  bool winner = false;  // the first three places show medals
};
