/*
 * Handles the taps on the lobby's menu buttons, mostly by passing them on to controllerMenu or
 * PlayerProfileUI. The handlers that go through controllerMenu::thisScript count on the lobby menu
 * being there; butBackToMainMenu alone also works without it.
 */
#include "lobby/scene/MenuButtons.h"

#include "backend/URLs.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Application.h"
#include "hud/windows/PauseWindow.h"
#include "lobby/controllerMenu.h"
#include "lobby/profile/PlayerProfileUI.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"
#include "store/analytics/AnalyticsWrapper.h"

DESCRIBE(butShowHeroRoom, Component) { OPERATION(OnClick); }
DESCRIBE(ButBackToHeroRoom, Component) { OPERATION(OnClick); }
DESCRIBE(butBackAndSaveProfile, Component) { OPERATION(OnClick); }
DESCRIBE(ShowPlayerProfile, Component) { OPERATION(OnClick); }
DESCRIBE(butShowSettings, Component) { OPERATION(OnClick); }
DESCRIBE(butBackToMainMenu, Component) { OPERATION(OnClick); }
DESCRIBE(butBackToWindowPVP, Component) { OPERATION(OnClick); }
DESCRIBE(SocialPageButton, Component) { OPERATION(OnClick); }
DESCRIBE(MotivationButton, Component) {}

void butShowHeroRoom::OnClick() {
  controllerMenu::ReportActionAfterTutorial("Profile");
  controllerMenu::thisScript->ShowProfile();
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_LAUNCH_HERO_ROOM);
}

void ButBackToHeroRoom::OnClick() {
  // wvo is removed first, so that it doesn't stay behind once the profile is back.
  Destroy(controllerMenu::thisScript->wvo);
  controllerMenu::thisScript->ShowProfile();
}

void butBackAndSaveProfile::OnClick() {
  // Saved before the main menu takes over, while the profile is still the current screen.
  controllerMenu::thisScript->saveProfile();
  controllerMenu::thisScript->showMainMenu();
}

void ShowPlayerProfile::OnClick() { PlayerProfileUI::instance->ShowProfile(); }
void butShowSettings::OnClick() { controllerMenu::thisScript->showSettings(); }

void butBackToMainMenu::OnClick() {
  // Without a lobby menu the pause menu is shown instead, if there is one. The early return
  // matters: it keeps currMission from being cleared under a mission that is still being played.
  if (!controllerMenu::thisScript) {
    if (PauseWindow::instance) PauseWindow::instance->ShowPauseMenu();  // the mission there goes on
    return;
  }
  // Dropped before the menu appears, so that the lobby doesn't go on with a mission the player has
  // left.
  ManagerMissions::currMission = nullptr;
  controllerMenu::thisScript->showMainMenu();
}

void butBackToWindowPVP::OnClick() { controllerMenu::thisScript->showWindowPVP(); }

void SocialPageButton::OnClick() {
  controllerMenu::ReportActionAfterTutorial("SocialPage");
  Application::OpenAddress(URLs::socialPage());
}

// Destroys the whole object, not just this component, so the button's picture goes with it.
void MotivationButton::Start() { Destroy(object); }
