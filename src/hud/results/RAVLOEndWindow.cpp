/*
 * Fills two result panels for the local player from figures that the caller has worked out.
 * RAVLOEndWindow is filled in two steps: InitRVLResult shows the outcome with the reward hidden,
 * then InitRAVLOReward reveals the reward. RAVLOEndGameWindow takes everything in one call to
 * SetRightProperties and adds up the total itself. Both offer the spectator button by the same
 * test, HasLivingMates.
 */
#include "hud/results/RAVLOEndWindow.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Room.h"
#include "engine/widgets/Label.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/Showing.h"
#include "hud/windows/GameInfoWindow.h"
#include "net/connection/NetworkSession.h"
#include "progression/rewards/RewardUI.h"
#include "social/party/PartyManager.h"

DESCRIBE(RAVLOEndWindow, Component) {
  FIELD(_playerName).Required();
  FIELD(_resultLabel).Required();
  FIELD(_containerReward).Required();
  FIELD(_rank).Required();
  FIELD(_kill).Required();
  FIELD(_placeInAlivePlayer).Required();
  FIELD(_calculate).Required();
  FIELD(spectatorButton).Required();
  OPERATION(EnterSpectatorMode);
}

DESCRIBE(RAVLOEndGameWindow, Component) {
  FIELD(playerNameLabel).Required();
  FIELD(winnerLabel).Required();
  FIELD(looserLabel).Required();
  FIELD(rankLabel).Required();
  FIELD(killsLabel).Required();
  FIELD(rewardLabel).Required();
  FIELD(rankPointsLabel).Required();
  FIELD(killPointsLabel).Required();
  FIELD(hitPointsLabel).Required();
  FIELD(myPlaceLabel).Required();
  FIELD(playersPlayedLabel).Required();
  FIELD(spectatorButton).Required();
}

namespace {

std::string NameOfMyPlayer() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  return me ? me->props->nickname : "";
}

bool HasLivingMates() {
  // The party is asked only inside a room and once its manager exists; otherwise the answer is no.
  return Room::IsJoined() && PartyManager::instance && PartyManager::instance->NotAloneInTheParty();
}

}  // namespace

void RAVLOEndWindow::OnEnable() { spectatorButton->SetActive(HasLivingMates()); }

void RAVLOEndWindow::Update() {
  // Checked every frame, since the match can end for everybody while this window is open, and
  // there is then nothing left to watch.
  const bool isOver = NetworkSession::GetCustomProperties<bool>(TypeCustomProperties::EndBrawlfield);
  spectatorButton->SetActive(!isOver && HasLivingMates());  // he may come back into the room
}

void RAVLOEndWindow::InitRVLResult(WinnerLabel result) {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  // Being in a party comes first, even for a dead player. Alone, a winner who is dead has merely
  // outlived the others.
  const char* won = HasLivingMates()     ? "Common/ravloPartyWin"
                    : me && me->isDead() ? "Common/ravloOutlived"
                                         : "Common/ravloWin";
  // The order must match the values of WinnerLabel: 0 shows nothing, 1 won, 2 lost, 3 waits for
  // the team. A value of 4 or more would make at() throw.
  const std::array terms{"", won, "Common/ravloLose", "Common/ravloWaitTeam"};
  object.SetActive(true);
  _playerName->text = NameOfMyPlayer();
  _containerReward->SetActive(false);
  const std::string term = terms.at(static_cast<int>(result));
  _resultLabel->text = term.empty() ? "" : ScriptLocalization::Get(term);
}

// Has to follow InitRVLResult, which hides the reward container and would overwrite the text set
// here for a lone starter.
void RAVLOEndWindow::InitRAVLOReward(int place, int startCount, int placePoints, int kills, int killPoints,
                                     int damagePoints, int expReward) {
  if (startCount == 1) _resultLabel->text = ScriptLocalization::Get("Common/ravloAlone");  // he has beaten nobody
  _containerReward->SetActive(true);
  _rank->text = ToText(place);
  _kill->text = ToText(kills);
  // Third of twenty reads #3/20.
  _placeInAlivePlayer->text = Join("#", place, "/", startCount);
  _calculate->InitResult(placePoints, killPoints, damagePoints, expReward);
}

void RAVLOEndWindow::EnterSpectatorMode() { GameInfoWindow::instance->EnterSpectatorMode(); }

// --- RAVLOEndGameWindow ---

void RAVLOEndGameWindow::Wake() {
  // Both start hidden because SetRightProperties only switches one on and never switches the other
  // off.
  SetShown(winnerLabel, false);
  SetShown(looserLabel, false);
}

void RAVLOEndGameWindow::OnEnable() { spectatorButton->SetActive(HasLivingMates()); }

void RAVLOEndGameWindow::SetRightProperties(int myPlace, int countPlayerStarted, int placeCash, int killCash,
                                            int damageCash) {
  playerNameLabel->text = NameOfMyPlayer();
  SetShown(myPlace == 1 ? winnerLabel : looserLabel, true);
  rankLabel->text = ToText(myPlace);
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  // Kills come from the player himself, not from the caller, and read 0 once he is gone.
  killsLabel->text = ToText(me ? me->Points() : 0);
  rankPointsLabel->text = ToText(placeCash);
  killPointsLabel->text = ToText(killCash);
  hitPointsLabel->text = ToText(damageCash);
  // Place 50, kills 30 and damage 20 give 100.
  rewardLabel->text = ToText(placeCash + killCash + damageCash);
  myPlaceLabel->text = Join("#", myPlace);
  playersPlayedLabel->text = Join("/ ", countPlayerStarted);
}
