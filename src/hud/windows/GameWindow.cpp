/*
 * Fills the window that shows how a match stands or has ended: lists of players, rewards, personal
 * values, result and score. Each part is optional, and a window without one passes over what is
 * meant for it. The rows and the saved result are both kept, so the lists come out the same
 * whichever of the two arrives first.
 */
#include "hud/windows/GameWindow.h"

#include <algorithm>

#include "engine/core/content/Describe.h"
#include "engine/localisation/LocalisedLabel.h"
#include "engine/network/NetPlayer.h"
#include "engine/network/Room.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/ScrollView.h"
#include "foundation/TypeGame.h"
#include "hud/Showing.h"
#include "hud/results/TeamResult.h"
#include "hud/scores/PlayerInfoUI.h"
#include "hud/scores/PlayersInfoScroll.h"
#include "hud/scores/TDMinfoUI.h"
#include "match/GameController.h"
#include "match/rounds/CountPlayers.h"
#include "progression/levels/LevelManager.h"
#include "progression/rewards/Reward.h"
#include "progression/rewards/RewardsGrid.h"

DESCRIBE(GameWindow, Component) {
  FIELD(_myTeamLeaderboard);
  FIELD(_enemyTeamLeaderboard);
  FIELD(_rewardPanel);
  FIELD(_playerInfoUI);
  FIELD(_score);
  FIELD(_countLabel);
  FIELD(_windowResult);
  FIELD(_pointsHeadings);
}

namespace {

void FillScoreList(const Ref<PlayersInfoScroll>& list, const GameWindow::Rows& rows, bool showsMedals) {
  if (!list) return;
  list->ClearScroll();
  // Each row is a copy, so the medal does not get into the stored rows. A row that is already
  // marked as winner stays so.
  for (PlayerInfoPanelParams row : rows) {
    row.winner |= showsMedals;
    list->UpdatePlayerInfo(row);
  }
  list->grid->LayOut();
}

}  // namespace

void GameWindow::SetLeaderboardInfo(const std::string& pointsTerm, const Rows& myTeam,
                                    const std::optional<Rows>& enemyTeam) {
  for (const Ref<LocalisedLabel>& heading : _pointsHeadings) heading->SetTerm(pointsTerm);
  _myTeam = myTeam;
  _enemyTeam = enemyTeam;
  FillLists();
  UpdateCountPlayers();
}

void GameWindow::SaveMatchResult(TDMResult result) {
  saveResult = result;
  FillLists();
}

void GameWindow::FillLists() {
  // Medals go to my list on a win and to the enemy's on a loss; any other result adds none.
  FillScoreList(_myTeamLeaderboard, _myTeam, saveResult == TDMResult::Winner);
  if (_enemyTeam) FillScoreList(_enemyTeamLeaderboard, *_enemyTeam, saveResult == TDMResult::Loser);
  ScrollToMe(_myTeamLeaderboard, _myTeam);
  if (_enemyTeam) ScrollToMe(_enemyTeamLeaderboard, *_enemyTeam);
}

/// The list may be longer than its room. Who looks at others in it is not disturbed when somebody comes or leaves.
void GameWindow::ScrollToMe(const Ref<PlayersInfoScroll>& list, const Rows& rows) {
  const auto mine = std::ranges::find(rows, NetPlayer::Me().Number(), &PlayerInfoPanelParams::netOwnerId);
  if (!list || mine == rows.end()) return;
  const std::pair place(list, static_cast<std::size_t>(mine - rows.begin()));
  if (std::exchange(_myPlace, place) == place) return;
  // The first row gives 0 and the last gives 1: index 3 of 7 rows is 3 / 6 = 0.5. The lower bound
  // of 1 avoids a division by zero when mine is the only row.
  const float share = static_cast<float>(place.second) / std::max(1.0f, static_cast<float>(rows.size()) - 1);
  // The scroll waits until the list is active, as it may be filled while still hidden.
  When(list, [=] { return list->IsActive(); }, [=] { list->object.Find<ScrollView>()->SetDragAmount(0, share); });
}

/// At the last level experience counts for nothing.
void GameWindow::SetRewardInfo(std::vector<Reward> rewards) {
  if (LevelManager::CurrentLevel() == LevelManager::MaxLevel())
    std::erase_if(rewards, [](const Reward& each) { return each.rewardGroup == RewardGroups::Expiriance; });
  if (_rewardPanel) _rewardPanel->ShowRewards(rewards);
}

void GameWindow::SetPlayerInfo(const ValueList& values) {
  if (_playerInfoUI) _playerInfoUI->SetPlayerInfo(values);
}

void GameWindow::ShowResult(TDMResult result) {
  if (_windowResult) _windowResult->ShowResult(result);
}

void GameWindow::ShowScore(int ours, int theirs) {
  if (_score) _score->ShowPoints(ours, theirs);
}

void GameWindow::UpdateCountPlayers() {
  // Outside of a room there is no maximum to show, so the label keeps its text.
  if (GameController::instance && Room::IsJoined())
    UpdateCountPlayers(std::ssize(GameController::instance->listPlayers), Room::MaxPlayers());
}

void GameWindow::UpdateCountPlayers(int count, int maximum) {
  if (_countLabel) _countLabel->UpdateCountPlayers(count, maximum);
}
