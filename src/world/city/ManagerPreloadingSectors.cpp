/*
 * Runs the first loading of a level and keeps its sectors matched to the view. StartCheck opens
 * it; loaded sectors report through SectorEndLoading, and Update asks again, until
 * proveritStatusLoading starts WaitPolShishki, which leads to OnCompleteFirstLoading. A level
 * without preloaded sectors goes to that last step at once. Update measures the sectors against
 * posPlayerV2, and CheckNearestScenes adds whole scenes by the same point.
 */
#include "world/city/ManagerPreloadingSectors.h"

#include "controls/camera/TPSCamera.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "foundation/CityScene.h"
#include "foundation/start/Device.h"
#include "foundation/storage/settings.h"
#include "foundation/widgets/ActivityIndicator.h"
#include "hud/messages/MessageWindow.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/rounds/PVPManager.h"
#include "net/connection/NetworkSession.h"
#include "world/city/ParametersLevel.h"
#include "world/map/MapWindow.h"

DESCRIBE_RECORD(PreloadSceneSettings) {
  FIELD(sceneName);
  FIELD(centerPoint);
  FIELD(radius);
}

DESCRIBE(ManagerPreloadingSectors, Component) { FIELD(scenesList); }

thread_local Ref<ManagerPreloadingSectors> ManagerPreloadingSectors::thisScript;

namespace {

Ref<SceneObject> OwnCharacter() { return GameController::instance ? GameController::instance->myPlayer : nullptr; }

Vector2 OnTheGround(Vector3 place) { return {place.x, place.z}; }

Routine AddScene(std::string name) {
  if (Scenes::IsKnown(name)) co_await Scenes::Load(name, Scenes::Mode::Additive);
}

/// The window of the scores may have been switched off in its scene, and then nobody knows it yet.
void WakeScores() {
  if (GameInfoWindow::instance) return;
  const std::vector<Ref<GameInfoWindow>> windows = Scenes::FindAll<GameInfoWindow>(Among::All);
  if (windows.empty()) return;
  GameInfoWindow::instance = windows.front();
  windows.front()->object.SetActive(true);
}

}  // namespace

void ManagerPreloadingSectors::Start() {
  if (settings::learningCompleted && MessageWindow::instance)
    MessageWindow::instance->SetVisiblePanelLoading(true, "zatichka");
}

// --- Following the view ---

void ManagerPreloadingSectors::Update() {
  constexpr std::size_t turnsInAFrame = 5;
  // Until this has run out, an empty listFirstLoadingSectors does not count as finished.
  if (timeDelayFirstLoading > 0) timeDelayFirstLoading -= Clock::FrameTime();
  else proveritStatusLoading();
  if (!OwnCharacter() || !ActivityIndicator::canClear) return;

  if (const Ref<TPSCamera> camera = GameController::instance->tpsCamera)
    posPlayerV2 = OnTheGround(camera->object.Position() + camera->object.Forward() * 10);
  // Each ground sector is measured in every such frame. Of 12 large objects only five are, so a
  // round takes three frames.
  Evaluate(TypeOfSector::Ground, dictionaryPreloadSectors[TypeOfSector::Ground].size());
  Evaluate(TypeOfSector::LargeObjects, turnsInAFrame);
  Evaluate(TypeOfSector::LowPriority, turnsInAFrame);
}

void ManagerPreloadingSectors::Evaluate(TypeOfSector type, std::size_t count) {
  const std::vector<Ref<PreloadSector>>& sectors = dictionaryPreloadSectors[type];
  std::size_t& cursor = _cursors[type];
  for (std::size_t step = 0; step < count && !sectors.empty(); ++step, ++cursor) {
    // The cursor lives on between frames, and the last step may have left it just past the end of
    // the list.
    if (cursor >= sectors.size()) cursor = 0;
    if (sectors[cursor]) sectors[cursor]->UpdateState(posPlayerV2);
  }
}

