#pragma once

#include <optional>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

/// Shows the player where he is hurt from.
// STAND-IN: only the angle; no marks are shown
class HitMarks : public Component {
 public:
  static thread_local Ref<HitMarks> instance;

  /// Degrees from where he looks to the attacker, to the right; none without a player or an attacker.
  static std::optional<float> RotateDamage(Vector3 enemyPosition);
  static std::optional<float> RotateDamage(int enemyID);

  void ShowHit([[maybe_unused]] std::optional<float> angle, [[maybe_unused]] float damage) {}
  void ShowStartHit([[maybe_unused]] std::optional<float> angle, [[maybe_unused]] float damage,
                    [[maybe_unused]] Vector3 enemyPosition) {}

  void Wake() override { instance = this; }
};
