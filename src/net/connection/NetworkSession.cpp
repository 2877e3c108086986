/*
 * Keeps the player connected and brings him back into a match after the link was lost. Wake
 * subscribes to the network's events, and these callbacks drive the rest: OnConnectionLost saves
 * the match in _before and starts TryReconnectToRoom, while OnJoinFailed chooses between another
 * try, making the room anew and giving up. sessionState decides whether a loss concerns a match,
 * and _isReconnect marks the way back. Leaving goes through LeaveRoom, which resets this state and
 * stops the routines.
 */
#include "net/connection/NetworkSession.h"

#include <algorithm>
#include <array>

#include "backend/bundles/AssetBundleCommander.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/Log.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/start/PlatformComponents.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "hud/messages/MessageWindow.h"
#include "hud/windows/GameInfoWindow.h"
#include "lobby/options/ControlsPositionsSaver.h"
#include "lobby/profile/LevelUI.h"
#include "lobby/widgets/Dialogs.h"
#include "match/GameController.h"
#include "match/deathmatch/LocalRound.h"
#include "match/deathmatch/TDMManager.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/PVPManager.h"
#include "match/rounds/RoomTimer.h"
#include "match/teams/TeamController.h"
#include "modes/royale/BrawlfieldsController.h"
#include "modes/royale/PlaneController.h"
#include "modes/royale/UnfinishedRoyale.h"
#include "tutorial/firstmatch/GamePlayTutorialManager.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE(NetworkSession, Component) {
  OPERATION(ConnectToScene);
  OPERATION(NotConnectedToNet);
  OPERATION(InitLevel);
}

thread_local Ref<NetworkSession> NetworkSession::instance;
thread_local Event<> NetworkSession::OnCreateMyPlayer;
thread_local Event<> NetworkSession::OnCreateAllPlayer;
thread_local Event<> NetworkSession::OnDisconnect;
thread_local Event<> NetworkSession::OnReconnect;
thread_local Event<> NetworkSession::OnMatchLost;
thread_local Event<NetPlayer&> NetworkSession::OnChangeMaster;
thread_local std::string NetworkSession::roomPassword;
thread_local bool NetworkSession::_isReconnect = false;
thread_local double NetworkSession::_awaitsOthersUntil = 0;
thread_local TypeGame NetworkSession::_chooseTypeGame{};

namespace {

constexpr std::string_view keyOfToken = "RoomServiceToken";

/// A connection that is lost on the way into a match leads back from there.
bool IsOutsideOfMatches() {
  constexpr std::array scenes{"FirstLoading", "Services", "Lobby", "LoadingGame", "LoadingMenu"};
  return std::ranges::find(scenes, Scenes::Active()) != scenes.end();
}

}  // namespace

void NetworkSession::Wake() {
  // A second session removes itself before it subscribes, so that no event is answered twice.
  if (instance) return Destroy(object);
  instance = this;
  object.Persist();
  Network::connected.Add(this, [] { ZAVStorage::Set<std::string>(keyOfToken, Network::Token(), true); });
  Network::lobbyJoined.Add(this, &NetworkSession::OnLobbyJoined);
  Network::disconnected.Add(this, &NetworkSession::OnDisconnected);
  Network::connectionLost.Add(this, &NetworkSession::OnConnectionLost);
  Network::roomJoined.Add(this, &NetworkSession::OnRoomJoined);
  Network::createFailed.Add(this, &NetworkSession::OnCreateFailed);
  Network::joinFailed.Add(this, &NetworkSession::OnJoinFailed);
  Network::searchFailed.Add(this, &NetworkSession::OnSearchFailed);
  Room::masterChanged.Add(this, &NetworkSession::OnMasterChanged);
  Room::playerLeft.Add(this, &NetworkSession::OnPlayerLeft);
  settings::gameModeChange.Add(this, &NetworkSession::OnOfflineModeChanged);
  // Connects only if _canConnectToNet is already set; otherwise OnConnectToNet makes the first
  // attempt.
  ConnectToNet();
  StartRoutine(SettleUnfinishedMatch());
}

void NetworkSession::OnPause(bool isPaused) {
  if (!IsEnabled()) return;
  Network::SetKeptAlive(!isPaused);
  // On the way into a match the room waits for its scene.
  if (!isPaused && !settings::offlineMode() && !moveToScene.IsRunning()) Network::ResumeRoom();
}

// The flag also covers the time when the link is back but the way into the room is not finished.
bool NetworkSession::IsCutOff() { return _isReconnect || Network::IsCutOff(); }

/// Mostly the link finds another way soon, and he goes on from where he stood.
void NetworkSession::Update() {
  const bool isLooking = Network::IsCutOff() && !IsOnlyWatching();
  // The exchange lets the panel be switched only when the state changes. On the way back into a
  // room the panel is left alone, and _isLooking keeps its value.
  if (_isReconnect || std::exchange(_isLooking, isLooking) == isLooking) return;
  if (MessageWindow::instance && MessageWindow::instance->panelReconnect)
    MessageWindow::instance->panelReconnect->SetActive(isLooking);
}

