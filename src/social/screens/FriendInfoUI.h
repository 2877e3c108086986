#pragma once

#include "engine/core/Event.h"
#include "engine/text/Enums.h"
#include "lobby/widgets/SelectableButton.h"
#include "social/friends/PlayerInfo.h"
#include "social/friends/ServerResponse.h"

class Button;
class FriendsUICategory;
class Image;
class Label;

/// What is asked of the backend by a player's tile.
enum class ServerActionType : uint8_t { SendInvite, RejectInvite, AcceptInvite, RemoveFriend };

/// A player in the friends window: a friend, one who would like to be, or one who was found. Whoever is chosen shows
/// what can be done with him.
class FriendInfoUI : public SelectableButton {
 public:
  static thread_local Event<> OnFriendCountChanged;  // the player has won a friend or removed one
  static thread_local Event<> updateInvite;          // he has answered a request

  Ref<Label> name;
  Ref<Image> picture;
  Ref<Label> playerLevel;  // its parent is shown with it
  Ref<Label> nearYou;      // only where players nearby are shown
  Ref<SceneObject> playerInfoGO, placeHolderGO;
  Ref<SceneObject> onlineSprite, offlineSprite;
  Ref<Label> wish;  // instead of them: what he asks of the player
  Ref<SceneObject> newMessages, NewSticker, InviteBattleSticker;

  Ref<SceneObject> friendsButtons, invitesButtons, searchButtons;  // by the tab that is open
  Ref<Button> joinButton;                                          // into the player's party
  Ref<Button> joinMatchButton;                                     // instead of it: into the match where he is
  Ref<Button> inviteButton, acceptInviteButton, rejectInviteButton, removeFriendButton;
  Ref<SceneObject> canNotJoin, inviteOk;  // take the place of joinButton and inviteButton

  PlayerInfo pInfo;

  /// A free place.
  void Init();
  void Init(const PlayerInfo& player, int unreadMessages);

  // --- Its buttons ---
  void InviteFriend();
  void AcceptInvite();
  void RejectInvite();
  /// Asks first.
  void UIRemoveFriend();
  void RemoveFriend();
  void UICancelRemove();
  void StartChat();
  void SendParty();
  /// Comes to him.
  void JoinGame();

  /// Online players stand first, each group by name.
  static bool ComesBefore(const PlayerInfo& first, const PlayerInfo& second);

  void Select(bool select, bool byUser) override;
  void Wake() override;
  void OnDestroy() override;

 private:
  void UpdateJoinButton();
  bool CanInvite() const;
  Ref<SceneObject> ActionsOfOpenTab() const;
  void Ask(ServerActionType action);
  static void ConnectToFriend(const std::string& playerId, int shownMode);
  static void TakeAnswer(const Ref<FriendInfoUI>& tile, ServerActionType action, ServerResponse answer);
  void AllowAgain();
  FriendsUICategory& Category() const;

  ServerResponse serverResponse = ServerResponse::Successful;  // to what it has asked last
};
