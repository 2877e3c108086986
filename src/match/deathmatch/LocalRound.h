#pragma once

#include <optional>
#include <string>

#include "foundation/Team.h"
#include "match/rounds/MatchResultParams.h"

struct Reward;
struct Verdict;

/// What a deathmatch does with the one who plays here between its rounds, alone and in teams alike.
class LocalRound {
 public:
  /// He may appear again, with his loadout.
  static void Prepare();
  /// He does so.
  static void Join();
  /// The others learn that he is out, and he sees the results of his side.
  static void Leave(Team side);
  /// He has done something of what the mode is about, which scores and pays.
  static void Achieve(const std::string& feat);
  /// Whether anybody did anything. Else nobody has won, and nobody is paid.
  static bool WasPlayed();
  /// Pays him and shows it.
  static void Pay(const Verdict& verdict);
  /// The same, where the mode itself knows what he has earned.
  static void Pay(const Verdict& verdict, const Reward& cash);
  /// The same, whoever has scored. Experience goes by the team's result where there is one, else by the place.
  static void PayOut(int place, std::optional<TDMResult> teamResult, const Reward& cash);
  /// Whether the player here did anything.
  static bool HasTakenPart();
  /// Of one whose link broke at that moment and who does not come back: as the last of all, for the part that he has
  /// played. The first match of a day, which pays more, is still to come for him.
  static void PayForLost(double moment);
  /// Those of a round that he leaves before it pays stand in his profile, too.
  static void SaveKills();
  /// The first three of who has won have medals.
  static void ShowFinalLists(const Verdict& verdict);
  /// Out of the level. His score stays until the next round begins: others may still read it in their results.
  static void Park();
};
