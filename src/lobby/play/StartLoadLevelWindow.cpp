/*
 * Shows a map and starts it offline. PvpMapButton looks up the level and opens the window, which
 * keeps only the scene's name for the later start. Whether the map has deathmath settings decides
 * both what the window announces and which type of game LoadSelectedLevel starts, so the two
 * agree.
 */
#include "lobby/play/StartLoadLevelWindow.h"

#include "engine/core/content/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "foundation/CityScene.h"
#include "foundation/ZAVExtensions.h"
#include "net/connection/NetworkSession.h"
#include "net/maps/ManagerPVPLevels.h"
#include "net/matchmaking/ManagerSelectMap.h"
#include "progression/reputation/ReputationMapInfo.h"

DESCRIBE(StartLoadLevelWindow, Component) {
  FIELD(background).Required();
  FIELD(panel).Required();
  FIELD(mapPreview).Required();
  FIELD(levelName).Required();
  FIELD(BackgroundLock).Required();
  FIELD(BackgroundUnlock).Required();
  FIELD(BackgroundRespect).Required();
  FIELD(BackgroundElite).Required();
  FIELD(ButtonsLock).Required();
  FIELD(ButtonsUnlock).Required();
  FIELD(reputationBar).Required();
  FIELD(reputationLable).Required();
  FIELD(timerLable).Required();
  FIELD(rounds).Required();
  FIELD(freePlay).Required();
  OPERATION(HideWindow);
  OPERATION(LoadSelectedLevel);
}

DESCRIBE(PvpMapButton, Component) {
  FIELD(nameScene);
  FIELD(center);
  OPERATION(OnClick);
}

DESCRIBE(PVPmapLocalize, Component) {
  FIELD(mapManager).Required();
  OPERATION(MapLocalization);
}

thread_local Ref<StartLoadLevelWindow> StartLoadLevelWindow::instance;

void StartLoadLevelWindow::ShowWindow(const LevelsInfo& info, float reputationFill, const std::string& reputation,
                                      bool isElite, DistrictState dState) {
  // Must be set before HasRounds is asked below, which looks up this scene.
  _scene = info.nameScene;
  mapPreview->texture = info.Preview();
  levelName->text = info.ShownName();
  reputationBar->SetFillAmount(reputationFill);
  reputationLable->text = reputation;
  // Hidden until UpdateTimer brings a time, so none is left over from the map shown before.
  timerLable->object.SetActive(false);
  rounds->SetActive(HasRounds());
  freePlay->SetActive(!HasRounds());

  // Exactly one of the four backgrounds shows. Locked and captured come before elite: a captured
  // elite district gets BackgroundRespect. The buttons depend on the lock alone.
  const bool isLocked = dState == DistrictState::Locked, isCaptured = dState == DistrictState::Captured;
  BackgroundLock->SetActive(isLocked);
  BackgroundRespect->SetActive(isCaptured);
  BackgroundElite->SetActive(!isLocked && !isCaptured && isElite);
  BackgroundUnlock->SetActive(!isLocked && !isCaptured && !isElite);
  ButtonsLock->SetActive(isLocked);
  ButtonsUnlock->SetActive(!isLocked);
  panel->SetActive(true);
  background->SetActive(true);
}

void StartLoadLevelWindow::HideWindow() {
  background->SetActive(false);
  panel->SetActive(false);
}

void StartLoadLevelWindow::UpdateTimer(float seconds) {
  // The text drops fractions, so 61.7 is shown as 61 seconds. From 0.9 downwards the label
  // disappears.
  timerLable->object.SetActive(seconds > 0.9f);
  timerLable->text = ZAVExtensions::SecondsToTimeLong(Truncated(seconds));
}

bool StartLoadLevelWindow::HasRounds() const {
  return bool(ManagerPVPLevels::instance->GetMatchSettings(TypeGame::deathmath, _scene));
}

void StartLoadLevelWindow::LoadSelectedLevel() {
  NetworkSession::instance->PlayOffline(_scene, HasRounds() ? TypeGame::deathmath : TypeGame::Offline);
}

void PvpMapButton::OnClick() {
  const Ref<MapInfo> card = object.Find<MapInfo>();
  // On a card its current level counts, and nameScene is ignored.
  const LevelsInfo* level = ManagerPVPLevels::instance->GetLevelInfo(card ? card->curLevel.nameScene : nameScene);
  // An unknown map opens nothing, nor does the city.
  if (!level || level->nameScene == cityScene) return;
  if (center) center->SetLocalScale(Vector3::One);
  // The map also becomes the selected one if the card belongs to a ManagerSelectMap; elsewhere
  // only the window opens.
  if (const Ref<ManagerSelectMap> choice = object.FindAbove<ManagerSelectMap>(); choice && card)
    choice->SelectMap(*card);
  // No district is involved here, so the map appears unlocked, with an empty reputation bar.
  StartLoadLevelWindow::instance->ShowWindow(*level, 0, "", false, DistrictState::Unlocked);
}

void PVPmapLocalize::MapLocalization() {
  for (const Ref<MapInfo>& card : mapManager->arrMapInfo) card->ShowName();
}
