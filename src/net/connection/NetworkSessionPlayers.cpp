/*
 * Creates the player's character in a match scene that is already open and, after a lost
 * connection, puts it back as _before recorded it. InstantiatePlayer is the entry: it replaces an
 * old character, publishes name and id, creates the new one and then branches, to WaitLoadSectors
 * for a fresh start or to ReconnectPlayer for a return. ReconnectPlayer finds him a place through
 * PutBack and PutDown, and CatchUpWithRound follows a second later. The shared _isReconnect is
 * cleared at the end of InstantiatePlayer, so the later steps go by _before and
 * player.isReconnect.
 */
#include <algorithm>
#include <cmath>

#include "backend/ZAVServer.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraModeControl.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/network/Network.h"
#include "engine/physics/Physics.h"
#include "foundation/GameLayers.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"
#include "hud/messages/MessageWindow.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/GameController.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/PVPManager.h"
#include "match/rounds/RoomTimer.h"
#include "match/teams/PlayerSpawnPointsManager.h"
#include "match/teams/TeamController.h"
#include "modes/royale/PlaneController.h"
#include "net/connection/NetworkSession.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/PlayerPropsKeys.h"
#include "social/friends/FriendsController.h"
#include "vehicles/EntityBehavior.h"
#include "vehicles/SitPoint.h"
#include "weapons/equipping/WeaponManager.h"

namespace {

// Only the height counts, up or down: y = 501 is off, y = 500 is not, however far away x and z
// are. The {1000, 1000, 1000} where ReconnectPlayer puts an onlooker counts as off.
bool IsFarOffTheLevel(Vector3 place) { return std::abs(place.y) > 500; }

}  // namespace

// --- The player's character ---

void NetworkSession::InstantiatePlayer() {
  GameController& match = *GameController::instance;
  const bool isOnline = !settings::offlineMode();
  Vector3 position = PlayerBehavior::ParkingPlace;
  Quaternion rotation;
  // A character that is still here means a return even if the flag was not set. Its place is read
  // before it is destroyed, and the new one appears there.
  if (const Ref<PlayerBehavior> old = PlayerBehavior::MyPlayer()) {  // from before the connection was lost
    position = old->object.Position();
    rotation = old->object.Rotation();
    // CreateAllPlayer waits until the list is exactly as long as the room has players, so the old
    // character must not be counted beside the new one.
    match.removePlayerFromList(*old);
    Network::Destroy(old->object);
    _isReconnect = true;
  }
  if (isOnline && !_isReconnect) settings::IncreaseRoundCountForGameMode(TypeGame::OnlineSandbox, 1);

  // Whoever sees the character knows whose it is.
  NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), PlayerPropsKeys::nickname, settings::tekName);
  NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), PlayerPropsKeys::playerId, ZAVServer::idPlayer);
  // Both properties go out before the character is created; still queued, they could reach the
  // others after it.
  NetPlayer::Me().SendQueued();
  match.myPlayer = Network::Create("RealPlayer", position, rotation);
  match.playerScript = match.myPlayer->Find<PlayerBehavior>();
  match.weaponManagerScripts = match.myPlayer->Find<WeaponManager>();
  OnCreateMyPlayer();
  // A wait left over from an earlier call would raise OnCreateAllPlayer a second time.
  _createAllPlayer.Stop();
  _createAllPlayer = StartRoutine(CreateAllPlayer());

  PlayerBehavior& player = *PlayerBehavior::MyPlayer();
  player.props->startPVP = false;
  player.SetVisiblePlayerBesidesControl(false);
  if (isOnline && !Room::IsMaster() && PVPManager::instance) PVPManager::instance->ReadyToTakeInfo();
  if (match.curTypeGame == TypeGame::Brawlfields) player.FullHealthAndArmor();
  InviteFriends();

  // A newcomer starts without the entry of an earlier stay; one who returns keeps his.
  if (!_isReconnect) VictoryPointManager::Instance().RemoveKey(ZAVServer::idPlayer);
  if (_isReconnect) ReconnectPlayer();
  else _beginning = StartRoutine(WaitLoadSectors());
  if (MessageWindow::instance) MessageWindow::instance->hidePanelReconnect();
  // Not before the branch above, which reads it; IsReconnect() holds true up to here.
  _isReconnect = false;
}

void NetworkSession::InviteFriends() {
  if (!FriendsController::instance) return;
  std::vector<std::string>& friends = FriendsController::instance->IdsFrinedsInviteToBattle;
  if (!settings::offlineMode() && !GameController::IsPlaying(TypeGame::race) && !friends.empty())
    FriendsController::instance->InviteFriendToBattle(friends);
  // Cleared even where nobody was invited, offline or in a race, so that the list does not carry
  // over into a later match.
  friends.clear();
}

Routine NetworkSession::CreateAllPlayer() {
  // The numbers have to be equal: with 4 characters and 5 players it goes on waiting, and whoever
  // joins meanwhile is waited for too.
  co_await Until{[] {
    return Room::IsJoined() && GameController::instance &&
           std::ssize(GameController::instance->listPlayers) == Room::PlayerCount();
  }};
  co_await Seconds(0.5);
  if (GameController::instance)
    for (const Ref<EntityBehavior>& vehicle : GameController::instance->arrAllCar)
      if (vehicle->object.IsActive()) vehicle->ToggleTeleportParam(0.75f);
  co_await Seconds(0.5);
  OnCreateAllPlayer();

  // Only for one who sat in a vehicle when the link broke. Its view is looked up this late because
  // the others' objects have to be here first.
  const Ref<NetView> view = _before.vehicle != 0 ? NetView::Find(_before.vehicle) : nullptr;
  const Ref<EntityBehavior> left = view ? view->object.Find<EntityBehavior>() : nullptr;
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!left || left->sitPoints.empty() || IsFarOffTheLevel(left->object.Position())) co_return;  // it was put away
  if (me && !me->CurrentCar()) me->object.SetPose(left->sitPoints[0]->GetFreePoint(), Quaternion::Identity);
}

