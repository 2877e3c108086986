#pragma once

#include <vector>

#include "engine/network/NetPlayer.h"
#include "foundation/Team.h"
#include "match/rounds/DefaultGameMode.h"

class PlayerBehavior;

/// The orders of score lists, for ZAVUtils::BubbleSort: -1 where `a` comes first, 1 where `b` does, else 0.
class TeamExtensions {
 public:
  /// On a tie the one who plays here, then his friends, then by name.
  static int SortPlayersByRoundScore(const Ref<PlayerBehavior>& a, const Ref<PlayerBehavior>& b);
  /// On a tie whoever died less often.
  static int SortPlayersByPoints(const Ref<PlayerBehavior>& a, const Ref<PlayerBehavior>& b);
  /// The places of a round: without teams by what decides it, then by score and deaths. The same in all games.
  static int SortPlayersByResult(const Ref<PlayerBehavior>& a, const Ref<PlayerBehavior>& b);

  /// The players of the match in that order. Without a filter the match's own list takes it too.
  static std::vector<Ref<PlayerBehavior>> RankPlayers(
      const DefaultGameMode::PlayerFilter& filter,
      int (*order)(const Ref<PlayerBehavior>&, const Ref<PlayerBehavior>&) = &SortPlayersByRoundScore);
  /// What the rows of all modes have in common.
  static PlayerInfoPanelParams RowOf(const PlayerBehavior& player, int place, int points);

  /// Modes with flags, blocks and creatures call the sides by these colours, whatever the players see.
  static NetTeam ColourOf(Team team) {
    return team == Team::One ? NetTeam::blue : team == Team::Two ? NetTeam::red : NetTeam::none;
  }
  static Team TeamOf(NetTeam colour) {
    return colour == NetTeam::blue ? Team::One : colour == NetTeam::red ? Team::Two : Team::None;
  }

  // --- By what the players' properties say ---
  static int SortNetPlayersForTDM(const Ref<NetPlayer>& a, const Ref<NetPlayer>& b);
  static int SortNetPlayerForCaptureTheFlag(const Ref<NetPlayer>& a, const Ref<NetPlayer>& b);
  static const std::vector<Ref<NetPlayer>>& SortedTeam(const NetPlayer& player);
  static NetTeam GetTeam(const Ref<NetPlayer>& player) { return player ? player->Team() : NetTeam::none; }
  static bool IsTeammate(const Ref<NetPlayer>& player, const Ref<NetPlayer>& mate);
};
