#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class Mortal;

/// The numbers that rise from whom the player hits.
// STAND-IN: no numbers are shown
class HitDisplayController : public Component {
 public:
  static thread_local Ref<HitDisplayController> instance;

  /// Numbers rise from no one else.
  void AddHitInfo(Mortal&) {}
  void ShowHit(Mortal&, [[maybe_unused]] Vector3 position, [[maybe_unused]] int countDamage,
               [[maybe_unused]] bool isCritical) {}

  void Wake() override { instance = this; }
};
