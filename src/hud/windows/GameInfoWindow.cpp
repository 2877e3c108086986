/*
 * Runs the screen that stands before a round and after it. GameWindowSettings hands over the
 * window for the game type through a callback, which may come later than the first request to fill
 * it. So _loadWindow is raised when a window is asked for and lowered when it arrives, and
 * everything meant for the window goes through Defer, which waits for that. The buttons then
 * start, restart or leave the round through GameController and the current mode. A small second
 * component at the end puts the team's result into a label.
 */
#include "hud/windows/GameInfoWindow.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/spectating/SpectatorController.h"
#include "controls/spectating/StaticCamerasController.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/Button.h"
#include "foundation/Team.h"
#include "foundation/TypeGame.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/ZAVStorage.h"
#include "hud/Showing.h"
#include "hud/results/RAVLOEndWindow.h"
#include "hud/scores/MechdropUI.h"
#include "hud/scores/PvPLeaderbord.h"
#include "hud/scores/TDMinfoUI.h"
#include "hud/windows/GameWindow.h"
#include "hud/windows/GameWindowSettings.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/rounds/CountPlayers.h"
#include "match/rounds/DefaultGameMode.h"
#include "modes/boostball/BoostballGameMode.h"
#include "modes/royale/BrawlfieldsController.h"
#include "progression/rewards/Reward.h"
#include "social/party/ConnectPartyController.h"
#include "social/party/PartyManager.h"

// The parts without Required may be absent from a scene. Those of them that are switched here go
// through SetShown, while the required ones are switched directly.
DESCRIBE(GameInfoWindow, Component) {
  FIELD(holder).Required();
  FIELD(hidebutton).Required();
  FIELD(restartButton).Required();
  FIELD(lobbyButton).Required();
  FIELD(KastilButtonObject).Required();
  FIELD(loadAnimation);
  FIELD(moneyPanel);
  FIELD(levelUI);
  FIELD(labelToStart);
  FIELD(standing);
  FIELD(mechdropUI).Required();
  FIELD(tdmInfoUI).Required();
  FIELD(timerBar).Required();
  OPERATION(Hide);
  OPERATION(RestartGame);
  OPERATION(BackToLobby);
  OPERATION(PlayAlone);
  OPERATION(KastilStartTimer);
  OPERATION(EnterSpectatorMode);
}

// Each thread has its own instance, so code on another thread does not see the one that Wake sets
// here.
thread_local Ref<GameInfoWindow> GameInfoWindow::instance;

DESCRIBE(GameResultWindow, Component) {
  FIELD(baseCaptured).Required();
  FIELD(_resultMatch).Required();
  OPERATION(Show);
  OPERATION(Hide);
}

namespace {

// Gives Team::None while there is no player yet, so the start window can be asked for before he
// appears.
Team TeamOfMyPlayer() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  return player ? player->localTeam() : Team::None;
}

}  // namespace

void GameInfoWindow::Wake() {
  instance = this;
  SetShown(moneyPanel, false);
  KastilSetActiveButtonTimer(true);
  TurnLoadAnimation(false);
  holder->SetActive(false);
  // In a free-for-all the mechdrop info keeps the state it has in the scene.
  if (!GameController::IsPlaying(GameTypes::FreeForAlls)) ShowMechdropInfo(false);
}

// --- Before and after a round ---

void GameInfoWindow::ShowStartGameWindow() {
  GameController& match = *GameController::instance;
  // Both are set before the window is asked for. Were _loadWindow raised after the call, a
  // callback that comes at once would lower it too early, and deferred requests would wait on.
  refreshLeaderboard = _loadWindow = true;
  roundEnded = false;
  GameWindowSettings::Instance().GetStartLeaderboard(match.curTypeGame, TeamOfMyPlayer(), *holder,
                                                     [this](GameWindow& window) { Receive(window); });
  if (StaticCamerasController::instance) StaticCamerasController::instance->ChangeCameraByStartRaund();
  TurnLoadAnimation(false);
  SetShown(levelUI, false);
  // Once Hide has begun a round, the window is still fetched and the camera still changed, but the
  // holder stays as it is. RestartGame clears the flag.
  if (startWindowHided) return;

  holder->SetActive(true);
  // This button begins the round, so it is offered only where the mode does not start by itself.
  hidebutton->SetActive(!match.CurrentGameMode().IsAutoStart());
  // In a deathmatch the restart button keeps the state it had.
  if (match.curTypeGame != TypeGame::deathmath) restartButton->SetActive(false);
  lobbyButton->SetActive(true);
}

