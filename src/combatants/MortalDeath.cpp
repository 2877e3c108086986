/*
 * Takes a Mortal into death and back, with health, armour and dead state changing together.
 */
#include "combatants/Mortal.h"
#include "engine/core/SceneObject.h"

void Mortal::Kill(int iKillerId, const std::string&, Vector3, bool, const std::string&, const CallInfo&) {
  // A second Kill changes nothing, so lastKillerID stays with the first killer.
  if (isDead()) return;
  SetIsDead(true);
  SetHealth(0);
  SetArmor(0);
  lastKillerID = iKillerId;
}

void Mortal::Respawn(Vector3 position) {
  damagByMe = 0;
  FullHealthAndArmor();
  SetIsDead(false);
  object.SetParent(nullptr);
  object.SetPose(position, Quaternion::Identity);
}
