#include "lobby/controllerMenu.h"

#include "backend/AssetBundleCommander.h"
#include "engine/core/Describe.h"
#include "engine/network/Network.h"
#include "engine/store/Preferences.h"
#include "foundation/settings.h"

DESCRIBE(controllerMenu, Component) { field("parentLobbyUI", &controllerMenu::parentLobbyUI); }

thread_local Ref<controllerMenu> controllerMenu::thisScript;

void controllerMenu::Wake() {
  thisScript = this;
  settings::updateOfflineMode(false);
}

void controllerMenu::PlayOffline(const std::string& scene) {
  Network::Disconnect();
  settings::updateOfflineMode(true);
  settings::keySelectScene = scene;
  Preferences::Flush();
  StartRoutine(AssetBundleCommander::LoadSceneAsync("LoadingGame"));
}
