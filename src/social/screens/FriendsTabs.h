#pragma once

#include "social/screens/FriendsUIController.h"

/// A tab of the friends window, with the number of news behind it.
class FriendsUITabButton : public SelectableButton {
 public:
  FriendUITab tabType = FriendUITab::Friends;
  Ref<Label> _notificationCount;  // its parent is shown with it

  void Select(bool select, bool byUser) override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  void Refresh();
  void UpdateNotification();
  void UpdateEnabled();
};

/// Shows how many friends the player has.
class FriendsUICountFriendsLable : public Component {
 public:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void Refresh();
};
