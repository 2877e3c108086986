#pragma once

#include <vector>

#include "lobby/widgets/SelectableButton.h"
#include "social/friends/PlayerInfo.h"

class FriendInfoUI;
class GridAspectRatioChange;
class InputField;
class ScrollView;

/// The tiles of players in the friends window. At least two lines are always full: of free places, where players lack.
/// Of many players the first ones have tiles, and more of them as the list is scrolled.
class FriendsUICategory : public SelectableButtonController {
 public:
  Ref<ScrollView> scrollView;
  Ref<FriendInfoUI> exampleTile;
  Ref<InputField> searchLable;  // only in the tab where players are searched
  Ref<GridAspectRatioChange> gridAspectRatioChange;

  /// It shows whom the backend has found by a name, not who is nearby.
  bool findWebPlayer = false;

  /// From the beginning of the list.
  void Init(const std::vector<PlayerInfo>& players);
  /// Whoever is there already keeps his tile.
  void Show(std::vector<PlayerInfo> players);
  void Remove(const std::string& playerId);
  void FindPlayer();
  /// Whether they can be chosen.
  void SetEnabledAll(bool areEnabled);

  void OnEnable() override;
  void OnDisable() override;
  void LateUpdate() override;

 private:
  static constexpr std::size_t portion = 24;

  void Refresh();
  FriendInfoUI& TileOf(const std::string& playerId);
  FriendInfoUI& AddTile();

  std::vector<PlayerInfo> _players;  // in their order
  std::size_t _most = portion;       // that have tiles
};
