#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class Mortal;

/// The numbers that rise from whom the player hits.
class HitDisplayController : public Component {
 public:
  static thread_local Ref<HitDisplayController> instance;

  /// Numbers rise from no one else.
  void AddHitInfo(Mortal&) {}
  void ShowHit(Mortal&, Vector3 /*position*/, int /*countDamage*/, bool /*isCritical*/) {}

  void Wake() override { instance = this; }
};
