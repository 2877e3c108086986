#pragma once

#include <set>
#include <string>

#include "engine/core/Component.h"

struct KillInfo;

/// Who has been killed in a battle royale, so that he stays dead when he comes back into the room.
class KillList : public Component {
 public:
  /// By the backend's id of the player.
  bool PlayerIsDie(const std::string& playerId) const { return _listKillInRAVLO.contains(playerId); }
  void Kill(const KillInfo& killInfo, int killerId, const std::string& killedPlayerId);

  void Wake() override;

 private:
  std::set<std::string> _listKillInRAVLO;
};
