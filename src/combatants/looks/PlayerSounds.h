#pragma once

#include "combatants/movement/PlayerState.h"
#include "engine/core/Component.h"

/// What a character is heard of. Without its audio sources it is silent.
// STAND-IN: it plays nothing
class PlayerSounds : public Component {
 public:
  /// Characters that are slower make no steps.
  float DelataEquals() const { return 0.01f; }

  void Step([[maybe_unused]] float stepVolume, [[maybe_unused]] float timeBetweenStepsCoef,
            [[maybe_unused]] PlayerState playerState) {}
  void StepPlayer([[maybe_unused]] float stepVolume, [[maybe_unused]] float timeBetweenStepsCoef,
                  [[maybe_unused]] PlayerState playerState) {}
  void Jump() {}
  void Death() {}
  void StandDown() {}
};
