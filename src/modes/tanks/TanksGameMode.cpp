/*
 * Leads the player through one battle and on to the next room. StartRound spawns him once the map
 * is loaded, or sends him on if the room's round index shows that its battle is over. GoOn does
 * the change of rooms and is reached from a late arrival, a restart or the wait after the results.
 */
#include "modes/tanks/TanksGameMode.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/network/Room.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "hud/Showing.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/rounds/PVPManager.h"
#include "match/rounds/RoomTimer.h"
#include "net/connection/NetworkSession.h"
#include "net/maps/MatchSettings.h"
#include "social/friends/FriendsUIGame.h"
#include "store/analytics/AnalyticsWrapper.h"

/// There is one battle in each room.
static bool IsBattleOver() { return Room::Get<int>(ToText(TypeCustomProperties::IndexRound)) > 0; }

void TanksGameMode::StartRound() {
  constexpr float beginning = 3;
  // Leaving is put off with a delay of 0, so the room is not left in the middle of starting the
  // round.
  if (IsBattleOver()) return void(Later(GameController::instance, 0, &GoOn));  // the others read its results
  TeamGameMode::StartRound();
  When(GameController::instance, &IsBattleOver, [] {
    constexpr float untilResults = 5;
    Later(GameController::instance, untilResults, [] {
      // Asked again after the 5 seconds, since he may be in a new room by then. Whoever has seen
      // the round end here stays with his results and goes on through RestartRound.
      if (IsBattleOver() && !GameInfoWindow::instance->roundEnded) GoOn();  // he had no part in it
    });
  });
  CoroutineRunner::Instance().StartRoutine(PVPManager::WaitForSectorsLoad([] {
    if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) {
      me->CancelRespawn();  // any sooner, and he may have no team yet
      me->FirstSpawn(beginning);
    }
    // Counted from the spawn and as long as its beginning, so the interface appears when those 3
    // seconds are over.
    LaterInRound(beginning, [] {
      if (GameInfoWindow::instance) GameInfoWindow::instance->HideInterface();
      GameController::instance->showWindowGame();
    });
  }));
}

void TanksGameMode::RestartRound() {
  TeamGameMode::RestartRound();
  if (FriendsUIGame::instance) FriendsUIGame::instance->CleanInvitePlayer();
  GoOn();
}

void TanksGameMode::EndRound() {
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_TANKS_MODE_KILLRATE);
  TeamGameMode::EndRound();
  RoomTimer::instance->VisibleRoomByTimer(false);
  Room::SetListed(false);  // nobody comes into a battle that is over
}

// The same test as in StartRound, so nobody is taken in who would be sent on at once.
bool TanksGameMode::TakesLatecomers() const { return !IsBattleOver(); }

void TanksGameMode::GoOn() {
  if (Room::IsJoined()) Room::SetListed(false);
  // The old room has to be left before the next one is sought. The listing is changed above while
  // he is still in it.
  NetworkSession::instance->LeaveRoom(false);
  NetworkSession::instance->JoinNextRoom(TypeGame::tanks);
}

std::string TanksGameMode::EndGameModeTitle() const { return ScriptLocalization::Get("Game_Common/tank_over"); }

Ref<MatchSettings> TanksGameMode::GetMatchSettings() const {
  // Null while there is no TDMManager, so callers have to be ready for that.
  return TDMManager::instance ? TDMManager::instance->matchSettings : nullptr;
}
