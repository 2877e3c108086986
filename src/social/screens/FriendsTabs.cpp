/*
 * Keeps the tabs of the friends window and the label with the number of friends up to date. While
 * enabled, both listen to events of FriendsController and FriendInfoUI and count anew from the
 * controller's lists. Selecting goes the other way: a tab that becomes selected has
 * FriendsUIController fill the window.
 */
#include "social/screens/FriendsTabs.h"

#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "social/friends/FriendsController.h"
#include "social/screens/FriendInfoUI.h"
#include "social/screens/NewsBadge.h"

DESCRIBE(FriendsUITabButton, SelectableButton) {
  FIELD(tabType);
  FIELD(_notificationCount).Required();
}
DESCRIBE(FriendsUICountFriendsLable, Component) {}

// --- Tabs ---

void FriendsUITabButton::OnEnable() {
  // These events are static and outlive the button, so OnDisable has to go through the same four.
  for (Event<>* news : {&FriendsController::OnIdsListsUpdated, &FriendsController::OnUpdateMessageCount,
                        &FriendInfoUI::OnFriendCountChanged, &FriendInfoUI::updateInvite})
    news->Add(this, &FriendsUITabButton::Refresh);
  Refresh();
}

void FriendsUITabButton::OnDisable() {
  for (Event<>* news : {&FriendsController::OnIdsListsUpdated, &FriendsController::OnUpdateMessageCount,
                        &FriendInfoUI::OnFriendCountChanged, &FriendInfoUI::updateInvite})
    news->RemoveAll(this);
  // Otherwise Select would take the tab for open when the window returns, and would not call
  // OpenTab.
  selected = false;
}

void FriendsUITabButton::Refresh() {
  UpdateNotification();
  if (tabType == FriendUITab::Chat) UpdateEnabled();
}

void FriendsUITabButton::Select(bool select, bool) {
  // Checked before the base class is called, while selected still tells the former state.
  // Selecting the open tab again does not refill it.
  if (select && !selected) FriendsUIController::instance->OpenTab(tabType);
  SelectableButton::Select(select, false);
  UpdateNotification();  // new friends have been looked at
}

void FriendsUITabButton::UpdateNotification() {
  const FriendsController& friends = *FriendsController::instance;
  const int count = tabType == FriendUITab::Friends   ? friends.CountNewFriends()
                    : tabType == FriendUITab::Invites ? static_cast<int>(friends.WhoWaits().size())
                    : tabType == FriendUITab::Chat    ? friends.CountNewMessages()
                                                      : 0;
  ShowNews(*_notificationCount, count);
}

/// Without friends there is nobody to write to.
void FriendsUITabButton::UpdateEnabled() {
  if (!FriendsController::instance->FriendsIds.empty()) {
    if (!selected) Enable();
    return;
  }
  // When the last friend goes while the chat is open, the first tab is opened before this one is
  // disabled.
  if (selected) FriendsUIController::instance->allButtons.at(0)->OnClick();
  Disable();
}

// --- The number of friends ---

void FriendsUICountFriendsLable::OnEnable() {
  Refresh();
  FriendsController::OnIdsListsUpdated.Add(this, &FriendsUICountFriendsLable::Refresh);
  FriendInfoUI::OnFriendCountChanged.Add(this, &FriendsUICountFriendsLable::Refresh);
}

void FriendsUICountFriendsLable::OnDisable() {
  FriendInfoUI::OnFriendCountChanged.RemoveAll(this);
  FriendsController::OnIdsListsUpdated.RemoveAll(this);
}

void FriendsUICountFriendsLable::Refresh() {
  object.Find<Label>()->text = Join(FriendsController::instance->FriendsIds.size(), "/100");
}
