#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/core/Component.h"

class PlayerBehavior;

/// A killer takes his point at once. He loses it again unless the victim's own game confirms the death in time.
class KillConfirmController : public Component {
 public:
  static constexpr float Patience = 11;  // seconds

  /// Made at the first call in each scene.
  static KillConfirmController& Instance();

  void StartWaitConfirm(const PlayerBehavior& victim);
  /// The point stays and the action runs, if that kill was waited for or `force` is set.
  void KillConfirm(const PlayerBehavior& victim, bool force, const std::function<void()>& action);
  void StartRevertPointForKillCoroutine(const PlayerBehavior& victim, PlayerBehavior& killer);

 private:
  struct Kill {
    double waitsUntil = -1;  // game time
    RoutineHandle revert;
  };

  Kill& KillOf(const PlayerBehavior& victim);
  Routine RevertPoint(Ref<PlayerBehavior> killer, std::string killerId);

  std::map<std::string, Kill> _kills;  // by the victim's id
};
