/*
 * Shows how two sides stand, as two numbers and as a divided bar. TDMinfoUI drives both: Refresh
 * starts with the component, updates the numbers, then the bar, and books its own next run, so
 * nobody has to report a change. Points come from VictoryPointManager, head counts from
 * ZombieController while there is one, and the two fills of the sky block from SkyBlockController.
 * TDMBarTimer stands apart and shows what it is given.
 */
#include "hud/scores/TDMinfoUI.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/network/Room.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "foundation/TypeGame.h"
#include "hud/Showing.h"
#include "hud/scores/PvPLeaderbord.h"
#include "hud/status/GameTimerUI.h"
#include "hud/windows/GameTopWindow.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/deathmatch/TeamExtensions.h"
#include "match/objectives/Participant.h"
#include "match/objectives/VictoryPointManager.h"
#include "modes/skyblock/SkyBlockController.h"
#include "modes/zombies/ZombieController.h"

DESCRIBE(TDMscore, Component) {
  FIELD(myTamScoreLabel).Required();
  FIELD(enemyTeamScoreLabel).Required();
  FIELD(counters);
  FIELD(bars);
  FIELD(aliesFill);
  FIELD(enemyFill);
  FIELD(myPlace);
  FIELD(leaderboardIcon);
  FIELD(gameTimerUI);
}

DESCRIBE(TDMNewBar, Component) {
  FIELD(_TDMbar).Required();
  FIELD(_enemyBar).Required();
  FIELD(_bar).Required();
  FIELD(_startPosition).Required();
  FIELD(_endPosition).Required();
  FIELD(_zombieColor);
}

DESCRIBE(TDMinfoUI, Component) {
  FIELD(score).Required();
  FIELD(tdmBar).Required();
  OPERATION(ShowLeaders);
}

DESCRIBE(TDMBarTimer, Component) {
  FIELD(_spriteFillAmount).Required();
  FIELD(_label).Required();
}

namespace {

int PointsOfTeam(Team team) { return VictoryPointManager::Instance().GetVictoryPoint(MatchTeam{team}); }
/// While an infection goes on, all want to know how many are left.
int ScoreOfTeam(Team team) {
  return ZombieController::instance ? ZombieController::instance->CountTeam(team) : PointsOfTeam(team);
}
// Whatever is not Team::One, no team included, gives Team::One.
Team OtherTeam(Team team) { return team == Team::One ? Team::Two : Team::One; }

}  // namespace

// --- Points ---

void TDMscore::Start() {
  // If one of these four is missing, the whole set-up is skipped, the leaderboard icon included.
  if (!aliesFill || !enemyFill || !bars || !counters) return;
  const bool isSkyBlock = GameController::IsPlaying(TypeGame::SkyBlock);
  counters->SetActive(!GameController::IsPlaying(TypeGame::race | TypeGame::CopsAndRobbers));
  bars->SetActive(isSkyBlock);
  // Both fills start empty, until UpdateScores gives them the islands' scores.
  if (isSkyBlock) aliesFill->fillAmount = enemyFill->fillAmount = 0;
  if (GameController::IsPlaying(TypeGame::CopsAndRobbers)) SetShown(leaderboardIcon, false);
}

void TDMscore::UpdateScores() {
  // Among zombies Team::Two comes first for everybody, whichever side he is on; elsewhere his own
  // team does.
  const Team first = GameController::IsPlaying(TypeGame::Zombie) ? Team::Two : TDMManager::MyTeam();
  if (PlayerBehavior::MyPlayer()) ShowPoints(ScoreOfTeam(first), ScoreOfTeam(OtherTeam(first)));
  const Ref<SkyBlockController>& islands = SkyBlockController::instance;
  // The numbers are written by now. What follows needs a team, since the islands' scores are
  // looked up by its colour.
  if (!islands || !aliesFill || !enemyFill || TDMManager::MyTeam() == Team::None) return;
  aliesFill->SetFillAmount(islands->GetScore(TeamExtensions::ColourOf(TDMManager::MyTeam())));
  enemyFill->SetFillAmount(islands->GetScore(TeamExtensions::ColourOf(TDMManager::enemyTeam())));
}

void TDMscore::ShowPoints(int first, int second) {
  // The check sits here so that direct callers are held to it too: outside a room, or in a mode
  // without team scores, the labels keep their text.
  if (!Room::IsJoined() || !GameController::IsPlaying(GameTypes::TeamScores)) return;
  myTamScoreLabel->text = ToText(first);
  enemyTeamScoreLabel->text = ToText(second);
}

void TDMscore::UpdatePlace(int place) {
  if (myPlace) myPlace->text = ToText(place);
}

// --- The bar ---

void TDMNewBar::Wake() {
  if (GameController::IsPlaying(TypeGame::Zombie)) _enemyBar->color = _zombieColor;
}

void TDMNewBar::ChangeTDMBar() { Divide(PointsOfTeam(TDMManager::MyTeam()), PointsOfTeam(TDMManager::enemyTeam())); }

// By points, in a zombie mode that runs without a ZombieController.
void TDMNewBar::ChangeZombieNewBar() { Divide(PointsOfTeam(Team::Two), PointsOfTeam(Team::One)); }

void TDMNewBar::ChangeZombieBar() { Divide(ScoreOfTeam(Team::Two), ScoreOfTeam(Team::One)); }

void TDMNewBar::Divide(int first, int second) {
  // The sum is a float, so that the division below keeps its fraction.
  const float sum = static_cast<float>(first) + second;
  // Points of 30 and 10 give 0.75. Before anybody has scored the sum is 0, and the bar is split in
  // the middle instead of dividing by it.
  const float share = sum == 0 ? 0.5f : first / sum;
  _TDMbar->SetFillAmount(share);
  // The marker goes the same share of the way, so at 0.75 it stands three quarters from start to
  // end and meets the edge of the fill.
  _bar->object.SetPosition(Lerp(_startPosition->Position(), _endPosition->Position(), share));
}

// --- Both ---

void TDMinfoUI::Refresh() {
  score->UpdateScores();
  // The controller is asked for before the mode, as its head counts take the place of points.
  if (ZombieController::instance) tdmBar->ChangeZombieBar();
  else if (GameController::IsPlaying(TypeGame::Zombie)) tdmBar->ChangeZombieNewBar();
  // Not an else: in a mode of TeamBattles the points of the player's own team have the last word
  // on the bar.
  if (GameController::IsPlaying(GameTypes::TeamBattles)) tdmBar->ChangeTDMBar();
  // Each run books one more, so a second call from elsewhere would start a second chain beside the
  // first.
  Later(this, 0.1f, [this] { Refresh(); });
}

// Without a value the call turns the board's state round.
void TDMinfoUI::ShowLeaders() { GameTopWindow::instance->pvpLeaderboard->SwitchListPlayers(); }

void TDMBarTimer::SetFillAmount(float percent) { _spriteFillAmount->SetFillAmount(percent); }

void TDMBarTimer::SetLabelText(const std::string& text) { _label->text = text; }
