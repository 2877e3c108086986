#pragma once

#include <string>
#include <string_view>

#include "engine/core/Event.h"

enum class TypeGame : int;

/// The player's name, and how he has done in each game type.
class PlayerProfile {
 public:
  // --- Statistics ---

  static constexpr std::string_view RoundsPlayedKey = "Rounds_Played";
  static constexpr std::string_view RoundsWinKey = "Rounds_Win";
  static constexpr std::string_view PlayersKilldKey = "Players_Killd";
  static constexpr std::string_view HeadshotsKey = "Headshots";
  static constexpr std::string_view DeathsKey = "Deaths";
  static constexpr std::string_view Top5ResultsKey = "Top_5_Results";  // places 2 to 5
  static constexpr std::string_view MaxRoundKillsKey = "Max_Round_Kills";
  static constexpr std::string_view RoundsWinInRow_AdChest = "Rounds_Win_In_Row_AdChest";  // of all, under `none`

  static int GetStat(std::string_view statID, TypeGame gameType);
  static void SetStat(std::string_view statID, TypeGame gameType, int value);
  static void IncrementStat(std::string_view statID, TypeGame gameType, int count);
  /// Counts a round of the match that is being played, and reports its stars. A team has place 1 or 2.
  static void SetEndRoundStats(int place, int kills, int deaths, int headshots);

  // --- The name ---

  static constexpr int LongestName = 19;
  static thread_local Event<> onPlayerNameChenged;

  static std::string PlayerName();
  /// Stores it as CleanName makes it. Nothing changes for an empty or equal name.
  static void SetPlayerName(const std::string& name);
  /// Any name as one short line, without colours or bad words. Nothing may be left of it.
  static std::string CleanName(std::string_view name);
  /// The same for another player's; it is never empty.
  static std::string ReceivedName(std::string_view name);
  static const std::string& PlayerID();
};
