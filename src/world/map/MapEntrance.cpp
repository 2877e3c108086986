/*
 * Lets the player leave for another map through an entrance in the world. MapEntrance tells by two
 * events when the own player comes and goes; MapEntranceWindow holds the map given to SetInfo and
 * shows what is on offer. Confirm holds a chosen step back while missions are running. The Enter
 * methods then either stay in the city or leave through LeaveMap, online by way of Transfer, which
 * looks for a room.
 */
#include "world/map/MapEntrance.h"

#include "backend/bundles/AssetBundleTagManager.h"
#include "backend/loading/SceneLoadBar.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "engine/physics/Collider.h"
#include "engine/picture/renderers/WorldText.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "foundation/CityScene.h"
#include "foundation/GameLayers.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"
#include "hud/messages/MessageWindow.h"
#include "lobby/controllerMenu.h"
#include "lobby/widgets/Dialogs.h"
#include "match/GameController.h"
#include "missions/story/ManagerMissions.h"
#include "net/connection/NetworkSession.h"
#include "store/adverts/VideoAdWrapper.h"

DESCRIBE(MapEntrance, Component) { FIELD(nameScene).Required().Term("PVP_map_info/"); }

DESCRIBE(RotateTextPVPPoint, Component) { FIELD(eulersPerSecond); }

DESCRIBE(RotateTextPVP, RotateTextPVPPoint) {
  FIELD(nameSceneRight).Required();
  FIELD(nameSceneLeft).Required();
}

DESCRIBE(MapEntranceWindow, Component) {
  FIELD(title).Required();
  FIELD(mapTexture).Required();
  FIELD(btnPVP);
  FIELD(btnPVPOff);
  FIELD(btnSendbox);
  FIELD(btnSendboxOff);
  FIELD(btnAdvanture);
  FIELD(btnAdvantureOff);
  FIELD(box).Required();
  OPERATION(GoToPVP);
  OPERATION(GoToSandbox);
  OPERATION(GoToAdvanture);
}

thread_local Event<const std::string&> MapEntrance::OnEnterMapTrigger;
thread_local Event<> MapEntrance::OnExitMapTrigger;

namespace {

bool IsInCity() { return Scenes::Active() == cityScene; }

void OfferChoice(const Ref<SceneObject>& button, const Ref<SceneObject>& refusal, bool isOffered) {
  SetShown(button, isOffered);
  SetShown(refusal, !isOffered);
}

void SetOffMyCharges() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me) return;
  me->ExplosionAllMine();
  me->ExplosionAllGrenade();
}

void LeaveMap(const std::string& respawnArea) {
  settings::SetAreaNameForRespawn(respawnArea, true);
  if (VideoAdWrapper::instance) VideoAdWrapper::instance->ShowAds(ADSLocation::TransilitionToThePost, false);
  SceneLoadBar::showHalfBar = false;
  MessageWindow::instance->SetVisiblePanelLoading(true, "");
  // Comes last, so that the area is stored and the loading panel is up before the connection goes.
  Network::Disconnect();
}

/// Into a room of that type on that map; where none is found in good time, to the lobby.
Routine Transfer(Ref<SceneObject> panel, std::string map, TypeGame type) {
  if (!Network::IsConnected()) MessageWindow::instance->ShowMessageNoConnection();
  while (!Network::IsConnected()) co_await NextFrame();
  // The panel also stands for the wish to go: once it is destroyed, the transfer is given up.
  // Being hidden does not count, as the next line hides it.
  if (!panel) co_return;
  panel->SetActive(false);
  // The area is the map to be entered when leaving the city, and otherwise the one being left.
  LeaveMap(IsInCity() ? map : Scenes::Active());
  settings::updateOfflineMode(false);

  // One limit for both waits: if the network is ready after 12 seconds, three are left to join a
  // room.
  const double latest = Clock::RealTime() + 15;
  while (!Network::IsReady() && Clock::RealTime() < latest) co_await NextFrame();
  if (!panel) co_return;
  NetworkSession::instance->isForceLoadScene = true;
  NetworkSession::instance->JoinRandomRoom(type, map);
  while (panel && !Room::IsJoined() && Clock::RealTime() < latest) co_await NextFrame();
  if (!panel || Room::IsJoined()) co_return;

  GameController::instance->exitAfterDisconect();
  // The lobby has to be there before it can show the message, and this wait has no limit.
  co_await Until{[] { return bool(controllerMenu::thisScript); }};
  co_await NextFrame();  // the lobby starts with its message hidden
  controllerMenu::thisScript->showMessage(ScriptLocalization::Get("Lobby/NoConnection"));
}

}  // namespace

