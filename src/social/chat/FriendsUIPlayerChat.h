#pragma once

#include "engine/maths/Color.h"
#include "lobby/widgets/SelectableButton.h"
#include "social/friends/PlayerInfo.h"

class Image;
class Label;

/// A friend in the chat. Choosing him opens the conversation.
class FriendsUIPlayerChat : public SelectableButton {
 public:
  Ref<Label> status, name;
  Ref<Image> skin;
  Ref<Label> newMessagesCount;  // its parent is shown with it
  Color onlineColor, offlineColor;
  Ref<SceneObject> onlineLight, offlineLight;
  Ref<SceneObject> inOneRoomLight;        // he plays in the same match
  Ref<SceneObject> buttonInviteToBattle;  // into the match that the player is in

  PlayerInfo playerInfo;

  void Init(const PlayerInfo& player, int unreadMessages);
  void InviteToBattle();

  void Select(bool select, bool byUser) override;

 private:
  void ShowChat();
  bool CanSendInvite() const;
  bool CheckInOneRoom() const;
};
