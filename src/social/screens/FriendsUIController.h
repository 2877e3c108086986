#pragma once

#include <string>
#include <vector>

#include "engine/text/Enums.h"
#include "lobby/widgets/SelectableButton.h"
#include "social/friends/PlayerInfo.h"

class FriendInfoUI;
class FriendsUICategory;
class FriendsUIChat;
class Label;

/// The tabs of the friends window. None while it is closed.
NAMED_ENUM(FriendUITab, Friends = 0, Invites = 1, Search = 2, Chat = 3, None = 4);

/// The friends window in the lobby; there is none before it is opened for the first time. Its buttons are the tabs.
class FriendsUIController : public SelectableButtonController {
 public:
  static thread_local Ref<FriendsUIController> instance;
  static thread_local FriendUITab currentTab;

  Ref<SceneObject> Holder;            // all that is seen
  Ref<FriendsUICategory> TabFriends;  // those who would like to be friends are shown there, too
  Ref<FriendsUICategory> TabSearch;
  Ref<FriendsUIChat> TabChat;
  Ref<SceneObject> onlineFriendsUI;
  Ref<Label> onlineFriendsLabel;
  Ref<Label> onlineFriendsCountLabel;  // its parent is shown with it

  Ref<FriendInfoUI> friendToRemove;  // once the player has agreed

  void Show();
  void Hide();
  /// For the tab buttons: fills the window.
  void OpenTab(FriendUITab tab);
  void SeletctButtonByType(FriendUITab tab);
  /// For the search of players nearby.
  void ReInitSearchTab();
  /// All players in the window can be chosen again.
  void EnableAllTabsButtons();
  void UIRemovePlayer();
  void UICancelRemovePlayer();

  void Wake() override;
  void OnDestroy() override;

 private:
  Routine ShowOnceFriendsAreKnown();
  void UpdateButtons();
  void UpdateOnlineCount();
  /// Those of whom nothing is known are left out and asked for.
  std::vector<PlayerInfo> GetListForIds(const std::vector<std::string>& ids);

  RoutineHandle _opening;
};