// The deadline can only come nearer. If it is 110 and all are back at 100, it becomes 101; a call
// at 100.5 keeps 101, so asking often does not prolong the wait.
bool NetworkSession::AwaitsOthers() {
  constexpr double untilHeardOf = 1;  // how they stand
  if (!instance || std::ssize(GameController::Players()) >= instance->_before.players)
    _awaitsOthersUntil = std::min(_awaitsOthersUntil, Network::Time() + untilHeardOf);
  return Network::Time() < _awaitsOthersUntil;
}

void NetworkSession::OnMasterChanged(NetPlayer& master) { OnChangeMaster(master); }

// --- Connecting ---

void NetworkSession::OnConnectToNet() {
  _canConnectToNet = true;
  // After a crash his character still stands in a match, and goes as he greets the service.
  Network::SetToken(ZAVStorage::Get<std::string>(keyOfToken));
  ConnectToNet();
}

void NetworkSession::ConnectToNet() {
  if (_canConnectToNet) Network::Connect(settings::verConnectNet);
}

void NetworkSession::OnOfflineModeChanged() {
  if (!settings::offlineMode()) Network::SetOffline(ForcedOfflineSwitch::isEnable);
}

void NetworkSession::ConnectToScene() { sessionState = NetworkSessionState::Game; }

void NetworkSession::NotConnectedToNet() {
  sessionState = NetworkSessionState::None;
  // Repeated losses must not start a second loop that connects beside the first.
  if (!_connecting.IsRunning()) _connecting = StartRoutine(TryConnectToNet());
}

Routine NetworkSession::TryConnectToNet() {
  constexpr float intoMatch = 2;  // others wait for him there
  while (!Network::IsConnected()) {
    ConnectToNet();
    co_await Seconds(_isReconnect ? intoMatch : TIME_FOR_RECCONECT);
  }
}

// Joining the lobby ends the attempts to connect, but within a match it is only a stop on the way
// to the room, so _isReconnect stays. The state, which NotConnectedToNet had set to None, becomes
// Game again there, so that a further loss or refusal is still handled as one of a match.
void NetworkSession::OnLobbyJoined() {
  _connecting.Stop();
  if (IsOutsideOfMatches()) {
    sessionState = NetworkSessionState::Lobby;
    _isReconnect = false;
  } else if (sessionState == NetworkSessionState::None) {
    sessionState = NetworkSessionState::Game;
  }
}

void NetworkSession::OnDisconnected() {
  // Must come before NotConnectedToNet, which resets the state. A further disconnect before the
  // lobby is joined therefore raises no second event.
  if (sessionState == NetworkSessionState::Game) OnDisconnect();
  NotConnectedToNet();
}

// --- Coming back into a match ---

void NetworkSession::OnConnectionLost(const std::string& cause) {
  Log::Warning(cause);
  if (!IsEnabled() || settings::offlineMode() || GamePlayTutorialManager::isActive) return;
  // A loss on the way into a match for the first time gives it up, while one on the way back goes
  // on below.
  if ((_isMoving || moveToScene.IsRunning()) && !_isReconnect) return GiveUpMatch();
  if (sessionState != NetworkSessionState::Game) return HideIndicator();
  // There is no way back into such a match. The room is left without the exit to the menu.
  if (BrawlfieldsController::instance && BrawlfieldsController::instance->IsPaid()) return LeaveRoom(false);

  // LeaveLostMatch pays by this time, so the time spent on coming back does not count.
  _netTimeBeforeDisconnet = Network::Time();
  _isReconnect = true;
  // At zero the first try starts without a pause.
  countConnectToRoom = 0;
  if (const Ref<PVPManager> rounds = PVPManager::instance) rounds->ResetRoundCount();
  // Has to come before the lines below that take him out of the car and clear his team, since both
  // are saved.
  SaveInfoBeforeDisconnect();
  if (const Ref<GameController> match = GameController::instance) {
    if (!IsOnlyWatching()) match->hideAllPanels();
    match->SwitchInterface(false);
    match->listPlayers.clear();
  }
  _reconnectToRoom.Stop();  // a loss on the way back has all tries before it
  _reconnectToRoom = StartRoutine(TryReconnectToRoom());
  if (const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer()) {
    if (player->CurrentCar()) player->GetOutOfCar(false);
    player->RemoveAllGrenade();
  }
  TDMManager::SetMyTeam(Team::None);
  if (ControlsPositionsSaver::instance) ControlsPositionsSaver::instance->HideThis();
  if (MessageWindow::instance && !IsOnlyWatching()) MessageWindow::instance->showPanelReconnect();
  Network::ResumeRoom();
}

