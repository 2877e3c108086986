#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/content/Value.h"
#include "match/rounds/MatchResultParams.h"
#include "match/rounds/PlayerInfoPanelParams.h"

class CountPlayers;
class LocalisedLabel;
class PlayerInfoUI;
class PlayersInfoScroll;
class RewardPanelUI;
class TDMscore;
class TeamResult;
struct Reward;

/// What stands in the window before or after a round: a template of "GameWindow/". It may lack any of its parts.
class GameWindow : public Component {
 public:
  using Rows = std::vector<PlayerInfoPanelParams>;

  Ref<PlayersInfoScroll> _myTeamLeaderboard;  // without teams: everybody
  Ref<PlayersInfoScroll> _enemyTeamLeaderboard;
  Ref<RewardPanelUI> _rewardPanel;
  Ref<PlayerInfoUI> _playerInfoUI;
  Ref<TDMscore> _score;
  Ref<CountPlayers> _countLabel;
  Ref<TeamResult> _windowResult;
  std::vector<Ref<LocalisedLabel>> _pointsHeadings;

  TDMResult saveResult = TDMResult::None;  // the first three of who has won have medals

  void SetLeaderboardInfo(const std::string& pointsTerm, const Rows& myTeam, const std::optional<Rows>& enemyTeam);
  void SetRewardInfo(std::vector<Reward> rewards);
  void SetPlayerInfo(const ValueList& values);
  void ShowResult(TDMResult result);
  /// Counts for the rows that are there already, too.
  void SaveMatchResult(TDMResult result);
  void ShowScore(int ours, int theirs);
  /// Those of the match, and as many as the room takes.
  void UpdateCountPlayers();
  void UpdateCountPlayers(int count, int maximum);

 private:
  void FillLists();
  void ScrollToMe(const Ref<PlayersInfoScroll>& list, const Rows& rows);

  Rows _myTeam;
  std::optional<Rows> _enemyTeam;
  std::pair<Ref<PlayersInfoScroll>, std::size_t> _myPlace;  // as it was shown last
};
