/*
 * Searches for, creates and joins rooms, and gives each new room the properties by which later
 * searches find it. JoinRandomRoom stores type and map and sends a search built by Filter; if that
 * fails, CreateWantedRoom makes a room from the stored choice. MatchRoom writes the keys C0 to C5
 * and Filter asks for them, so the two have to change together. Requests are dropped while the
 * network is not ready, which is why the routines started after leaving a room wait for it first.
 * _isFoundBySearch tells MoveToGameScene to replace an unplayable room with a new one.
 */
#include <algorithm>

#include "backend/bundles/AssetBundleTagInfoUi.h"
#include "backend/bundles/AssetBundleTagManager.h"
#include "engine/core/Scenes.h"
#include "engine/maths/Random.h"
#include "engine/network/Network.h"
#include "foundation/CityScene.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/start/PlatformComponents.h"
#include "foundation/storage/settings.h"
#include "lobby/controllerMenu.h"
#include "net/connection/NetworkSession.h"
#include "net/maps/BoilerManager.h"
#include "net/maps/ManagerPVPLevels.h"
#include "net/matchmaking/MatchmakingDistributor.h"
#include "progression/levels/LevelManager.h"
#include "social/party/ConnectPartyController.h"

namespace {

/// The lobby in which rooms are only found by a search.
constexpr const char* lobby = "Lobby";
// Filter can only ask for keys that are shown here, and JoinRoomName reads TypeGame from the
// lobby's list. TimeStartRoom and IndexRound are set by MatchRoom but left out, so only members
// see them.
const std::vector<std::string> roomPropsInLobby{"TypeGame",
                                                "NameLevel",
                                                "EndBrawlfield",
                                                "IsPartyRoom",
                                                "C0",
                                                "C1",
                                                "C2",
                                                "C3",
                                                "C4",
                                                "C5",
                                                MatchmakingKeys::PRIORITY_KEY,
                                                MatchmakingKeys::BOILER};

void ShowIndicator() {
  if (controllerMenu::thisScript) controllerMenu::thisScript->showIndicator(false);
}

/// In a battle royale each party is a side.
bool HasParties(TypeGame type) { return type == TypeGame::Brawlfields; }
// C2 and C3 are compared as text, so the room and the search must both spell them this way; "true"
// would not match "True".
std::string Flag(bool value) { return value ? "True" : "False"; }
/// A battle royale and free play take players of all levels.
int LevelBand(TypeGame type) {
  // 0 is the band they all share: MatchRoom writes it into the room whatever the level of its
  // maker.
  const bool isForAll = type == TypeGame::Brawlfields || type == TypeGame::normal;
  return isForAll ? 0 : BoilerManager::CurrentBoiler();
}

/// The maps of a type whose content is here. Searches have no way to write a quotation mark.
std::vector<std::string> PlayableScenes(TypeGame type) {
  // Strangers meet for free play in the city alone; the other maps are for rooms that somebody sets up.
  if (type == TypeGame::normal) return {cityScene};
  if (!ManagerPVPLevels::instance) return {};
  std::vector<std::string> scenes =
      ManagerPVPLevels::instance->GetNameScenes(type).value_or(std::vector<std::string>());
  // A quotation mark in a name would end the quoted text in SceneClause too early. A map without
  // its content could be found but not played.
  std::erase_if(scenes, [](const std::string& scene) {
    return scene.find('"') != std::string::npos || !AssetBundleTagManager::IsDownloadedNeedBundles(scene);
  });
  return scenes;
}

// Needs at least one map; JoinRandomRoom turns back before it gets here with none. Maps A and B
// give: AND ( C5 = "A" OR C5 = "B" ).
std::string SceneClause(const std::vector<std::string>& scenes) {
  if (scenes.size() == 1) return Join(" AND C5 =  \"", scenes.front(), "\"");
  std::string clause;
  for (const std::string& scene : scenes) clause += Join(clause.empty() ? " AND ( " : " OR ", "C5 = \"", scene, "\"");
  return clause + " )";
}

}  // namespace

// For a type numbered 3 without parties, band 2, level 7 and map A, outside the test scene: C0 = 3
// AND C1 = 2 AND C2 = "False" AND C3 = "False" AND C4 <= 7 AND C5 = "A". C4 is the level that the
// map demands, so the player's own is the upper limit.
std::string NetworkSession::Filter(TypeGame type, const std::vector<std::string>& scenes, std::optional<int> band) {
  return Join("C0 = ", static_cast<int>(type), band ? Join(" AND C1 = ", *band) : "", " AND C2 = \"",
              Flag(settings::isTestScene), "\" AND C3 = \"", Flag(HasParties(type)),
              "\" AND C4 <= ", LevelManager::CurrentLevel(), SceneClause(scenes));
}

