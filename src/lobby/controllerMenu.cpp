#include "lobby/controllerMenu.h"

#include "backend/loading/SceneLoadBar.h"
#include "engine/core/content/Describe.h"
#include "foundation/storage/settings.h"
#include "net/connection/NetworkSession.h"

DESCRIBE(controllerMenu, Component) { FIELD(parentLobbyUI); }

thread_local Ref<controllerMenu> controllerMenu::thisScript;

void controllerMenu::Wake() {
  thisScript = this;
  settings::updateOfflineMode(false);
  // The way into a match that was given up has left it there.
  if (SceneLoadBar::instance) SceneLoadBar::instance->object.SetActive(false);
}

void controllerMenu::Start() {
  if (NetworkSession::instance) NetworkSession::instance->OnConnectToNet();
}

void controllerMenu::PlayOffline(const std::string& scene) { NetworkSession::instance->PlayOffline(scene); }
