#include "progression/reputation/ReputationInterfaceController.h"

#include <algorithm>

#include "backend/config/JSONManager.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/network/Network.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/layout/CenterOnChild.h"
#include "engine/widgets/layout/ScrollView.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/Showing.h"
#include "lobby/controllerMenu.h"
#include "missions/story/ManagerMissions.h"
#include "progression/reputation/DistrictButtons.h"
#include "progression/reputation/MapDistrict.h"
#include "progression/reputation/ReputationManager.h"
#include "tutorial/course/TutorialManagerOld.h"

DESCRIBE_RECORD(MapDistrictSettings) {
  FIELD(sceneName);
  FIELD(districtAnchor);
  FIELD(districtBackground);
}

DESCRIBE(ReputationInterfaceController, Component) {
  FIELD(zoomOnAnimationFactor);
  FIELD(mapBackground).Required();
  FIELD(mapBackgroundCollider).Required();
  FIELD(scrollView).Required();
  FIELD(centerOnChild).Required();
  FIELD(centerMap).Required();
  FIELD(map).Required();
  FIELD(levelBar);
  FIELD(levelLable);
  FIELD(connect);
  FIELD(disconnect);
  FIELD(messageNoInternet);
  FIELD(messageMapUnAvailable);
  FIELD(districtsSetting);
  OPERATION(HideNoInternet);
  OPERATION(HideMapUnAvailable);
}

thread_local Ref<ReputationInterfaceController> ReputationInterfaceController::instance;
thread_local Event<bool> ReputationInterfaceController::UpdateInfo;
thread_local Event<bool> ReputationInterfaceController::ShowStats;
thread_local Event<> ReputationInterfaceController::ShowNewCaptured;
thread_local Event<bool> ReputationInterfaceController::networkAvailable;

void ReputationInterfaceController::Wake() {
  instance = this;
  _camera = Camera::Main();
  MapDistrict::EndOfChangeAmountReputationAnimation.Add(
      this, &ReputationInterfaceController::EndOfReputationAnimationEventHandler);
  MapDistrict::EndOfAllAnimations.Add(this, &ReputationInterfaceController::ZoomIn);
  MapDistrict::StartAnimations.Add(this, &ReputationInterfaceController::ZoomOut);
  mapBackgroundCollider->SetEnabled(false);
  for (const Ref<SceneObject>& sign : {connect, disconnect, messageNoInternet}) SetShown(sign, false);
  ReputationManager::Instance().TryDownloadJson();
  InitMap();
}

void ReputationInterfaceController::InitMap() {
  const Ref<MapDistrict> example = Resources::Load<MapDistrict>("ReputationMap/DistrictExample");
  for (const MapDistrictSettings& place : districtsSetting) {
    MapDistrict& district = Copy(*example);
    district.object.name = district.nameScene = place.sceneName;
    district.object.SetParent(map.Get(), false);
    district.object.SetLocalScale(Vector3::One * 0.7f);
    district.object.SetPosition(place.districtAnchor->Position());
    district.districtButton = place.districtBackground->Find<Button>();
    district.districtTexture = place.districtBackground->Find<Image>();
    place.districtBackground->Find<BtnDistrictChoose>()->district = district;
    district.InitDistrict();
  }
}

void ReputationInterfaceController::Start() {
  centerOnChild->Recenter();
  centerOnChild->CenterOn(*centerMap);
  centerOnChild->SetEnabled(false);
}

void ReputationInterfaceController::OnEnable() {
  StartCheckNetwork();
  mapBackground->SetActive(false);
  _checkDistrics = StartRoutine(CheckDistrics());
  if (_camera) _camera->SetEnabled(false);
  if (levelBar) levelBar->SetFillAmount(0);
  if (levelLable) levelLable->text = ScriptLocalization::Get("Lobby_LevelUp/3d_map_level") + " 1";
  ReputationManager::Instance().DistrictMapOpen();
}

void ReputationInterfaceController::OnDisable() {
  _checkDistrics.Stop();
  cns.Stop();
  ZoomIn();
  if (_camera) _camera->SetEnabled(true);
}

void ReputationInterfaceController::OnPause(bool isPaused) {
  if (!isPaused || !IsActive()) return;
  ManagerMissions::currMission = nullptr;
  if (controllerMenu::thisScript) controllerMenu::thisScript->showMainMenu();
  object.SetActive(false);
}

void ReputationInterfaceController::OnDestroy() {
  Log::Info("Destroy reputationController");
  if (TutorialManagerOld::instance) TutorialManagerOld::instance->object.SetParent(nullptr);
}

// --- The districts ---

/// Anew when the time becomes known, which their money counts by.
Routine ReputationInterfaceController::CheckDistrics() {
  constexpr double period = 180;
  co_await NextFrame();
  while (true) {
    districsInfos = ReputationManager::Instance().GetInfo(true);
    UpdateInfo(false);
    _changeDistrictState = std::ranges::any_of(
        districsInfos, [](const auto& district) { return district.second.wasCaptured || district.second.wasLosted; });
    const double next = Clock::GameTime() + period;
    const bool wasTimeKnown = JSONManager::Instance().ServerTimeLoad();
    co_await Until{
        [=] { return Clock::GameTime() >= next || wasTimeKnown != JSONManager::Instance().ServerTimeLoad(); }};
  }
}

void ReputationInterfaceController::ZoomOut() {
  if (std::exchange(isZoomOut, true)) return;
  centerOnChild->CenterOn(*centerMap);
  scrollView->SetEnabled(false);
  Tweens::KillAllOf(*map);
  Tweens::Scale(*map, Vector3::One * zoomOnAnimationFactor, 0.5f);
}

void ReputationInterfaceController::ZoomIn() {
  if (!std::exchange(isZoomOut, false)) return;
  Tweens::KillAllOf(*map);
  Tweens::Scale(*map, Vector3::One, 0.5f);
  scrollView->SetEnabled(true);
}

/// What was captured or lost is shown once all bars stand still.
void ReputationInterfaceController::EndOfReputationAnimationEventHandler(const std::string&) {
  if (!_changeDistrictState) return ZoomIn();
  if (std::ranges::any_of(districsList, [](const Ref<MapDistrict>& d) { return d->isReputationAnimationInProgres; }))
    return;
  ShowNewCaptured();
  _changeDistrictState = false;
}

// --- The network ---

void ReputationInterfaceController::StartCheckNetwork() {
  if (!cns.IsRunning()) cns = StartRoutine(CheckNetworkStatus());
}

Routine ReputationInterfaceController::CheckNetworkStatus() {
  co_await Seconds(2);
  while (true) {
    SetShown(disconnect, !Network::IsConnected());
    networkAvailable(Network::IsConnected());
    co_await Seconds(5);
  }
}

void ReputationInterfaceController::SetOnline(bool isOnline) {
  for (const Ref<MapDistrict>& district : districsList) district->SetOnlineBtnActive(isOnline);
}

void ReputationInterfaceController::ShowNoInternet() {
  SetShown(messageNoInternet, true);
  CallLater("HideNoInternet", 2);
}
void ReputationInterfaceController::HideNoInternet() { SetShown(messageNoInternet, false); }

void ReputationInterfaceController::ShowMapUnAvailable() {
  SetShown(messageMapUnAvailable, true);
  CallLater("HideMapUnAvailable", 2);
}
void ReputationInterfaceController::HideMapUnAvailable() { SetShown(messageMapUnAvailable, false); }