/// The player has no character in it yet.
void NetworkSession::GiveUpMatch() {
  OnMatchLost();
  // The exit to the menu is not asked for, because the lobby is loaded right here.
  LeaveRoom(false);
  StartRoutine(AssetBundleCommander::LoadSceneAsync("Lobby"));
}

void NetworkSession::SaveInfoBeforeDisconnect() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player || !Room::IsJoined()) return;  // broken again on the way back: what was saved then still holds
  const Ref<EntityBehavior> vehicle = player->CurrentCar();
  _before = {.room = Room::Name(),
             .roomProperties = Room::All(),
             .wasRoomListed = Room::IsListed(),
             .players = Room::PlayerCount(),
             .userId = NetPlayer::Me().UserId(),
             .position = player->object.Position(),
             .rotation = player->object.Rotation(),
             .team = player->localTeam(),
             .health = player->health(),
             .points = player->Points(),
             .deaths = player->DeathCount,
             .isDead = player->isDead(),
             .isDown = player->waitingResurrection,
             .resurrectionHealth = player->currentResurrectionHP(),
             .resurrections = player->resurrectionsCount - 1,
             .killer = player->lastDamagePlayerId,
             .vehicle = vehicle ? vehicle->viewId() : 0,
             .vehicleHealth = vehicle ? vehicle->health() : 0,
             .isInAir = player->inPlane || player->inParachute || player->isFreeFalling,
             .isInPlane = player->inPlane};
  // MakeRoomAnew gives these properties to the new room, so the state of the points goes along
  // with them.
  if (VictoryPointController::instance) VictoryPointController::instance->MoveInto(_before.roomProperties);
  // Only after the record is made, so that it still tells that he was in the plane.
  if (player->inPlane && PlaneController::instance) PlaneController::instance->GetOutFromPlane();
  if (const Ref<TeamController> teams = TeamController::OfMatch()) teams->OnRoomLost();
}

// An empty room name tells TryReconnectToRoom that there is no match to return to.
void NetworkSession::ClearAllInfoFromRoom() { _before = {}; }

// Asks each frame until the request to join is accepted. The routine then ends, and a refusal
// arrives through OnJoinFailed, which may start it again. Each start has its own 19 seconds, after
// a pause of 3 if a refusal came before.
Routine NetworkSession::TryReconnectToRoom() {
  constexpr float pause = 3, longest = 19;
  if (_before.room.empty()) co_return LeaveRoom(true);
  if (countConnectToRoom > 0) co_await Seconds(pause);  // it has just been refused
  const double end = Clock::RealTime() + longest;
  while (!JoinRoomName(_before.room)) {  // as soon as there is a link again
    if (Network::IsOutdated()) co_return GiveUpComingBack("Lobby/MatchIsOver");
    if (Clock::RealTime() > end) co_return GiveUpComingBack("Lobby/LinkLost");
    co_await NextFrame();
  }
}

bool NetworkSession::IsBattleRoyale() {
  return GameController::instance && GameController::instance->curTypeGame == TypeGame::Brawlfields;
}

// In a battle royale, having been dead at the loss or having the info window open is enough. In
// other modes the window must be open and the round ended.
bool NetworkSession::IsOnlyWatching() const {
  const Ref<GameInfoWindow> window = GameInfoWindow::instance;
  const bool isReading = window && window->holder && window->holder->IsActive();
  return IsBattleRoyale() ? _before.isDead || isReading : isReading && window->roundEnded;
}

void NetworkSession::OnJoinFailed(RoomRefusal code, const std::string&) {
  constexpr int mostRefusals = 5;
  if (!IsEnabled() || settings::offlineMode() || GamePlayTutorialManager::isActive) return;
  // On the way into a new match a refusal is no loss: another room of the same mode is looked for.
  if (_isMoving) return JoinRandomRoom(_chooseTypeGame, _wantedScene);
  if (code == RoomRefusal::Full) SayRoomIsFull();
  if (sessionState != NetworkSessionState::Game) return HideIndicator();
  // With the same user id as before the loss, a room that is not found means that the match is
  // over. With another id the room is made again from what was saved.
  if (code == RoomRefusal::NotFound && _isReconnect)
    return _before.userId == NetPlayer::Me().UserId() ? GiveUpComingBack("Lobby/MatchIsOver") : MakeRoomAnew();
  // Refusals one to five lead to another try, and the sixth gives up.
  if (++countConnectToRoom > mostRefusals) return GiveUpComingBack("Lobby/LinkLost");
  if (!_reconnectToRoom.IsRunning()) _reconnectToRoom = StartRoutine(TryReconnectToRoom());
}

