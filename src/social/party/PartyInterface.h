#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "social/friends/PlayerInfo.h"
#include "social/party/ConnectPartyController.h"

class Grid;
class Label;
class Sprite;

/// A place of the party: a member, or nobody.
class PartyPlayerInfo : public Component {
 public:
  Ref<Sprite> _iconPlayer;  // nothing reads this yet
  Ref<Label> _nickPlayer;
  Ref<SceneObject> _iconLeader;

  PlayerInfo playerInfo;

  void Init(const PlayerInfo& player, bool isPartyLeader);
};

/// Who is in the player's party, he himself first, with a way to leave it.
class PartyInterfaceUI : public Component {
 public:
  Ref<Grid> _grid;
  Ref<PartyPlayerInfo> _example;
  Ref<SceneObject> _buttonLeaveParty;

  /// Of all members, the leader first.
  void UpdatePlayerInfo(const std::vector<PlayerInfo>& members);
  void LeaveParty();

  void Wake() override;

 private:
  void ShowParty();

  std::vector<Ref<PartyPlayerInfo>> _listPlayersParty;  // they are used again
};

/// Takes controls away from members who follow their leader, and tells them why.
class InPartyNotLeaderUI : public Component {
 public:
  std::vector<Ref<Component>> objectsToDisable;
  std::vector<Ref<SceneObject>> objectsToEnable;
  Ref<Label> whatLeaderDoes;
  Ref<SceneObject> buttonFollow;

  void UpdateParty();
  void FollowLeader() { ConnectPartyController::Instance().FollowAgain(); }

  void Wake() override;
};
