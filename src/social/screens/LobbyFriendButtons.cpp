/*
 * Holds the lobby's buttons that have to do with friends, and brings in the window behind one of
 * them. The first click on ButtonFriends loads the window's scene on top of the lobby; the window
 * sets its own instance on waking, and later clicks find it there and skip the loading.
 * FriendParentChanger moves the loaded window into the lobby's interface.
 */
#include "social/screens/LobbyFriendButtons.h"

#include "backend/URLs.h"
#include "backend/ZAVServer.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Application.h"
#include "engine/widgets/Panel.h"
#include "foundation/languages/LocalizationManager.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "lobby/controllerMenu.h"
#include "lobby/scene/LoadingPanel.h"
#include "social/friends/FriendsController.h"
#include "social/friends/FriendsUINotification.h"
#include "social/screens/FriendsUIController.h"
#include "social/screens/NewsBadge.h"

DESCRIBE(ButtonFriends, Component) {
  FIELD(lbNotification).Required();
  OPERATION(OnClick);
}
DESCRIBE(FriendParentChanger, Component) { FIELD(friendTransform).Required(); }
DESCRIBE(butPlayerIdCopy, Component) { OPERATION(OnClick); }
DESCRIBE(GroupPageButton, Component) {
  FIELD(panel).Required();
  OPERATION(OnClick);
}

// --- The way into the window ---

void ButtonFriends::OnEnable() {
  FriendsController::OnIdsListsUpdated.Add(this, &ButtonFriends::UpdateNotification);
  UpdateNotification();
}

void ButtonFriends::OnDisable() { FriendsController::OnIdsListsUpdated.RemoveAll(this); }

void ButtonFriends::UpdateNotification() {
  // Without a controller the badge is left as it is.
  if (!FriendsController::instance) return;
  const FriendsController& friends = *FriendsController::instance;
  // One number for three kinds of news: 2 new friends, 1 waiting invite and 3 messages show as 6.
  ShowNews(*lbNotification,
           friends.CountNewFriends() + static_cast<int>(friends.WhoWaits().size()) + friends.CountNewMessages());
}

// The runner carries the routine, and OpenWindow is static and touches no member, so it does not
// depend on this button while the scene loads.
void ButtonFriends::OnClick() { CoroutineRunner::Instance().StartRoutine(OpenWindow()); }

Routine ButtonFriends::OpenWindow() {
  if (!FriendsUIController::instance) {
    LoadingPanel::instance->ShowLoadingPanel(true);
    co_await Scenes::Load("Lods_Level_3", Scenes::Mode::Additive);
    // The lobby may have gone during the loading, and its panel with it.
    if (LoadingPanel::instance) LoadingPanel::instance->Hide();
  }
  co_await NextFrame();
  if (FriendsUIController::instance) FriendsUIController::instance->Show();  // the lobby may have been left
}

void FriendParentChanger::Wake() {
  friendTransform->SetParent(controllerMenu::thisScript->parentLobbyUI->Parent());
  // Scale and position are set after the parent so that they hold relative to the new one; shown
  // last, the window is not seen on its way.
  friendTransform->SetLocalScale(Vector3::One);
  friendTransform->SetPosition({});
  friendTransform->SetActive(true);
}

// --- Others ---

void butPlayerIdCopy::OnClick() {
  Application::SetClipboard(ZAVServer::idPlayer);
  // The id is copied even where no notification can be shown.
  if (FriendsUINotification::instance)
    FriendsUINotification::instance->ShowNotification(ScriptLocalization::Get("Friends/lb_NotificationCopyPaste"));
}

// The language is looked at when the button is enabled, so a change made while it is visible takes
// effect the next time.
void GroupPageButton::OnEnable() { panel->alpha = LocalizationManager::IsRussian() ? 1 : 0; }

void GroupPageButton::OnClick() {
  controllerMenu::ReportActionAfterTutorial("GroupPage");
  Application::OpenAddress(URLs::groupPage());
}