void GameInfoWindow::ShowEndGameWindow(Team side) {
  SetShown(labelToStart, false);
  // roundEnded stays up until HideInterface takes it down, and tells it there that results were on
  // view.
  _loadWindow = roundEnded = true;
  GameWindowSettings::Instance().GetEndLeaderboard(GameController::instance->curTypeGame, side, *holder,
                                                   [this](GameWindow& window) {
                                                     // The flag is up just while Receive runs, so the
                                                     // final lists are asked for once. After that,
                                                     // UpdateScrollForCurrentGameMode returns early and
                                                     // leaves them alone until a start or restart raises
                                                     // the flag again.
                                                     refreshLeaderboard = true;
                                                     Receive(window);
                                                     refreshLeaderboard = false;
                                                   });
  if (StaticCamerasController::instance && !GameController::IsPlaying(TypeGame::Brawlfields))
    StaticCamerasController::instance->ActivateCamera(0, false);
  // The buttons come a tenth of a second after the camera's delay: a delay of 1.5 gives 1.6
  // seconds. Without a delay the wait is 0.
  Later(this, CameraDelay() > 0 ? CameraDelay() + 0.1f : 0, [this] { ShowEndButtons(); });
}

// The flag must fall here, or every deferred request would go on waiting. The lists are asked for
// last, when the new window is already in place.
void GameInfoWindow::Receive(GameWindow& window) {
  _currentWindow = window;
  _loadWindow = false;
  UpdateScrollForCurrentGameMode();
}

void GameInfoWindow::ShowEndButtons() {
  SetShown(levelUI, true);
  if (PvPLeaderbord::instance) PvPLeaderbord::instance->EnableLeaderboard(false);
  hidebutton->SetActive(false);
  restartButton->SetActive(false);
  lobbyButton->SetActive(true);
  // In these types the restart button returns after one second; in others it stays off here.
  if (GameController::IsPlaying(GameTypes::Clocked | TypeGame::race))
    Later(this, 1, [this] { restartButton->SetActive(true); });
  // A holder that is already up needs nothing more, and its load animation is left as it is.
  if (holder->IsActive()) return;
  Later(this, 0, [this] {
    holder->SetActive(true);
    TurnLoadAnimation(false);
  });
}

void GameInfoWindow::HideInterface() {
  // Reads and clears the flag in one step, so a second call does not count the same results again.
  const bool hasResults = std::exchange(roundEnded, false);
  const Ref<StaticCamerasController>& fixed = StaticCamerasController::instance;
  if (ChangeCameraUi::instance && (hasResults || (fixed && fixed->IsOn())))
    ChangeCameraUi::instance->Activate(CameraDelay(), false);
  TurnLoadAnimation(false);
  // The holder stays until the camera's delay is over. The controller is looked up anew inside, as
  // it may have gone by then.
  Later(this, CameraDelay(), [this] {
    ShowHolder(false);
    if (StaticCamerasController::instance) StaticCamerasController::instance->Reset(false);
  });
}

float GameInfoWindow::CameraDelay() { return StaticCamerasController::Delay(); }

void GameInfoWindow::ShowHolder(bool isShown) {
  holder->SetActive(isShown);
  SetShown(_currentWindow, isShown);
}

void GameInfoWindow::TurnLoadAnimation(bool isOn) { SetShown(loadAnimation, isOn); }

void GameInfoWindow::ShowMechdropInfo(bool show) { mechdropUI->object.SetActive(show); }

void GameInfoWindow::ShowTDMInfo(bool show) { tdmInfoUI->object.SetActive(show); }

