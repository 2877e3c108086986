/*
 * Opens a trigger box for one frame per pulse and gathers the mortals that enter it. The list is
 * emptied just before each opening, so it holds one pulse's catch until the next begins.
 */
#include "weapons/effects/TriggerEffectBuffer.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "foundation/storage/settings.h"
#include "weapons/projectiles/BaseCharge.h"

DESCRIBE(TriggerEffectBuffer, Component) {
  FIELD(timeTick);
  FIELD(isAOEScene);
}

Routine TriggerEffectBuffer::Pulse() {
  const Ref<BoxCollider> objCollider = object.Find<BoxCollider>();
  objCollider->SetEnabled(false);
  for (;;) {
    damaged.clear();
    objCollider->SetEnabled(settings::offlineMode() || isAOEScene || isMine);
    co_await NextFrame();
    objCollider->SetEnabled(false);
    co_await Seconds(timeTick);
  }
}

void TriggerEffectBuffer::OnTriggerEnter(Collider& other) {
  const Ref<Mortal> mortal = other.object.FindAbove<Mortal>();
  if (!mortal || std::ranges::find(damaged, mortal) != damaged.end()) return;
  // With isMine set, a friend on foot is collected but a friendly vehicle is not; without it, both
  // are spared.
  const bool sparesFriend = !isMine || mortal->IsVehicle();
  if (!(sparesFriend && BaseCharge::IsFriend(*mortal))) damaged.push_back(mortal);
}
