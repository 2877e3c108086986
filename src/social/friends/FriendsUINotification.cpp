#include "social/friends/FriendsUINotification.h"

#include "engine/core/content/Describe.h"
#include "lobby/controllerMenu.h"

DESCRIBE(FriendsUINotification, Component) {}

thread_local Ref<FriendsUINotification> FriendsUINotification::instance;
thread_local Event<> FriendsUINotification::showErrorOver;

void FriendsUINotification::AddInQueueWarninMsg(const std::string& message) {
  ShowNotification(message);
  showErrorOver();
}

void FriendsUINotification::ShowNotification(const std::string& message) {
  if (controllerMenu::thisScript) controllerMenu::thisScript->showMessage(message);
}