void GameInfoWindow::KastilSetActiveButtonTimer(bool active) {
  KastilButtonObject->Find<Button>()->SetEnabled(active);
  KastilButtonObject->SetActive(active);
}

// Ends the wait that Hide has set, since the game time is not below 0.
void GameInfoWindow::ShowMiniMap() { _mapSince = 0; }

// If Hide was pressed at 10 seconds, the mark is 14: true at 13.9, false from 14 on.
bool GameInfoWindow::HoldsMapBack() const { return Clock::GameTime() < _mapSince; }

// --- For the window that is there, or comes next ---

RoutineHandle GameInfoWindow::Defer(Request request) { return StartRoutine(WaitForWindow(std::move(request))); }

// The request is taken by value because the routine outlives the call to Defer, and a reference
// would dangle after the first wait. An old window alone is not enough: while a new one loads,
// _loadWindow keeps the request back for it.
Routine GameInfoWindow::WaitForWindow(Request request) {
  while (!_currentWindow || _loadWindow) co_await NextFrame();
  request(*_currentWindow);
}

void GameInfoWindow::UpdateScrollForCurrentGameMode() {
  if (!refreshLeaderboard) return;
  DefaultGameMode& rules = GameController::instance->CurrentGameMode();
  GameWindow::Rows mine;
  std::optional<GameWindow::Rows> others;
  // In team types everyone whose last team is not mine goes to the second list. Elsewhere that
  // list stays without a value, which tells GameWindow to leave the enemy's list untouched.
  if (TDMManager::isTeamGameType()) {
    const auto isMate = [](const PlayerBehavior& player) { return player.LastLocalTeam() == TDMManager::MyTeam(); };
    mine = rules.GetPlayersList(isMate);
    others = rules.GetPlayersList(std::not_fn(isMate));
  } else {
    mine = rules.GetPlayersList();
  }
  ShowLists(rules.PointsTerm(), mine, others);
}

void GameInfoWindow::ShowLists(const std::string& pointsTerm, const GameWindow::Rows& mine,
                               const std::optional<GameWindow::Rows>& others) {
  // Stops an older request that may still wait, so that outdated rows cannot be written after
  // these. The lambda holds copies: the window gets the rows as they were at this call, not as
  // they are when it arrives.
  _updateLeaderboard.Stop();
  _updateLeaderboard = Defer([=](GameWindow& window) { window.SetLeaderboardInfo(pointsTerm, mine, others); });
}

// Unlike the lists, this request and those below keep no handle, so several that wait all run.
void GameInfoWindow::ShowReward(const std::vector<Reward>& rewards) {
  Defer([=](GameWindow& window) { window.SetRewardInfo(rewards); });
}

void GameInfoWindow::SetPlayerInfo(const ValueList& values) {
  Defer([=](GameWindow& window) { window.SetPlayerInfo(values); });
}

void GameInfoWindow::ShowResult(TDMResult result) {
  Defer([=](GameWindow& window) { window.ShowResult(result); });
}

void GameInfoWindow::SaveMatchResult(TDMResult result) {
  Defer([=](GameWindow& window) { window.SaveMatchResult(result); });
}

void GameInfoWindow::ShowScore(int ours, int theirs) {
  Defer([=](GameWindow& window) { window.ShowScore(ours, theirs); });
}

// --- Its buttons ---

void GameInfoWindow::Hide() {
  GameController::instance->CurrentGameMode().StartRound();
  GameController::instance->showWindowGame();
  TurnLoadAnimation(true);
  startWindowHided = true;
  // Keeps the map back for four seconds, unless ShowMiniMap ends that sooner.
  _mapSince = Clock::GameTime() + 4;
}

