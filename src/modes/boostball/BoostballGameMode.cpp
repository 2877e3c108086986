/*
 * Carries a ball match through its rounds on top of TeamGameMode: opening, ending, resetting and
 * reporting. A round opens with a loading animation and a first spawn, and the game screen follows
 * a little later. EndRound sets a flag on the match controller, and CanStartNow refuses as long as
 * that flag stands. The controller and some of the windows and managers may be absent, so they are
 * tested before use.
 */
#include "modes/boostball/BoostballGameMode.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/network/Room.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/rounds/GameRoundStatistic.h"
#include "modes/boostball/BoostballCotroller.h"
#include "social/friends/FriendsUIGame.h"
#include "store/analytics/AnalyticsWrapper.h"
#include "vehicles/EntityBehavior.h"

bool BoostballGameMode::CanStartNow() const {
  const Ref<BoostballCotroller> match = BoostballCotroller::instance;
  return TeamGameMode::CanStartNow() && !(match && match->inRestartWindow);
}

// StartRound of this class leads here, so the base version must be named in full; a virtual call
// would come back without end.
void BoostballGameMode::StartRoundWithAction(std::function<void()> onStart) {
  TeamGameMode::StartRound();
  if (GameInfoWindow::instance) GameInfoWindow::instance->TurnLoadAnimation(true);
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) me->FirstSpawn(2);
  // The window is looked up again in the callback, as it may have gone during the 2.5 seconds.
  LaterInRound(2.5f, [onStart = std::move(onStart)] {
    if (GameInfoWindow::instance) GameInfoWindow::instance->HideInterface();
    GameController::instance->showWindowGame();
    if (onStart) onStart();
  });
}

// Resets only the points of the player here; RestartBoostball calls the base's reset separately.
void BoostballGameMode::RestartRound() {
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) me->SetPoints(0);
}

void BoostballGameMode::RestartBoostball() {
  TeamGameMode::RestartRound();
  RestartRound();
  if (BoostballCotroller::instance) BoostballCotroller::instance->OnRestartGame();
  if (FriendsUIGame::instance) FriendsUIGame::instance->CleanInvitePlayer();
  if (TDMManager::instance) TDMManager::instance->Restart();
}

void BoostballGameMode::EndRound() {
  TeamGameMode::EndRound();
  if (BoostballCotroller::instance) BoostballCotroller::instance->inRestartWindow = true;
  for (const Ref<EntityBehavior>& vehicle : GameController::instance->arrAllCar)
    if (vehicle) vehicle->HideCrown();
}

float BoostballGameMode::PartTaken() const {
  constexpr float pushesForAll = 3;
  // Two pushes give 2 / 3, about 0.67; from three on the result stays at 1.
  return std::min(1.0f, static_cast<float>(GameRoundStatistic::Instance().BallPushes) / pushesForAll);
}

void BoostballGameMode::ReportRound() const {
  const std::string red = ToText(NetTeam::red), blue = ToText(NetTeam::blue);
  if (!Room::Has(red) || !Room::Has(blue)) return;
  // The first count is widened before adding, so the sum cannot overflow an int.
  const int64_t goals = int64_t{Room::Get<int>(red)} + Room::Get<int>(blue);
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_SKYBLOCKS_STATS, {{"Goals_count", ToText(goals)}});
}

std::string BoostballGameMode::EndGameModeTitle() const {
  return ScriptLocalization::Get("Game_Common/boostball_over");
}
