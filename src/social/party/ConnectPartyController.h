#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"

/// The party that the player is in.
// STAND-IN: no party is made or joined
class ConnectPartyController : public Component {
 public:
  static thread_local Ref<ConnectPartyController> instance;
  /// The party's id on the backend; empty outside of one.
  static thread_local std::string partyID;

  std::vector<std::string> listGroupPlayerId;  // all members, by the backend's ids

  bool InParty() const { return !listGroupPlayerId.empty(); }

  void Wake() override { instance = this; }
};
