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
  FriendsController::OnIdsListsUpdated.Add(this, &FriendsUITabButton::UpdateNotification);
  if (tabType == FriendUITab::Chat) {
    FriendsController::OnReciveNewMessages.Add(this, &FriendsUITabButton::UpdateMessages);
    FriendsController::OnUpdateMessageCount.Add(this, &FriendsUITabButton::UpdateNotification);
    FriendsController::OnIdsListsUpdated.Add(this, &FriendsUITabButton::UpdateEnabled);
    FriendInfoUI::OnFriendCountChanged.Add(this, &FriendsUITabButton::UpdateEnabled);
    UpdateEnabled();
  } else if (tabType == FriendUITab::Invites) {
    FriendsController::OnReciveNewInvites.Add(this, &FriendsUITabButton::UpdateNotification);
    FriendInfoUI::updateInvite.Add(this, &FriendsUITabButton::UpdateNotification);
  } else if (tabType == FriendUITab::Friends) {
    FriendsController::OnReciveNewFriends.Add(this, &FriendsUITabButton::UpdateNotification);
  }
  UpdateNotification();
}

void FriendsUITabButton::OnDisable() {
  FriendsController::OnIdsListsUpdated.RemoveAll(this);
  FriendsController::OnReciveNewMessages.RemoveAll(this);
  FriendsController::OnUpdateMessageCount.RemoveAll(this);
  FriendsController::OnReciveNewInvites.RemoveAll(this);
  FriendsController::OnReciveNewFriends.RemoveAll(this);
  FriendInfoUI::OnFriendCountChanged.RemoveAll(this);
  FriendInfoUI::updateInvite.RemoveAll(this);
  selected = false;
}

void FriendsUITabButton::Select(bool select, bool) {
  if (select && !selected) FriendsUIController::instance->OpenTab(tabType);
  SelectableButton::Select(select, false);
  UpdateNotification();  // new friends have been looked at
}

void FriendsUITabButton::UpdateNotification() {
  const FriendsController& friends = *FriendsController::instance;
  const int count = tabType == FriendUITab::Friends   ? friends.CountNewFriends()
                    : tabType == FriendUITab::Invites ? static_cast<int>(friends.InvitesIds.size())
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
  if (selected) FriendsUIController::instance->allButtons.at(0)->OnClick();
  Disable();
}

// --- The number of friends ---

void FriendsUICountFriendsLable::OnEnable() {
  Refresh();
  FriendsController::OnUpdatePlayerDB.Add(this, &FriendsUICountFriendsLable::Refresh);
  FriendsController::OnIdsListsUpdated.Add(this, &FriendsUICountFriendsLable::Refresh);
  FriendInfoUI::OnFriendCountChanged.Add(this, &FriendsUICountFriendsLable::Refresh);
}

void FriendsUICountFriendsLable::OnDisable() {
  FriendInfoUI::OnFriendCountChanged.RemoveAll(this);
  FriendsController::OnUpdatePlayerDB.RemoveAll(this);
  FriendsController::OnIdsListsUpdated.RemoveAll(this);
}

void FriendsUICountFriendsLable::Refresh() {
  object.Find<Label>()->text = Join(FriendsController::instance->FriendsIds.size(), "/100");
}
