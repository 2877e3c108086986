#pragma once

#include <string>
#include <vector>

#include "lobby/widgets/SelectableButton.h"
#include "social/friends/FriendsShowInList.h"

class FriendsUIMessageScroll;
class FriendsUIPlayerChat;
class ScrollView;

/// Friends to write to, one below the other, and the conversation with the one who is chosen. Of many friends the first
/// ones have rows, and more of them as the column is scrolled.
class FriendsUIChat : public SelectableButtonController {
 public:
  /// That of the lobby, or of the match.
  static Ref<FriendsUIChat> GetInstance();

  FriendsUIChatTypeUsing typeUsing = FriendsUIChatTypeUsing::lobby;
  Ref<FriendsUIPlayerChat> playerChatButton;  // is copied for each friend
  Ref<FriendsUIMessageScroll> messageScroll;
  Ref<SceneObject> messageBG;
  Ref<ScrollView> column;
  Ref<SceneObject> content;               // in the column: the rows stand below it
  Ref<SceneObject> noFriendsOnlineLable;  // shown without any

  /// Brings the player to his friend. False where he has been there, or where the friend has no row.
  bool OpenChatWith(const std::string& id);

  void OnEnable() override;
  void OnDisable() override;
  void LateUpdate() override;

 private:
  void Init();
  void Refresh();
  std::vector<PlayerInfo> Listed() const;
  void ShowRows();
  FriendsUIPlayerChat& RowFor(const PlayerInfo& player);
  void SetEnabledChat(bool isEnabled);
  Ref<SelectableButton> RowOf(const std::string& id) const;

  static constexpr std::size_t portion = 12, allFriends = 1000;
  std::size_t _most = portion;  // rows
};
