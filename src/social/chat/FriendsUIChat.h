#pragma once

#include <string>
#include <vector>

#include "lobby/widgets/SelectableButton.h"
#include "social/friends/FriendsShowInList.h"

class FriendsUIMessageScroll;
class FriendsUIPlayerChat;

/// Friends to write to, one below the other, and the conversation with the one who is chosen.
class FriendsUIChat : public SelectableButtonController {
 public:
  /// That of the lobby, while there is one.
  static Ref<FriendsUIChat> GetInstance();

  FriendsUIChatTypeUsing typeUsing = FriendsUIChatTypeUsing::lobby;
  Ref<FriendsUIPlayerChat> playerChatButton;  // is copied for each friend
  Ref<FriendsUIMessageScroll> messageScroll;
  Ref<SceneObject> messageBG;
  Ref<SceneObject> content;               // the rows stand below it
  Ref<SceneObject> noFriendsOnlineLable;  // shown without any

  /// Brings the player to his friend. False where he has been there, or where the friend has no row.
  bool OpenChatWith(const std::string& id);

  void OnEnable() override;
  void OnDisable() override;

 private:
  void Init();
  void AddNewFriends();
  void ResortFriends();
  void InstantiateButton(const PlayerInfo& player);
  void SetEnabledChat(bool isEnabled);
  Ref<SelectableButton> RowOf(const std::string& id) const;
};
