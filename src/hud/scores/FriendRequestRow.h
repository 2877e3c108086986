#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/text/Enums.h"

enum class ServerResponse : int;

NAMED_ENUM(FriendsButton, Plus = 0, Sended = 1, Friend = 2, InactiveFriend = 3, Me = 4);

/// Base of the rows of score lists: from each a friend request can be sent to its player.
class FriendRequestRow : public Component {
 public:
  Ref<SceneObject> addPlayer, addPlayerInactive, addedPlayer, friendPlayer;  // at most one is shown

  std::string idPlayer;  // on the backend

  void ChangeTexture(FriendsButton state);
  void ClickButton();
  void CallBackFriend(ServerResponse answer);

  void OnEnable() override;
  void OnDisable() override;

 protected:
  bool IsFriend() const;
  /// By what has been sent to him, and how many requests are left.
  void ShowFriendship(bool isMe);

 private:
  void OnLastRequestUsed();
};
