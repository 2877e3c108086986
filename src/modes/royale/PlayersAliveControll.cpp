#include "modes/royale/PlayersAliveControll.h"

#include <algorithm>
#include <set>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Room.h"
#include "engine/widgets/Label.h"
#include "foundation/TypeGame.h"
#include "match/GameController.h"
#include "match/rounds/DefaultGameMode.h"
#include "modes/royale/BrawlfieldsController.h"
#include "net/connection/NetworkSession.h"

DESCRIBE(PlayersAliveControll, Component) { FIELD(countOfPlayers).Required(); }

thread_local Ref<PlayersAliveControll> PlayersAliveControll::instance;

static bool IsAlive() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  return me && !me->isDead();
}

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

Routine PlayersAliveControll::WatchPlayersAlive() {
  constexpr float graceSeconds = 3;  // the last shot is seen, and others may just be coming back into the room
  for (;; co_await NextFrame()) {
    if (IsAlive()) {  // else the places of those who live on are not his business
      numberOfPlayersAlive = GetCountPlayersAlive();
      RefreshCountOfPlayerLabel();
    }
    if (!IsDecided()) continue;
    co_await Seconds(graceSeconds);
    if (IsDecided()) break;
  }
  if (Room::IsMaster()) NetworkSession::SetCustomProperties(TypeCustomProperties::EndBrawlfield, true);
  if (IsAlive()) GameController::instance->CurrentGameMode().EndRound();
}

void PlayersAliveControll::RefreshCountOfPlayerLabel() { countOfPlayers->text = ToText(numberOfPlayersAlive); }

bool PlayersAliveControll::IsDecided() const {
  return !BrawlfieldsController::instance->playAlone && !BrawlfieldsController::testModeRAVLO() &&
         PlayerBehavior::MyPlayer() && !NetworkSession::IsReconnect() && CountPlayerOrTeam() <= 1;
}
