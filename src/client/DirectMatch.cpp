/*
 * Takes the player from the start of the program into a match or the lobby. The static Enter makes
 * an object that outlives the change of scenes, ties it to the network's events and starts the
 * routine, which waits for the services and the configuration. After the routine asks for the
 * room, the events lead on: a room not found is created, one that exists meanwhile is joined, and
 * another refusal ends the game. The object destroys itself on reaching the lobby or a room.
 */
#include "client/DirectMatch.h"

#include <algorithm>
#include <stdexcept>

#include "backend/loading/SceneLoadBar.h"
#include "catalogue/products/ProductConfig.h"
#include "engine/core/Destroy.h"
#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Application.h"
#include "engine/network/Network.h"
#include "engine/widgets/Label.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/start/GameStart.h"
#include "foundation/storage/settings.h"
#include "net/connection/NetworkSession.h"
#include "net/maps/ManagerPVPLevels.h"

// The routine calls this by its name as text, so the two must stay the same.
DESCRIBE(DirectMatch, Component) { OPERATION(ShowNoServers); }

bool DirectMatch::IsMap(const std::string& scene) {
  // Compares with the settings of the maps, so the content that holds them has to be mounted
  // before.
  return std::ranges::any_of(Resources::LoadAll<MatchSettings>("Settings/Maps"),
                             [&](const auto& map) { return map->nameScene == scene; });
}

void DirectMatch::Enter(const std::string& room, const std::string& scene, TypeGame mode) {
  SceneObject& object = SceneObject::Create("straight into a match");
  // OpenFirstScene loads a scene right after this, and the object has to survive that.
  object.Persist();
  DirectMatch& way = object.Add<DirectMatch>();
  way._room = room;
  way._scene = scene;
  way._mode = mode;
  Network::connectFailed.Add(&way, &DirectMatch::OnConnectFailed);
  Network::joinFailed.Add(&way, &DirectMatch::OnJoinFailed);
  Network::createFailed.Add(&way, &DirectMatch::OnCreateFailed);
  Network::roomJoined.Add(&way, &DirectMatch::OnRoomJoined);
  way.StartRoutine(way.Enter());
}

Routine DirectMatch::Enter() {
  // The scene with the services is loaded only after the static Enter has returned, so the session
  // may not exist yet.
  co_await Until{[] { return bool(NetworkSession::instance); }};
  // The notice appears only if the configuration is not there when the delay is over; otherwise
  // the call is cancelled below.
  CallLater("ShowNoServers", 5);
  co_await GameStart::LoadConfiguration();
  CancelCalls("ShowNoServers");
  GameStart::Begin();
  co_await Until{[] { return ProductConfig::initialized; }};
  if (_scene == lobby) {
    Scenes::Load(lobby);
    co_return Destroy(object);
  }
  if (_room.empty()) co_return NetworkSession::instance->PlayOffline(_scene);
  NetworkSession::instance->OnConnectToNet();
  co_await Until{Network::IsReady};
  NetworkSession::instance->JoinRoomName(_room);
}

void DirectMatch::OnConnectFailed(const std::string& cause) {
  Log::Warning(cause, "; the game goes on trying");
  ShowNoServers();
}

void DirectMatch::ShowNoServers() {
  SceneLoadBar::instance->object.SetActive(true);
  SceneLoadBar::instance->hintContainer->SetActive(true);
  SceneLoadBar::instance->hintLable->text =
      ScriptLocalization::Get(Network::IsOutdated() ? "Common/OtherVersion" : "Start/NoServers");
}

void DirectMatch::OnJoinFailed(RoomRefusal code, const std::string& text) {
  // GiveUp throws, so the lines below run for a missing room alone.
  if (code != RoomRefusal::NotFound) GiveUp(text);
  // The test mode takes precedence over the wanted one wherever it has settings for this scene.
  if (ManagerPVPLevels::instance->GetMatchSettings(TypeGame::TestScene, _scene)) _mode = TypeGame::TestScene;
  if (!ManagerPVPLevels::instance->GetMatchSettings(_mode, _scene)) GiveUp(Join(_mode, " is not played on ", _scene));
  NetworkSession::instance->CreateNewRoom(_mode, _scene, _room);
}

void DirectMatch::OnCreateFailed(RoomRefusal code, const std::string& text) {
  if (code != RoomRefusal::Exists) GiveUp(text);
  // Two players may both be told that the room is missing and both try to create it; the one
  // refused with Exists joins the other's room.
  NetworkSession::instance->JoinRoomName(_room);  // another player was faster
}

void DirectMatch::OnRoomJoined() {
  // Names are chosen in the lobby.
  if (settings::tekName.empty()) settings::tekName = Join("Player ", NetPlayer::Me().Number());
  Destroy(object);
}

void DirectMatch::GiveUp(const std::string& why) const {
  Application::Quit();
  // The callers rely on not coming back from here, and the throw is what ensures it, since Quit
  // returns.
  throw std::runtime_error(Join("the room \"", _room, "\" cannot be entered: ", why));
}
