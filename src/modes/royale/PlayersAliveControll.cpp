#include "modes/royale/PlayersAliveControll.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "engine/widgets/Label.h"
#include "foundation/TypeGame.h"
#include "match/GameController.h"
#include "match/rounds/DefaultGameMode.h"
#include "modes/royale/BrawlfieldsController.h"
#include "net/connection/NetworkSession.h"
#include "social/party/ConnectPartyController.h"
#include "social/party/PartyManager.h"

DESCRIBE(PlayersAliveControll, Component) { FIELD(countOfPlayers).Required(); }

thread_local Ref<PlayersAliveControll> PlayersAliveControll::instance;

static bool IsAlive() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  return me && !me->isDead();
}

void PlayersAliveControll::Wake() {
  instance = this;
  PlayerBehavior::OnDead.Add(this, [this](PlayerBehavior& player) { _lastFallen = player.ownerId(); });
}

void PlayersAliveControll::Start() {
  if (!GameController::IsPlaying(GameTypes::Royale)) object.SetActive(false);
}

/// Also for who is dead and watches.
void PlayersAliveControll::Update() {
  if (!NetworkSession::IsReconnect()) countOfPlayers->text = ToText(GetCountPlayersAlive());
}

int PlayersAliveControll::CountPlayerOrTeam() const {
  return BrawlfieldsController::IsForParties() ? GetCountTeamAlive() : GetCountPlayersAlive();
}

int PlayersAliveControll::GetCountPlayersAlive() const { return static_cast<int>(PlayersAlive().size()); }

int PlayersAliveControll::GetCountTeamAlive() const {
  std::set<int> parties;
  for (const Ref<PlayerBehavior>& player : PlayersAlive()) parties.insert(PartyOf(*player));
  return static_cast<int>(parties.size());
}

bool PlayersAliveControll::IsOfMySide(const PlayerBehavior& player) const {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  return me && (me.Get() == &player || (BrawlfieldsController::IsForParties() && PartyOf(player) == PartyOf(*me)));
}

bool PlayersAliveControll::IsMySideAlive() const {
  return std::ranges::any_of(PlayersAlive(), [this](const Ref<PlayerBehavior>& player) { return IsOfMySide(*player); });
}

bool PlayersAliveControll::HasMySideFallenLast() const {
  const int winner = NetworkSession::GetCustomProperties<int>(TypeCustomProperties::RavloWinner);
  const Ref<PlayerBehavior> player = GameController::instance->FindPlayer(winner);
  return player && PlayersAlive().empty() && IsOfMySide(*player);
}

/// That of the start: whoever takes another number later is still against it.
int PlayersAliveControll::NumberOf(const PlayerBehavior& player) const {
  const auto participant = _participants.find(player.GetIdParticipant());
  return participant == _participants.end() ? player.props->partyId : participant->second;
}

/// Everybody writes his own number: of those who have mine, only mates belong to my party. Who belongs to none is one
/// alone.
int PlayersAliveControll::PartyOf(const PlayerBehavior& player) const {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  const int party = NumberOf(player);
  const bool isStranger = me && party == NumberOf(*me) && !IsMate(player);
  return party >= 1 && !isStranger ? party : -player.viewId();
}

/// Or was, at the start: who quits leaves the party before his character leaves the match.
bool PlayersAliveControll::IsMate(const PlayerBehavior& player) const {
  const Ref<NetPlayer> owner = Room::Player(player.ownerId());
  return ConnectPartyController::Instance().IsMate(player.ownerId()) || (owner && _mates.contains(owner->UserId()));
}

std::vector<Ref<PlayerBehavior>> PlayersAliveControll::PlayersAlive() const {
  std::vector<Ref<PlayerBehavior>> players = GameController::Players();
  std::erase_if(players, [&](const Ref<PlayerBehavior>& player) {
    return player->HasDied() || (!_participants.empty() && !_participants.contains(player->GetIdParticipant()));
  });
  return players;
}

void PlayersAliveControll::Enrol() {
  for (const Ref<PlayerBehavior>& player : GameController::Players()) {
    int& party = _participants.try_emplace(player->GetIdParticipant(), -1).first->second;
    if (party < 1) party = player->props->partyId;  // some come before their number
    if (IsMate(*player)) _mates.insert(Room::Player(player->ownerId())->UserId());
  }
  if (BrawlfieldsController::IsForParties() && GetCountTeamAlive() == 1 && GetCountPlayersAlive() > 1)
    LetPartyFightItself();
}

/// There is nobody else, or they left before anybody could land.
void PlayersAliveControll::LetPartyFightItself() {
  BrawlfieldsController::instance->isEachForHimself = true;
  if (PartyManager::instance) PartyManager::instance->Disband();
  startedCountForLabel = GetCountPlayersAlive();
}

void PlayersAliveControll::SetNumberOfPlayersStarted() {
  Enrol();
  startedCountForLabel = CountPlayerOrTeam();
  if (_watchPlayersAlive.IsRunning()) return;
  // This one is switched off under an open map, and the match goes on.
  _watchPlayersAlive = BrawlfieldsController::instance->StartRoutine(WatchPlayersAlive());
}

Routine PlayersAliveControll::WatchPlayersAlive() {
  constexpr float graceSeconds = 3;  // the last shot is seen, and others may just be coming back into the room
  constexpr double enrolment = 5;    // some characters are late
  const double start = Network::Time();
  for (;; co_await NextFrame()) {
    if (Network::Time() < start + enrolment) Enrol();
    if (IsMySideAlive()) placeOfMySide = CountPlayerOrTeam();
    if (!IsDecided()) continue;
    co_await Seconds(graceSeconds);
    if (IsDecided()) break;
  }
  if (Room::IsMaster()) TellEnd();
  if (IsAlive()) GameController::instance->CurrentGameMode().EndRound();
}

/// Who is left may still die before the last of the others has read his place.
void PlayersAliveControll::TellEnd() const {
  const std::vector<Ref<PlayerBehavior>> alive = PlayersAlive();
  const int winner = alive.empty() ? _lastFallen : alive.front()->ownerId();
  NetworkSession::SetCustomProperties(TypeCustomProperties::RavloWinner, winner);
  NetworkSession::SetCustomProperties(TypeCustomProperties::EndBrawlfield, true);
}

bool PlayersAliveControll::IsDecided() const {
  return !BrawlfieldsController::instance->playAlone && !BrawlfieldsController::testModeRAVLO() &&
         PlayerBehavior::MyPlayer() && !NetworkSession::IsReconnect() && !NetworkSession::AwaitsOthers() &&
         CountPlayerOrTeam() <= 1;
}
