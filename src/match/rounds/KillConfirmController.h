#pragma once

#include <map>

#include "engine/core/Component.h"

class PlayerBehavior;

/// The deaths that this game only guesses. Whoever strikes somebody down sees him fall at once; he has killed him once
/// the victim's own game has said so. If that says nothing in time, the victim lives on.
class KillConfirmController : public Component {
 public:
  static constexpr float Patience = 11;  // seconds

  /// Made at the first call in each scene.
  static KillConfirmController& Instance();

  void StartWaitConfirm(PlayerBehavior& victim);
  /// The victim's game has said how he is. Says whether that was still awaited.
  bool KillConfirm(const PlayerBehavior& victim);
  bool IsWaiting(const PlayerBehavior& victim) const;

 private:
  Routine GiveUpWaiting(Ref<PlayerBehavior> victim);

  std::map<int, RoutineHandle> _guesses;  // by the victims' views
};