// --- In the world ---

void MapEntrance::OnTriggerEnter(Collider& other) {
  if (other.object.Layer() != GameLayers::OwnPlayer) return;
  // Kept for Update, which ends the visit when this collider is switched off.
  _visitor = other;
  OnEnterMapTrigger(nameScene);
}

void MapEntrance::OnTriggerExit(Collider& other) {
  if (other.object.Layer() == GameLayers::OwnPlayer) EndVisit();
}

/// Who dies or boards a vehicle has his collider switched off, of which no trigger is told.
void MapEntrance::Update() {
  if (_visitor && !_visitor->IsActive()) EndVisit();
}

void MapEntrance::EndVisit() {
  // Forgotten first, so that Update does not report the end of the same visit again.
  _visitor = nullptr;
  OnExitMapTrigger();
}

// Scaled by the frame's time, so the speed does not depend on the frame rate: 90 a second makes
// 1.8 in 0.02 seconds.
void RotateTextPVPPoint::Update() { object.Turn(eulersPerSecond * Clock::RealFrameTime()); }

// It must stand below a MapEntrance, whose nameScene picks the text for both sides.
void RotateTextPVP::Start() {
  nameSceneRight->text = nameSceneLeft->text =
      ScriptLocalization::Get("PVP_map_info/" + object.FindAbove<MapEntrance>()->nameScene);
}

// --- The offer ---

void MapEntranceWindow::Wake() {
  SetShown(btnPVP, false);
  SetShown(btnPVPOff, false);
}

void MapEntranceWindow::OnEnable() {
  // Elsewhere both buttons stay hidden, as Wake left them.
  if (IsInCity()) SetPVPButton(true);
  // In the city sandbox and adventure are both refused; elsewhere offline play is offered the
  // sandbox and online play the adventure.
  SetSendboxButton(!IsInCity() && settings::offlineMode());
  SetAdvantureButton(!IsInCity() && !settings::offlineMode());
}

void MapEntranceWindow::SetInfo(const std::string& nameScene) {
  // EnterMatch goes by this, so SetInfo has to come before it.
  desireMap = nameScene;
  title->text = ScriptLocalization::Get("PVP_map_info/lb_text_LeaveBattle");
  mapTexture->object.SetActive(true);
  mapTexture->texture = Resources::Load<Texture>("ReputationMap/Icons/" + nameScene);
}

void MapEntranceWindow::SetPVPButton(bool active) { OfferChoice(btnPVP, btnPVPOff, active); }
void MapEntranceWindow::SetSendboxButton(bool active) { OfferChoice(btnSendbox, btnSendboxOff, active); }
void MapEntranceWindow::SetAdvantureButton(bool active) { OfferChoice(btnAdvanture, btnAdvantureOff, active); }

void MapEntranceWindow::Confirm(void (MapEntranceWindow::*go)()) {
  // Done before the question, so the money is saved whatever the answer.
  settings::SaveMoneyToStorager();
  if (!ManagerMissions::instance || !ManagerMissions::instance->ExistStartedMissions()) return (this->*go)();
  // The step is copied into the callback, because the parameter is gone by the time of the answer.
  box->Show("Game_Pause/lb_mission_prigress_lost", [this, go] { (this->*go)(); });
}

void MapEntranceWindow::EnterMatch() {
  // Without its bundles the map is refused and the window stays open.
  if (!AssetBundleTagManager::IsDownloadedNeedBundles(desireMap)) return MessageWindow::instance->ShowMapUnAvailable();
  // Run by the CoroutineRunner and not by this window, which Transfer hides before it goes on
  // through the change of maps.
  CoroutineRunner::Instance().StartRoutine(Transfer(object, desireMap, TypeGame::deathmath));
}

void MapEntranceWindow::EnterSandbox() {
  if (Scenes::Active() == "LoadingGame") return;
  // In the city there is nowhere to go, so the own charges are set off and the window closes.
  if (IsInCity()) SetOffMyCharges();
  else CoroutineRunner::Instance().StartRoutine(Transfer(object, cityScene, TypeGame::normal));
  object.SetActive(false);
}

void MapEntranceWindow::EnterAdventure() {
  object.SetActive(false);
  if (IsInCity()) return SetOffMyCharges();
  // Has to come before PlayOffline: it cuts the connection, and it stores the present scene as the
  // area to respawn in.
  LeaveMap(Scenes::Active());
  settings::keySelectScene = cityScene;
  NetworkSession::instance->PlayOffline(settings::keySelectScene);
}