Routine ManagerPreloadingSectors::CheckNearestScenes() {
  constexpr float margin = 50;
  // Means that this watch has begun, not that a scene is there; proveritStatusLoading waits for
  // it.
  sceneLoaded = true;
  for (;; co_await NextFrame())
    for (PreloadSceneSettings& scene : scenesList) {
      // A zero point counts as not yet known, or scenes around the origin would be loaded before
      // there is a view.
      if (scene.loaded || posPlayerV2 == Vector2{}) continue;
      // With a radius of 100 a scene is asked for from a distance of 150. The mark is set before
      // loading, so later frames do not ask again.
      scene.loaded = (posPlayerV2 - scene.centerPoint).Length() <= scene.radius + margin;
      if (scene.loaded) Scenes::Load(scene.sceneName, Scenes::Mode::Additive);
    }
}

Routine ManagerPreloadingSectors::LoadNear(Vector2 place, std::vector<TypeOfSector> types) {
  std::vector<Ref<SectorCreate>> near;
  // UpdateState both sets a near sector loading and says that it is near, so only those are waited
  // for.
  for (const TypeOfSector type : types)
    for (const Ref<PreloadSector>& sector : dictionaryPreloadSectors[type])
      if (sector && sector->UpdateState(place)) near.push_back(sector->scriptSector);
  const double latest = Clock::RealTime() + 7;  // a slow device gets its match all the same
  const auto isMissing = [](const Ref<SectorCreate>& sector) { return sector && !sector->resourcesLoaded; };
  while (std::ranges::any_of(near, isMissing) && Clock::RealTime() < latest) co_await NextFrame();
}

// --- The first loading ---

void ManagerPreloadingSectors::StartCheck() {
  isFirstLoading = true;
  if (ParametersLevel::instance && ParametersLevel::instance->havePreloadSectors()) {
    StartRoutine(CheckNearestScenes());
    return;
  }
  GameController::instance->hideAllPanels();
  SetEnabled(false);
  // OnCompleteFirstLoading clears isFirstLoading right after this, so the routine only loads what
  // is near and does not complete a second time.
  StartRoutine(WaitPolShishki());
  OnCompleteFirstLoading();
}

void ManagerPreloadingSectors::SectorEndLoading(SectorCreate& curSect) {
  if (const Ref<PreloadSector> sector = curSect.object.FindAbove<PreloadSector>())
    sector->curStatus = statusSector::load;
  // MeshManager has already taken the sector off the list, so the last one to report finds it
  // empty.
  proveritStatusLoading();
}

void ManagerPreloadingSectors::proveritStatusLoading() {
  // Update asks this frame after frame; waitIsRunning keeps it from starting a second
  // WaitPolShishki beside the first.
  if (!isFirstLoading || waitIsRunning) return;
  if (listFirstLoadingSectors.empty() && sceneLoaded && timeDelayFirstLoading <= 0) StartRoutine(WaitPolShishki());
}

Routine ManagerPreloadingSectors::WaitPolShishki() {
  waitIsRunning = true;
  while (!OwnCharacter()) co_await NextFrame();
  const std::vector all{TypeOfSector::Ground, TypeOfSector::LargeObjects, TypeOfSector::LowPriority};
  // Takes up to seven seconds, and the pause below adds 2.5 more before the match may begin.
  co_await LoadNear(OnTheGround(OwnCharacter()->Position()), all);
  if (settings::offlineMode() && Scenes::Active() != "Tutorial") co_await AddScene("Level1_OfflineAdditive");
  if (!Device::isWeakDevice() && Scenes::Active() == cityScene) co_await AddScene("Lods_Level_1");
  co_await Seconds(2.5);
  waitIsRunning = false;
  // Not a second time: that would list a room again which was hidden meanwhile.
  if (isFirstLoading && !GameController::IsPlaying(TypeGame::race)) OnCompleteFirstLoading();
}

void ManagerPreloadingSectors::OnCompleteFirstLoading() {
  WakeScores();
  ActivityIndicator::activEnabled = false;
  if (GameController::IsPlaying(TypeGame::TDM | TypeGame::Zombie) || GameController::isDeathmatchGameType())
    GameController::instance->hideAllPanels();
  MapWindow::ResetBoundsMap();
  if (!settings::offlineMode() && settings::learningCompleted) Network::ResumeRoom();
  // From here on a SectorCreate no longer enters the list, and loads its blocks one after the
  // other.
  isFirstLoading = false;
  if (Room::IsMaster()) {
    if (NetworkSession::instance) NetworkSession::instance->SetVisibleRoom(true);
  } else if (PVPManager::instance) {
    PVPManager::instance->ReadyToTakeInfo();
  }
}