void NetworkSession::HideIndicator() {
  if (controllerMenu::thisScript) controllerMenu::thisScript->hideIndicator();
}

void NetworkSession::SayRoomIsFull() {
  if (controllerMenu::thisScript) controllerMenu::thisScript->showMessage(ScriptLocalization::Get("Lobby/RoomFull"));
}

// --- Ways into a room ---

void NetworkSession::JoinRandomRoom(TypeGame chooseTypeGame, const std::string& scene) {
  if (ForcedOfflineSwitch::isEnable && controllerMenu::thisScript)
    return controllerMenu::thisScript->LoadAllOffline(chooseTypeGame, scene);
  if (!Network::IsReady()) return;
  // Kept for CreateWantedRoom, which runs when the search has failed and has no arguments of its
  // own.
  _chooseTypeGame = chooseTypeGame;
  _wantedScene = scene;
  std::vector<std::string> scenes = PlayableScenes(chooseTypeGame);
  // A named map stays only if it is playable here. Otherwise the list is empty, and the warning
  // comes instead of a search.
  if (!scene.empty()) std::erase_if(scenes, [&](const std::string& other) { return other != scene; });
  if (scenes.empty()) {
    if (AssetBundleTagInfoUi::instance)
      AssetBundleTagInfoUi::instance->OpenPanelWarningBundles(AssetBundleTagInfoUi::TypeWarningBundles::Scene);
    return;
  }
  Network::SearchRoom(
      {.lobby = lobby,
       .expected = {{"TypeGame", chooseTypeGame}, {"IsPartyRoom", HasParties(chooseTypeGame)}},
       .filter = Filter(chooseTypeGame, scenes,
                        MatchmakingDistributor::BoilerToAskFor(actualList(), LevelBand(chooseTypeGame), 0))},
      expectedUsers);
  // Set before the outcome is known: MoveToGameScene uses it up after a success, CreateWantedRoom
  // takes it back after a failure.
  _isFoundBySearch = true;
  ShowIndicator();
}

void NetworkSession::JoinNextRoom(TypeGame type) {
  ConnectPartyController& party = ConnectPartyController::Instance();
  if (party.HasFollowedHere() || !party.MayChooseMatch()) return LeaveRoom(true);  // from the lobby he follows
  party.ConnectInGame();
  _joiningNext = StartRoutine(SearchLater(type));
}

Routine NetworkSession::SearchLater(TypeGame type) {
  co_await Seconds(2);
  // JoinRandomRoom returns without a word when the network is not ready, and the search would be
  // lost.
  co_await Until{Network::IsReady};  // his link may have broken while he read his results
  JoinRandomRoom(type);
}

void NetworkSession::OnSearchFailed(RoomRefusal, const std::string&) {
  if (IsEnabled()) CreateWantedRoom();
}

Routine NetworkSession::CreateWantedRoomLater() {
  // MoveToGameScene starts this just before it leaves the unplayable room, and CreateNewRoom
  // refuses until the network is ready again.
  co_await Until{Network::IsReady};
  CreateWantedRoom();
}

void NetworkSession::CreateWantedRoom() {
  // A room of his own that proves unplayable is just left; with the flag still set,
  // MoveToGameScene would make one after another.
  _isFoundBySearch = false;
  if (_wantedScene.empty()) CreateNewRoom(_chooseTypeGame);
  else CreateNewRoom(_chooseTypeGame, _wantedScene);
}

void NetworkSession::CreateNewRoom(TypeGame typeGame) {
  if (typeGame == TypeGame::normal) CreateNewRoom(typeGame, cityScene);
  else if (ManagerPVPLevels::instance) CreateNewRoom(typeGame, ManagerPVPLevels::instance->GetRandomScene(typeGame));
}

bool NetworkSession::CreateNewRoom(TypeGame typeGame, const std::string& scene, const std::string& name) {
  // False means that nothing was sent. True is not yet a room: a refusal arrives later in
  // OnCreateFailed.
  if (!Network::IsReady()) return false;
  ShowIndicator();
  RoomSettings room = MatchRoom(typeGame, scene);
  room.name = name;
  // Replaces the OpenRoom that MatchRoom has set.
  if (!name.empty()) room.properties[MatchmakingKeys::PRIORITY_KEY] = PriorityRoom::Close;  // friends meet there
  return Network::CreateRoom(room, expectedUsers);
}

