#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"

/// The party that the player is in.
class ConnectPartyController : public Component {
 public:
  static thread_local Ref<ConnectPartyController> instance;

  std::vector<std::string> listGroupPlayerId;  // all members, by the backend's ids

  bool InParty() const { return !listGroupPlayerId.empty(); }

  void Wake() override { instance = this; }
};
