#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/core/Component.h"

class PlayerBehavior;

/// A killer takes his point at once. Unless the victim's own game confirms the death in time, he loses it again, and
/// the victim lives on.
class KillConfirmController : public Component {
 public:
  static constexpr float Patience = 11;  // seconds

  /// Made at the first call in each scene.
  static KillConfirmController& Instance();

  void StartWaitConfirm(const PlayerBehavior& victim);
  /// The point stays and the action runs, if that kill was waited for or `force` is set.
  void KillConfirm(const PlayerBehavior& victim, bool force, const std::function<void()>& action);
  void StartRevertPointForKillCoroutine(PlayerBehavior& victim);
  /// Nobody but this game knows of his death yet: for all others he lives.
  bool IsWaiting(const PlayerBehavior& victim);
  /// The link is broken, and no answer will come. Says how many points are lost by it.
  int TakeBackAll();

 private:
  struct Kill {
    double waitsUntil = -1;  // game time
    RoutineHandle revert;
  };

  Kill& KillOf(const PlayerBehavior& victim);
  static Routine RevertPoint(Ref<PlayerBehavior> victim);
  static void TakeBackPoint();

  std::map<std::string, Kill> _kills;  // by the victim's id
};