void GameInfoWindow::RestartGame() {
  if (ConnectPartyController::Instance().IsLeftBehind()) return BackToLobby();  // and after his leader
  restartButton->SetActive(false);  // who taps again and again would begin anew each time, and never play
  refreshLeaderboard = true;
  TurnLoadAnimation(true);
  // Battle royale restarts through its controller, and boostball is known by the class of its
  // mode. All else, also a battle royale without its controller, falls through to the mode's
  // RestartRound.
  if (GameController::IsPlaying(TypeGame::Brawlfields) && BrawlfieldsController::instance)
    BrawlfieldsController::instance->RestartGame();
  else if (auto* ballGame = dynamic_cast<BoostballGameMode*>(&GameController::instance->CurrentGameMode()))
    ballGame->RestartBoostball();
  else GameController::instance->CurrentGameMode().RestartRound();
  // From here on ShowStartGameWindow raises the holder again.
  startWindowHided = false;
}

void GameInfoWindow::BackToLobby() {
  ShowHolder(false);
  GameController::instance->exitToMenu();
}

void GameInfoWindow::PlayAlone() { BrawlfieldsController::instance->TestMode(); }

void GameInfoWindow::KastilStartTimer() { GameController::instance->KastilStartTimer(); }

// --- Battle royale ---

void GameInfoWindow::SetRAVLOScroll(int myPlace, int countPlayerStarted, int placeCash, int killCash, int damageCash,
                                    int kills, int expReward) {
  using Result = RAVLOEndWindow::WinnerLabel;
  restartButton->SetActive(true);
  // The window reads these by position, so their order must match what it expects. It differs from
  // the parameters: kills stand before killCash. Place 1 gives Winner, place 3 gives Lose.
  ShowRoyaleWindow({myPlace == 1 ? Result::Winner : Result::Lose, myPlace, countPlayerStarted, placeCash, kills,
                    killCash, damageCash, expReward});
}

void GameInfoWindow::SetRAVLOWaitOtherTeam() {
  restartButton->SetActive(false);
  ShowRoyaleWindow({RAVLOEndWindow::WinnerLabel::WaitTeam});
}

void GameInfoWindow::ShowRoyaleWindow(ValueList values) {
  _loadWindow = true;
  GameWindowSettings::Instance().GetEndLeaderboard(GameController::instance->curTypeGame, Team::One, *holder,
                                                   [=, this](GameWindow& window) {
                                                     // Does not go through Receive, so no leaderboard is
                                                     // asked for. The flag falls last, which lets the
                                                     // player's values go in ahead of requests that still
                                                     // wait.
                                                     _currentWindow = window;
                                                     window.SetPlayerInfo(values);
                                                     _loadWindow = false;
                                                   });
  holder->SetActive(true);
  if (BrawlfieldsController::instance) BrawlfieldsController::instance->gameIsStarted = false;
}

void GameInfoWindow::EnterSpectatorMode() {
  ShowHolder(false);
  // Only a battle royale with a party manager passes on the active players of the team; otherwise
  // the list is empty.
  const bool hasMates = GameController::IsPlaying(TypeGame::Brawlfields) && PartyManager::instance;
  SpectatorController::instance->EnterSpectatorMode(hasMates ? PartyManager::instance->activePlayersInMyTeam()
                                                             : SpectatorController::Players{});
}

void GameInfoWindow::OnExitSpectatorMode() {
  // EnterSpectatorMode hides the holder in any type, but only a battle royale brings it back here.
  if (GameController::IsPlaying(TypeGame::Brawlfields)) ShowHolder(true);
}

// --- GameResultWindow ---

void GameResultWindow::Show() {
  if (showing) return;
  ZAVStorage::Set<int>("GetawayResult", 0, true);
  baseCaptured->SetActive(false);
  Hide();
  ShowReward();
  // Must come last: Hide above switches the object off, and OnDisable clears this flag.
  showing = true;
}

void GameResultWindow::SetResult(TDMResult result) {
  // The result serves as the index, so the order must follow the values of TDMResult: value 1
  // picks Common/TeamLose. With None the old text stays, and a value past the end makes at()
  // throw.
  constexpr std::array terms{"Common/TeamWin", "Common/TeamLose", "Common/TeamDraw"};
  if (result != TDMResult::None) _resultMatch->text = ScriptLocalization::Get(terms.at(static_cast<int>(result)));
}