RoomSettings NetworkSession::MatchRoom(TypeGame typeGame, const std::string& scene) {
  constexpr int usualPlaces = 10, anyNumber = 0, mostPlaces = 255, endOfSeeds = 666'666'666;
  const Ref<MatchSettings> map =
      ManagerPVPLevels::instance ? ManagerPVPLevels::instance->GetMatchSettings(typeGame, scene) : nullptr;
  // The number has to fit into a byte: unclamped, 300 would become 44. A negative one becomes 0,
  // which MoveToGameScene takes as no limit.
  const int places = map ? map->GetMaxPlayerFromJSON(typeGame) : usualPlaces;
  return {.lobby = lobby,
          .maxPlayers = static_cast<uint8_t>(std::clamp(places, anyNumber, mostPlaces)),
          .properties = {{"NameLevel", scene},
                         {"TypeGame", typeGame},
                         {"IsPartyRoom", HasParties(typeGame)},
                         {"TimeStartRoom", Random::Shared().Range(0, endOfSeeds)},
                         {"IndexRound", 0},
                         {"C0", typeGame},
                         {"C1", LevelBand(typeGame)},
                         {"C2", Flag(settings::isTestScene)},
                         {"C3", Flag(HasParties(typeGame))},
                         {"C4", map ? map->GetNeededLevelToPlayFromJSON(typeGame) : 0},
                         {"C5", scene},
                         {MatchmakingKeys::PRIORITY_KEY, PriorityRoom::OpenRoom},
                         {MatchmakingKeys::BOILER, LevelBand(typeGame)}},
          .shownInLobby = roomPropsInLobby};
}

void NetworkSession::PlayOffline(const std::string& scene, TypeGame type) {
  // Both switches come before the room, because CreateNewRoom asks whether the network is ready.
  settings::updateOfflineMode(true);
  Network::SetOffline(true);
  CreateNewRoom(type, scene);
}

void NetworkSession::MoveToRoom(const std::string& name) {
  // Type and place are read before LeaveRoom, as the properties go with the room. They serve
  // CreateWantedRoom if the named room cannot be used.
  _chooseTypeGame = GetCustomProperties<TypeGame>(TypeCustomProperties::TypeGame);
  _wantedScene = _chooseTypeGame == TypeGame::normal ? Scenes::Active() : "";  // for free play one chooses the place
  LeaveRoom(false);
  ConnectPartyController::Instance().ConnectInGame();
  // With _isMoving, a failure to create the substitute room gives up the match; OnRoomJoined
  // clears it. The wait is kept in moveToScene, which OnRoomJoined stops before it starts the way
  // into the scene.
  _isMoving = _isFoundBySearch = true;
  moveToScene = StartRoutine(JoinLater(name));
}

// The name is taken by value, since the caller's string may be gone before the wait is over.
Routine NetworkSession::JoinLater(std::string name) {
  co_await Until{Network::IsReady};
  JoinRoomName(name, expectedUsers);
}

void NetworkSession::OnCreateFailed(RoomRefusal, const std::string&) {
  if (!IsEnabled()) return;
  if (_isReconnect) return void(JoinRoomName(_before.room));  // somebody else was faster to make it anew
  HideIndicator();
  if (_isMoving) GiveUpMatch();
}

bool NetworkSession::JoinRoomName(const std::string& name, const std::vector<std::string>& companions) {
  if (!Network::IsReady()) return false;
  settings::updateOfflineMode(false);
  // A room missing from the lobby's list leaves the last chosen type as it was.
  if (const std::optional<RoomEntry> room = GetRoomInfoByName(name); room && room->properties.Has("TypeGame"))
    _chooseTypeGame = room->properties.Get<TypeGame>("TypeGame");
  // Says only that the request went out; a refusal comes to OnJoinFailed.
  const bool isSent = Network::JoinRoom(name, companions);
  if (isSent) ShowIndicator();
  return isSent;
}

// --- Properties of the room ---

void NetworkSession::SetCustomProperties(TypeCustomProperties key, Value value) {
  Room::Set(ToText(key), std::move(value));
}

bool NetworkSession::ContainsKey(TypeCustomProperties key) { return Room::Has(ToText(key)); }

void NetworkSession::RemoveKeyCustomProperties(TypeCustomProperties key) { Room::Forget(ToText(key)); }

// --- The lobby's list ---

const std::vector<RoomEntry>& NetworkSession::actualList() { return Network::RoomList(); }

// Hands out a copy, which stays valid when the list changes, or nothing if no room has that name.
std::optional<RoomEntry> NetworkSession::GetRoomInfoByName(std::string_view name) {
  const auto found = std::ranges::find(actualList(), name, &RoomEntry::name);
  return found == actualList().end() ? std::nullopt : std::optional(*found);
}

void NetworkSession::SetVisibleRoom(bool isVisible) { Room::SetListed(isVisible); }
