#pragma once

#include <map>
#include <string>

#include "engine/core/Component.h"

class PlayerBehavior;

/// A killer takes his point at once. It is his if the victim's own game then names him. If that says anything else, or
/// nothing in time, he loses it again, and in the latter case the victim lives on.
class KillConfirmController : public Component {
 public:
  static constexpr float Patience = 11;  // seconds

  /// Made at the first call in each scene.
  static KillConfirmController& Instance();

  /// My player has his point for the victim, of whose death only this game knows.
  void StartWaitConfirm(PlayerBehavior& victim);
  /// The victim's game has answered. Says whether that was still awaited.
  bool KillConfirm(const PlayerBehavior& victim, bool isMyKill);
  /// For all others he still lives.
  bool IsWaiting(const PlayerBehavior& victim) const;
  /// The link is broken, and no answer will come. Says how many points are lost by it.
  int TakeBackAll();

 private:
  bool End(const std::string& victimId, bool isMyKill);
  Routine GiveUpWaiting(std::string victimId, Ref<PlayerBehavior> victim);

  std::map<std::string, RoutineHandle> _kills;  // that wait for an answer, by the victim's id
};