/// The first one back does. For the others it is there, also where two try it at once.
void NetworkSession::MakeRoomAnew() {
  RoomSettings room = MatchRoom(_before.roomProperties.Get<TypeGame>("TypeGame"),
                                _before.roomProperties.Get<std::string>(ToText(TypeCustomProperties::NameLevel)));
  // The old name is what the others ask for on their own way back, so the room must carry it.
  room.name = _before.room;
  room.isListed = _before.wasRoomListed;
  // Replaces the properties as a whole, so that the match goes on from the saved state.
  room.properties = _before.roomProperties;
  Network::CreateRoom(room);
}

void NetworkSession::GiveUpComingBack(const char* reason) {
  OnMatchLost();
  const Ref<BrawlfieldsController> royale = BrawlfieldsController::instance;
  // An update ends it for all at once: nobody has come in last.
  const bool hasPlace = royale && royale->StartOfMatch() && !Network::IsOutdated();
  // Without a place in a royale he goes to the lobby and reads the reason there. With one he stays
  // in the scene, where his results are shown.
  if (!hasPlace) return LeaveLostMatch(ScriptLocalization::Get(reason));
  royale->GiveUp();
  if (MessageWindow::instance) MessageWindow::instance->hidePanelReconnect();
  LeaveRoom(false);  // his results lead on
}

void NetworkSession::StopComingBack() { LeaveByChoice(""); }
void NetworkSession::LeaveSlowMatch() { LeaveByChoice(ScriptLocalization::Get("Lobby/LeftForPing")); }
void NetworkSession::LeaveIdleMatch() { LeaveByChoice(ScriptLocalization::Get("Lobby/LeftForIdling")); }

void NetworkSession::LeaveByChoice(std::string text) {
  // On the way back the time of the loss is kept. Lost at 100 and left at 130, the match is still
  // paid as of 100.
  if (!_isReconnect) _netTimeBeforeDisconnet = Network::Time();
  LeaveLostMatch(std::move(text));
}

/// One message after the other.
static bool CanSayInLobby() {
  const Ref<WindowConfirmWindow>& window = WindowConfirmWindow::instance;
  return window && !window->IsOpen() && !LevelUpUI::IsActive() && Scenes::Active() == "Lobby";
}

// With no text and no cash the result stays empty, and LeaveLostMatch then shows no message. With
// no text but 50 earned, the sentence about the pay stands alone.
static std::string WithPay(const std::string& text, int cash) {
  if (cash <= 0) return text;
  return Join(text, text.empty() ? "" : " ", Fill(ScriptLocalization::Get("Lobby/PaidForLost"), {ToText(cash)}));
}

/// The round that he has played is paid all the same.
void NetworkSession::LeaveLostMatch(std::string text) {
  // What was paid is measured by the balance: from 200 to 250, the message speaks of 50.
  const int before = settings::CashCount();
  if (BrawlfieldsController::instance) BrawlfieldsController::instance->GiveUp();
  LocalRound::PayForLost(_netTimeBeforeDisconnet);
  text = WithPay(text, settings::CashCount() - before);
  // After the payment, because leaving can take the player out of the match's scene.
  LeaveRoom(true);
  if (!text.empty()) StartRoutine(SayInLobby(text));
}

/// Of the last run.
Routine NetworkSession::SettleUnfinishedMatch() {
  co_await Until{CanSayInLobby};
  // No value means that there was nothing to settle, so nothing is said. A value of zero still
  // brings the message, without the sentence about pay.
  if (const std::optional<int> cash = UnfinishedRoyale::Settle())
    StartRoutine(SayInLobby(WithPay(ScriptLocalization::Get("Lobby/ClosedInMatch"), *cash)));
}

// The text is taken by value, since the routine waits longer than the caller's string lives.
Routine NetworkSession::SayInLobby(std::string text) {
  co_await Until{CanSayInLobby};
  WindowConfirmWindow::instance->ShowInfoWindow(text, ScriptLocalization::Get("Lobby/Ok"), {});
}

void NetworkSession::LeaveRoom(bool exitToMenu) {
  ClearAllInfoFromRoom();
  // Set before the room is left, so that a disconnect following from it raises no OnDisconnect and
  // a lost link starts no way back.
  sessionState = NetworkSessionState::Lobby;
  Network::LeaveRoom();
  Network::ResumeRoom();
  HideIndicator();
  _isReconnect = _isMoving = false;
  isForceLoadScene = true;
  // TryReconnectToRoom can itself end up here when it gives up; it does so as its last step, with
  // nothing left to do afterwards.
  _reconnectToRoom.Stop();
  moveToScene.Stop();
  _joiningNext.Stop();
  _createAllPlayer.Stop();
  _catchUpWithRound.Stop();
  _beginning.Stop();
  // Comes last, so that the exit finds the session already reset and its routines stopped.
  if (exitToMenu && GameController::instance) GameController::instance->exitAfterDisconect();
}
