/*
 * Carries clicks into the city: straight into offline play, or towards the online city with an
 * offer to play offline when there is no connection. The offline paths save the money first and
 * then hand over to controllerMenu or to the district. The random area is only stored in the
 * settings here. PlayOfflineWindow, reached through its instance, finishes the click that
 * btnConnectToSandbox began.
 */
#include "lobby/play/OfflineEntries.h"

#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/network/Network.h"
#include "foundation/storage/settings.h"
#include "lobby/controllerMenu.h"
#include "match/teams/SpawnPointChief.h"
#include "progression/reputation/MapDistrict.h"
#include "store/analytics/AnalyticsWrapper.h"
#include "tutorial/guided/InGameTutorialObject.h"

DESCRIBE(btnStartAdventure, Component) { OPERATION(OnClick); }

DESCRIBE(butPlayOfflineMode, ActivatableButton) { OPERATION(OnClick); }

DESCRIBE(btnConnectToSandbox, Component) {
  FIELD(startOfflineGame);
  OPERATION(OnClick);
}

DESCRIBE(PlayOfflineWindow, Component) {
  FIELD(window).Required();
  OPERATION(ShowWindow);
  OPERATION(CloseWindow);
  OPERATION(PlayOffline);
}

thread_local Ref<PlayOfflineWindow> PlayOfflineWindow::instance;

namespace {

void EnterOfflineCity() {
  settings::SaveMoneyToStorager();
  controllerMenu::thisScript->playOfflineMode();
}

}  // namespace

void btnStartAdventure::OnClick() { EnterOfflineCity(); }

// The button has to lie below a MapDistrict, since OnClick uses the one found here for both the
// respawn area and the loading.
void butPlayOfflineMode::Wake() { district = object.FindAbove<MapDistrict>(); }

void butPlayOfflineMode::OnClick() {
  controllerMenu::ReportActionAfterTutorial("Adventure");
  settings::SetAreaNameForRespawn(district->levelscene(), true);
  district->LoadPVECity();
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_LAUNCH_FREEPLAY);
}

void btnConnectToSandbox::OnClick() {
  if (startOfflineGame) {
    InGameTutorialStepOnDisable::UsePressed();
    return EnterOfflineCity();
  }
  // Money and area are stored before the connection is checked, so they are ready whether the
  // player goes online or accepts the offer.
  settings::SaveMoneyToStorager();
  const auto& areas = SpawnPointChief::listNameArea;
  settings::SetAreaNameForRespawn(std::string(areas[Random::Shared().Range(0, static_cast<int>(areas.size()))]), true);
  // The tutorial step counts as pressed only once play follows. With the window open, that waits
  // for PlayOffline.
  if (Network::IsConnected()) InGameTutorialStepOnDisable::UsePressed();
  else if (PlayOfflineWindow::instance) PlayOfflineWindow::instance->ShowWindow();
}

void PlayOfflineWindow::ShowWindow() { window->SetActive(true); }
void PlayOfflineWindow::CloseWindow() { window->SetActive(false); }

void PlayOfflineWindow::PlayOffline() {
  CloseWindow();
  controllerMenu::thisScript->playOfflineMode();
  InGameTutorialStepOnDisable::UsePressed();
}
