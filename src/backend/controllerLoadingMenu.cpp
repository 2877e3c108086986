/*
 * Passes through to the lobby: it shows the picture the loading bar last had, asks for the
 * advertisement due on leaving, then starts loading "Lobby" without waiting for the advertisement.
 */
#include "backend/controllerLoadingMenu.h"

#include "backend/AssetBundleCommander.h"
#include "backend/SceneLoadBar.h"
#include "engine/core/Describe.h"
#include "store/VideoAdWrapper.h"

DESCRIBE(controllerLoadingMenu, Component) {
  field("listLoadScreens", &controllerLoadingMenu::listLoadScreens).Required();
}

void controllerLoadingMenu::Wake() { SceneLoadBar::ShowOnly(listLoadScreens, SceneLoadBar::ShownLoadScreen()); }

void controllerLoadingMenu::Start() {
  if (VideoAdWrapper::instance) {
    VideoAdWrapper::instance->ShowAds(VideoAdWrapper::instance->leaveLocation, false);
    // Cleared after use, so that the next start does not ask with the same location again.
    VideoAdWrapper::instance->leaveLocation = ADSLocation::None;
  }
  StartRoutine(AssetBundleCommander::LoadSceneAsync("Lobby"));
}
