/*
 * Keeps one star count per game type in Preferences, under a key made from the type's name, so
 * renaming a type loses its count. Sums and resets walk the enumeration, so a new type is included
 * by itself.
 */
#include "backend/leaderboards/LeaderBoardStarsStorage.h"

#include "engine/store/Preferences.h"

void LeaderBoardStarsStorage::AddStars(TypeGame game, int stars) {
  Preferences::SetInt(GetKey(game), GetStarsByTypeGame(game) + stars);
}

int LeaderBoardStarsStorage::GetStarsByTypeGame(TypeGame game) { return Preferences::Int(GetKey(game)); }

int LeaderBoardStarsStorage::GetAllStars() {
  int sum = 0;
  for (const auto& [name, type] : MembersOf(TypeGame()).All()) sum += GetStarsByTypeGame(static_cast<TypeGame>(type));
  return sum;
}

void LeaderBoardStarsStorage::Reset() {
  for (const auto& [name, type] : MembersOf(TypeGame()).All())
    Preferences::SetInt(GetKey(static_cast<TypeGame>(type)), 0);
}
