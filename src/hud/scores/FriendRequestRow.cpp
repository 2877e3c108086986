/*
 * Keeps the friend button of a score row in step with what can be done for its player. One of four
 * pictures, or none, is chosen from the requests already sent, the friends list and the requests
 * left. An event greys the button when the last request is spent, and the server's answer picks
 * the picture again.
 */
#include "hud/scores/FriendRequestRow.h"

#include <algorithm>

#include "backend/ZAVServer.h"
#include "engine/core/content/Describe.h"
#include "social/friends/FriendsController.h"
#include "social/friends/FriendsUIGame.h"
#include "social/friends/ServerResponse.h"

DESCRIBE(FriendRequestRow, Component) {
  FIELD(addPlayer).Required();
  FIELD(addPlayerInactive).Required();
  FIELD(addedPlayer).Required();
  FIELD(friendPlayer).Required();
  OPERATION(ClickButton);
}

void FriendRequestRow::OnEnable() {
  FriendsUIGame::CantSendInvite.Add(this, &FriendRequestRow::OnLastRequestUsed);
  // The event may have fired while this row was off, so the present state is asked for as well.
  if (FriendsUIGame::instance && !FriendsUIGame::instance->CanSendInvite()) OnLastRequestUsed();
}

void FriendRequestRow::OnDisable() { FriendsUIGame::CantSendInvite.Remove(this, &FriendRequestRow::OnLastRequestUsed); }

void FriendRequestRow::OnLastRequestUsed() {
  // Only a row that still offers the plus turns grey; sent requests, friends and the player's own
  // row keep their picture.
  if (addPlayer->IsActiveSelf()) ChangeTexture(FriendsButton::InactiveFriend);
}

void FriendRequestRow::ChangeTexture(FriendsButton state) {
  addPlayer->SetActive(state == FriendsButton::Plus);
  addedPlayer->SetActive(state == FriendsButton::Sended);
  friendPlayer->SetActive(state == FriendsButton::Friend);
  addPlayerInactive->SetActive(state == FriendsButton::InactiveFriend);
}

bool FriendRequestRow::IsFriend() const {
  return FriendsController::instance && std::ranges::count(FriendsController::instance->FriendsIds, idPlayer) > 0;
}

void FriendRequestRow::ShowFriendship(bool isMe) {
  const Ref<FriendsUIGame> requests = FriendsUIGame::instance;
  // The order decides: a request already sent wins over friendship. Me matches none of the four
  // pictures, so it hides them all.
  if (isMe) ChangeTexture(FriendsButton::Me);
  else if (requests && std::ranges::count(requests->listSendedIds, idPlayer) > 0) ChangeTexture(FriendsButton::Sended);
  else if (IsFriend()) ChangeTexture(FriendsButton::Friend);
  else if (!requests || !ZAVServer::TryParseIdPlayer(idPlayer)) ChangeTexture(FriendsButton::Me);  // nothing to offer
  else ChangeTexture(requests->CanSendInvite() ? FriendsButton::Plus : FriendsButton::InactiveFriend);
}

void FriendRequestRow::ClickButton() { FriendsUIGame::instance->ShowWarningMsg(*this); }

void FriendRequestRow::CallBackFriend(ServerResponse answer) {
  const bool canRepeat = FriendsUIGame::instance && FriendsUIGame::instance->CanSendInvite();
  // A request that exists already counts as sent, and an answer not named here leaves the button
  // alone.
  if (answer == ServerResponse::Successful || answer == ServerResponse::EntityExists)
    ChangeTexture(FriendsButton::Sended);
  else if (answer == ServerResponse::ServerFail)
    ChangeTexture(canRepeat ? FriendsButton::Plus : FriendsButton::InactiveFriend);
  else if (answer == ServerResponse::WrongFormat) ChangeTexture(FriendsButton::InactiveFriend);
}
