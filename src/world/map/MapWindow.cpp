/*
 * Swaps a small and a large map of the active scene and keeps the zoom of the large one. Wake
 * publishes this window and the large map, so it has to run before the buttons of UIWorldMap reach
 * for them. ShowWorldMap and hideWorldMap exchange the panels and the icon size, and worldMapShow
 * tells which of the two is up. Zoom passes between the slider's scale of 0 to 1 and the view's
 * own minZoom to maxZoom.
 */
#include "world/map/MapWindow.h"

#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Texture.h"
#include "engine/widgets/controls/Slider.h"
#include "engine/widgets/map/MapItem.h"
#include "engine/widgets/map/MapSheet.h"
#include "hud/Showing.h"
#include "hud/windows/GameInfoWindow.h"
#include "hud/windows/WindowManager.h"
#include "match/GameController.h"
#include "world/map/UIWorldMap.h"

DESCRIBE(ScenMapBounds, Asset) { FIELD(bounds); }

DESCRIBE(MapWindow, BaseWindow) {
  FIELD(panelMiniMap).Required();
  FIELD(miniMapView).Required();
  FIELD(miniMapSpan);
  FIELD(worldMapScreen).Required();
  FIELD(panelWorldMap).Required();
  FIELD(mapScript).Required();
  FIELD(sliderZoomWorldMap).Required();
  FIELD(stepZoom);
}

thread_local Ref<MapWindow> MapWindow::instance;

void MapWindow::Wake() {
  instance = this;
  // UIWorldMap declares this pointer but does not set it itself.
  UIWorldMap::instance = panelWorldMap;
  panelMiniMap->SetActive(true);
  mapScript->picture = Resources::Load<Texture>("MiniMaps/" + Scenes::Active());
}

/// The maps follow him, or whom he watches. The large one makes its icons one by one: here before anybody looks.
void MapWindow::Update() {
  for (const Ref<PlayerBehavior>& player : GameController::Players())
    if (player->iconMiniMap) player->iconMiniMap->isOwnPlayer = player == GameController::instance->TargetedPlayer();
  // Only while the large map is hidden, and then in one frame out of eight.
  if (!worldMapShow && Clock::FrameNumber() % 8 == 0) panelWorldMap->Refresh();
}

void MapWindow::ResetBoundsMap() {
  if (instance) Later(instance, 0.2f, [] { instance->FindBounds(); });
}

void MapWindow::FindBounds() {
  // Without bounds for this scene the ground stays as it was, and the zoom is still worked out
  // from it.
  if (const Ref<ScenMapBounds> level = Resources::Load<ScenMapBounds>("MiniMaps/Bounds/" + Scenes::Active())) {
    const Vector3 corner = level->bounds.Min(), size = level->bounds.Size();
    // A flat rectangle: its second axis is the world's z, and height is dropped.
    mapScript->ground = {corner.x, corner.z, size.x, size.z};
  }
  // With a span of 130, a level 520 wide gets zoom 4. One 200 wide would get about 1.54 and is
  // held at 2.
  miniMapView->zoom = std::max(mapScript->ground.width / miniMapSpan, 2.0f);
}

// --- The large map ---

void MapWindow::ShowWorldMap() {
  if (GameController::IsPlaying(TypeGame::deathmath | TypeGame::Zombie)) return;
  // The stick goes back to its centre as the map opens, but in a sprint it is left alone.
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer(); me && !me->tController->isPlayerInSprint())
    if (const Ref<ParaboloidJoystickUI> stick = me->tController->joyScript) stick->position = {};
  GameController::instance->hideAllPanels();
  WindowManager::instance->ShowWindow<MapWindow>();
  if (GameInfoWindow::instance && GameController::IsPlaying(GameTypes::TeamBattles))
    GameInfoWindow::instance->ShowTDMInfo(false);

  returnPositionWorldMap();
  setSizeIconsOnMap(60);
  panelMiniMap->SetActive(false);
  worldMapShow = true;
  worldMapScreen->SetActive(true);
}

void MapWindow::HideWorldMap() {
  if (instance) instance->hideWorldMap();
}

void MapWindow::hideWorldMap() {
  // A second call ends here, so hiding a map that is not up does not switch the minimap on.
  if (!std::exchange(worldMapShow, false)) return;
  worldMapScreen->SetActive(false);
  panelMiniMap->SetActive(true);
  if (GameInfoWindow::instance && GameController::IsPlaying(GameTypes::TeamBattles))
    GameInfoWindow::instance->ShowTDMInfo(true);
  // The sheet holds a single icon size, so the 60 set on opening has to be taken back.
  setSizeIconsOnMap(30);
}

void MapWindow::returnPositionWorldMap() { panelWorldMap->ResetPanning(); }

void MapWindow::setSizeIconsOnMap(int size) { mapScript->iconSize = size; }

float MapWindow::GetZoomWorldMap() const {
  return InverseLerp(panelWorldMap->minZoom, panelWorldMap->maxZoom, panelWorldMap->zoom);
}

void MapWindow::setZoomWorldMap(float val) {
  panelWorldMap->zoom = Lerp(panelWorldMap->minZoom, panelWorldMap->maxZoom, val);
}

void MapWindow::ZoomBy(float step) {
  // The step is in units of the view, the slider in fractions. Between zooms 1 and 5, a step of
  // 0.5 from 3 gives 3.5, which is 0.625 on the slider. Reading the value back keeps the zoom
  // equal to what the slider took.
  sliderZoomWorldMap->SetValue(InverseLerp(panelWorldMap->minZoom, panelWorldMap->maxZoom, panelWorldMap->zoom + step));
  setZoomWorldMap(sliderZoomWorldMap->Value());
}