// --- Back after the connection was lost ---

void NetworkSession::ReconnectPlayer() {
  PlayerBehavior& player = *PlayerBehavior::MyPlayer();
  // False on a return to any other mode, so below and in PutDown it stands for a return to a
  // battle royale.
  player.isReconnect = IsBattleRoyale();
  // Until the master has told his side: else he would be sent home to it, unhurt.
  if (const Ref<TeamController> teams = TeamController::OfMatch()) teams->UpdateTeamPlayer(player, _before.team);
  if (!IsOnlyWatching()) PutBack(player);
  else if (!player.isReconnect) {  // between two rounds
    player.object.SetPosition({1000, 1000, 1000});
    Later(player, 0, [&player] { player.SetActiveComponentBesidesControl(false); });  // once he is set up
  } else if (_before.isDead) player.SetIsDead(true);
  player.SetPoints(_before.points);
  player.DeathCount = _before.deaths;
  player.lastDamagePlayerId = _before.killer;
  _catchUpWithRound = StartRoutine(CatchUpWithRound());
}

void NetworkSession::PutBack(PlayerBehavior& player) {
  GameController& match = *GameController::instance;
  if (CameraModeControl::instance) CameraModeControl::instance->OnRespawn();
  match.SwitchInterface(false);
  match.showWindowGame();
  const Ref<SceneObject> plane =
      _before.isInPlane && PlaneController::instance ? PlaneController::instance->plane() : nullptr;
  if (plane && plane->IsActiveSelf()) {
    Later(player, 0, [&player] {  // once he is set up
      player.SetActiveComponentBesidesControl(true);
      player.GetInPlane();
    });
    return player.SetHealth(_before.health);
  }
  // plane is null unless he sat in it, so the saved place of anybody else is left alone.
  if (plane) _before.position = plane->Position();  // where the last had to jump
  PutDown(player);
  player.SetHealth(_before.health);
  // No health has two meanings. With 0 and isDown he stays here, and CatchUpWithRound puts him
  // down again; with 0 and not isDown he starts afresh at a spawn point.
  if (player.health() > 0 || _before.isDown) return;
  const SpawnPoint point = player.SpawnPointsManager()->GetSpawnPoint();
  player.Respawn(point.position, point.rotation);
}

void NetworkSession::PutDown(PlayerBehavior& player) {
  // His new body stands there already, and maybe somebody else's.
  const LayerMask people = GameLayers::Of(GameLayers::OwnPlayer, GameLayers::OtherPlayer, GameLayers::CarHit);
  // From 2 above the saved place to 8 below it: saved at y = 20, it looks from 22 down to 12.
  // Without a hit the saved place stays as it is.
  const RayHit ground =
      Physics::CastRay(_before.position + Vector3::Up * 2, -Vector3::Up, 10, Layers::Queried() & ~people);
  if (ground) _before.position = ground.point;
  if (IsFarOffTheLevel(_before.position) && !player.isReconnect) {
    const SpawnPoint point = player.SpawnPointsManager()->GetSpawnPoint();
    _before.position = point.position;
    _before.rotation = point.rotation;
  }
  player.Respawn(_before.position, _before.rotation);
  // Ground within reach counts as landed, even if he was in the air when the link broke.
  if (player.isReconnect && _before.isInAir && !ground) FallOn(player);
}

void NetworkSession::FallOn(PlayerBehavior& player) {
  player.FreeFallStage();
  Later(player, 1, [&player] { player.ParachuteStage(true); });
}

Routine NetworkSession::CatchUpWithRound() {
  co_await Seconds(1);
  const Ref<GameInfoWindow> scores = GameInfoWindow::instance;
  if (scores && scores->holder->IsActive() && GameController::IsPlaying(TypeGame::deathmath))
    scores->UpdateScrollForCurrentGameMode();
  const bool hadMachine = GameController::IsPlaying(GameTypes::Armoured) && _before.vehicleHealth > 0;
  if (hadMachine && RoomTimer::instance && RoomTimer::instance->TimerIsStarted()) co_await DamageNewMachine();
  if (!_before.isDown) co_return;
  PlayerBehavior& player = *PlayerBehavior::MyPlayer();  // he was down, and is so again
  // The killer and the resurrection health are written after DieBy, so that whatever it sets of
  // them itself does not last.
  player.resurrectionsCount = _before.resurrections;
  player.DieBy(_before.killer);
  player.lastDamagePlayerId = _before.killer;
  player.SetCurrentResurrectionHP(_before.resurrectionHealth);
}

/// It takes the place of the one that went with his link.
Routine NetworkSession::DamageNewMachine() {
  constexpr double patience = 5;
  const double end = Clock::GameTime() + patience;
  co_await Until{[=] { return PlayerBehavior::MyPlayer()->CurrentCar() || Clock::GameTime() > end; }};
  const Ref<EntityBehavior> machine = PlayerBehavior::MyPlayer()->CurrentCar();
  // The lower value wins, so a return never repairs: 1000 new and 300 saved give 300, 200 new and
  // 300 saved give 200.
  if (machine) machine->SetHealth(std::min(machine->health(), _before.vehicleHealth));
}

// --- The others ---

void NetworkSession::OnPlayerLeft(NetPlayer& player) {
  // Keeps the list in step with the room's number of players, which CreateAllPlayer compares.
  if (GameController::instance) GameController::instance->removePlayerWithID(player.Number());
}
