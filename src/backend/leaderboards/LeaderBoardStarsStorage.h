#pragma once

#include <string>

#include "foundation/TypeGame.h"

/// Counts the stars of each game type that were reported since the backend last told the player's own.
class LeaderBoardStarsStorage {
 public:
  static void AddStars(TypeGame game, int stars);
  static int GetStarsByTypeGame(TypeGame game);
  static int GetAllStars();
  static void Reset();

 private:
  static std::string GetKey(TypeGame game) { return "LeaderBoardStarsStorage" + ToText(game); }
};
