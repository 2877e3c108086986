#pragma once

#include <vector>

#include "lobby/widgets/SelectableButton.h"
#include "social/friends/PlayerInfo.h"

class FriendInfoUI;
class GridAspectRatioChange;
class InputField;
class ScrollView;

/// The tiles of players in the friends window. At least two lines are always full: of free places, where players lack.
class FriendsUICategory : public SelectableButtonController {
 public:
  Ref<ScrollView> scrollView;
  Ref<FriendInfoUI> exampleTile;
  Ref<InputField> searchLable;  // only in the tab where players are searched
  Ref<GridAspectRatioChange> gridAspectRatioChange;

  /// It shows whom the backend has found by a name, not who is nearby.
  bool findWebPlayer = false;

  void Init(const std::vector<PlayerInfo>& players);
  void FindPlayer();

  bool ShowsAll(const std::vector<PlayerInfo>& players) const;
  void KeepOnly(const std::vector<PlayerInfo>& players);
  void Remove(FriendInfoUI& tile);
  /// Whether they can be chosen.
  void SetEnabledAll(bool areEnabled);

  void OnEnable() override;
  void OnDisable() override;

 private:
  void Refresh();
  void Sort();
  void AddPlaceHolders();
  FriendInfoUI& AddTile();
};
