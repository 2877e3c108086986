#pragma once

#include <string>

#include "engine/text/Text.h"
#include "foundation/Team.h"
#include "foundation/TypeGame.h"

NAMED_ENUM(TDMResult, Winner = 0, Loser = 1, Draw = 2, None = 3);

/// How a round ended for the one who plays here.
struct MatchResultParams {
  TypeGame typeGame{};
  int place = 0;
  TDMResult matchResult = TDMResult::Winner;
  Team side = Team::None;  // on which he has played it

  std::string ToString() const {
    return Join("[MatchResultParams: typeGame=", typeGame, " place=", place, " matchResult=", matchResult, "]");
  }
};
