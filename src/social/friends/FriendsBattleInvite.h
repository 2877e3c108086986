#pragma once

#include <set>
#include <string>

#include "engine/core/Component.h"

/// Tells the player that a friend wants him in his match, and brings him there.
class FriendsBattleInvite : public Component {
 public:
  void NewBattleInviteEventHandler(const std::string& id);
  static void JoinGameById(const std::string& id);

  void Start() override;

 private:
  void ForgetAnswered();
  Routine ShowOnceHePlays(std::string id);
  static void ShowInvite(const std::string& id);
  static Routine ConnectToFriend(std::string id, int shownMode);

  std::set<std::string> _offered;  // by whom, in this scene; until it is answered
};
