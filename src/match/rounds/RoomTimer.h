#pragma once

#include "engine/core/Component.h"
#include "foundation/runtime/GameTimer.h"

/// The clock of the round, the same for all players of the room.
// STAND-IN: it is never started, nor shared with the room
class RoomTimer : public Component {
 public:
  static thread_local Ref<RoomTimer> instance;

  GameTimer countdown;

  /// Seconds left of the round.
  float GetTime() const { return countdown.GetTime(); }
  /// Ends the round in this game alone.
  void EndTimerImmidetlyLocal() { countdown.EndTimer(); }

  void Wake() override { instance = this; }
};
