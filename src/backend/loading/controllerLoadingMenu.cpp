/*
 * Shows the current load screen on waking; on start it asks for the ads of the place just left,
 * then begins loading the "Lobby" scene.
 */
#include "backend/loading/controllerLoadingMenu.h"

#include "backend/bundles/AssetBundleCommander.h"
#include "backend/loading/SceneLoadBar.h"
#include "engine/core/content/Describe.h"
#include "store/adverts/VideoAdWrapper.h"

DESCRIBE(controllerLoadingMenu, Component) { FIELD(listLoadScreens).Required(); }

void controllerLoadingMenu::Wake() { SceneLoadBar::ShowOnly(listLoadScreens, SceneLoadBar::ShownLoadScreen()); }

void controllerLoadingMenu::Start() {
  if (VideoAdWrapper::instance) {
    VideoAdWrapper::instance->ShowAds(VideoAdWrapper::instance->leaveLocation, false);
    // Cleared once handed over, so a later start does not ask for this place again.
    VideoAdWrapper::instance->leaveLocation = ADSLocation::None;
  }
  StartRoutine(AssetBundleCommander::LoadSceneAsync("Lobby"));
}
