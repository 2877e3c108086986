#include "modes/royale/PlayersAliveControll.h"

#include <algorithm>
#include <set>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "foundation/TypeGame.h"
#include "match/GameController.h"
#include "match/rounds/DefaultGameMode.h"
#include "modes/royale/BrawlfieldsController.h"
#include "net/connection/NetworkSession.h"

DESCRIBE(PlayersAliveControll, Component) { FIELD(countOfPlayers).Required(); }

thread_local Ref<PlayersAliveControll> PlayersAliveControll::instance;

void PlayersAliveControll::Wake() {
  instance = this;
  RefreshCountOfPlayerLabel();
}

void PlayersAliveControll::Start() {
  if (!GameController::IsPlaying(GameTypes::Royale)) object.SetActive(false);
}

int PlayersAliveControll::CountPlayerOrTeam() const {
  return BrawlfieldsController::IsForParties() ? GetCountTeamAlive() : GetCountPlayersAlive();
}

int PlayersAliveControll::GetCountPlayersAlive() const {
  return static_cast<int>(std::ranges::count_if(GameController::Players(),
                                                [](const Ref<PlayerBehavior>& player) { return !player->isDead(); }));
}

int PlayersAliveControll::GetCountTeamAlive() const {
  std::set<int> parties;
  for (const Ref<PlayerBehavior>& player : GameController::Players())
    if (!player->isDead()) parties.insert(player->props->partyId);
  return static_cast<int>(parties.size());
}

void PlayersAliveControll::SetNumberOfPlayersStarted() {
  startedCountForLabel = CountPlayerOrTeam();
  if (!_watchPlayersAlive.IsRunning()) _watchPlayersAlive = StartRoutine(WatchPlayersAlive());
}

/// Until the local player is dead: the places of those who live on are not his business.
Routine PlayersAliveControll::WatchPlayersAlive() {
  constexpr float graceSeconds = 3;  // he sees his last shot, and others may just be coming back into the room
  for (;; co_await NextFrame()) {
    const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
    if (!me) continue;
    if (me->isDead()) co_return;
    numberOfPlayersAlive = GetCountPlayersAlive();
    RefreshCountOfPlayerLabel();
    if (!IsDecided()) continue;
    co_await Seconds(graceSeconds);
    if (IsDecided()) break;
  }
  GameController::instance->CurrentGameMode().EndRound();
}

void PlayersAliveControll::RefreshCountOfPlayerLabel() { countOfPlayers->text = ToText(numberOfPlayersAlive); }

bool PlayersAliveControll::IsDecided() const {
  const Ref<BrawlfieldsController> match = BrawlfieldsController::instance;
  return match && match->gameIsStarted && !match->playAlone && !BrawlfieldsController::testModeRAVLO() &&
         !NetworkSession::IsReconnect() && CountPlayerOrTeam() <= 1;
}
