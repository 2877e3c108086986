/*
 * A contract for whatever can die and return, with a death flag that can also be set directly.
 */
#pragma once

#include <string>

#include "engine/maths/Vector.h"

/* Naming the type is enough here, since Kill takes it by reference. */
struct CallInfo;

class IKillable {
 public:
  virtual ~IKillable() = default;

  virtual bool isDead() const = 0;
  virtual void SetIsDead(bool value) = 0;

  virtual void Kill(int iKillerId, const std::string& killerWeaponId, Vector3 hitPoint, bool criticalDamage,
                    const std::string& weaponId, const CallInfo& info) = 0;
  virtual void Respawn(Vector3 point) = 0;
};
