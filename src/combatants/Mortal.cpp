/*
 * Keeps health and armour of whatever can die within their limits, and counts the owner's changes
 * of health. SetHealth raises that count, and IsOwnerChangesCountGreater compares it with the last
 * one that a clone has accepted. Healing and refilling go through the same setters, so the limits
 * and the count hold for them too.
 */
#include "combatants/Mortal.h"

#include <algorithm>

#include "engine/core/Describe.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Maths.h"
#include "engine/network/NetView.h"

DESCRIBE_RECORD(DamageTypeMultiplier) {
  field("type", &DamageTypeMultiplier::type);
  field("value", &DamageTypeMultiplier::value);
}

DESCRIBE(Mortal, SynchronizedGameObject) {
  field("TargetHit", &Mortal::TargetHit);
  field("TargetOpticalHit", &Mortal::TargetOpticalHit);
  field("StunEffect", &Mortal::StunEffect);
  field("netViewGroup", &Mortal::netViewGroup);
  field("damageMultiplier", &Mortal::damageMultiplier);
  field("_bodyHeight", &Mortal::_bodyHeight);
  field("_health", &Mortal::_health);
  field("_maxHealth", &Mortal::_maxHealth);
  field("_armor", &Mortal::_armor);
  field("_maxArmor", &Mortal::_maxArmor);
}

void Mortal::Wake() { SynchronizedGameObject::Wake(); }

void Mortal::Start() { SynchronizedGameObject::Start(); }

// --- Health and armour ---

void Mortal::SetHealth(int value) {
  if (value == _health) return;
  SetOwnerChangesCount(_ownerChangesCount + 1);
  // The inner max keeps the upper bound from falling below 0, for which std::clamp is undefined.
  _health = std::clamp(value, 0, std::max(_maxHealth, 0));
}

void Mortal::SetArmor(int value) { _armor = std::clamp(value, 0, std::max(_maxArmor, 0)); }

void Mortal::FullHealthAndArmor() {
  SetHealth(maxHealth());
  SetArmor(maxArmor());
}

void Mortal::SetHeal(float health, int /*idHealer*/) { SetHealth(this->health() + Rounded(health)); }

// The cast avoids a division of whole numbers: 30 of 120 gives 25.
float Mortal::gamagePercentByMe() const { return damagByMe / static_cast<float>(maxHealth()) * 100; }

bool Mortal::IsOwnerChangesCountGreater() {
  constexpr int wrapped = 51;  // further apart than that, the owner has begun anew
  // With the owner at 58 and the clone at 60, ahead is -2 and the change is old. With the owner at
  // 3 it is -57, which counts as a new beginning and is accepted.
  const int ahead = _ownerChangesCount - _cloneChangesCount;
  if (ahead <= 0 && -ahead < wrapped) return false;
  _cloneChangesCount = _ownerChangesCount;
  return true;
}

int Mortal::GetBodyHeight() const {
  constexpr int DefaultMortalHeight = 3;
  return _bodyHeight == 0 ? DefaultMortalHeight : _bodyHeight;
}
