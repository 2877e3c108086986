/*
 * A contract for whatever has health and armour, with limits for both, and can take damage.
 */
#pragma once

#include <optional>
#include <string>

#include "combatants/health/DamageType.h"
#include "engine/maths/Vector.h"

class IDamagable {
 public:
  virtual ~IDamagable() = default;

  virtual int health() const = 0;
  virtual void SetHealth(int value) = 0;
  virtual int maxHealth() const = 0;
  virtual void SetMaxHealth(int value) = 0;
  virtual int armor() const = 0;
  virtual void SetArmor(int value) = 0;
  virtual int maxArmor() const = 0;
  virtual void SetMaxArmor(int value) = 0;

  /* Damage may be fractional while health and armour are whole numbers, so an implementation has
     to convert it. It must also cope with an empty hitPoint. */
  virtual void GetDamage(float damage, DamageType damageType, int iKillerId, Vector3 positionKiller,
                         std::optional<Vector3> hitPoint, int damagesCount, const std::string& weaponId) = 0;
  virtual void ShowCriticalDamage() = 0;
};
