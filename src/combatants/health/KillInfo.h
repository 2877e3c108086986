#pragma once

#include "catalogue/products/WeaponTypes.h"
#include "engine/core/Ref.h"

class Product;

NAMED_ENUM(GPE_EnemyType, Non = 0, Player = 1, Civilian = 2, Aggressive = 3, Police = 4, Zombie = 5);

/// A hit as medals and statistics see it.
struct HitInfo {
  float time = 0;  // real time
  Ref<Product> product;
  WeaponType weaponType = WeaponType::Non;
  WeaponTypeSpecific weaponTypeSpecific = WeaponTypeSpecific::Non;
  float distance = 0;
};

/// The same of a killing hit.
struct KillInfo : HitInfo {
  int playerID = 0;
  float timeOfRespawn = -1;  // of the victim, in real time; -1 for one who is no player
  bool headshot = false;
  bool invisible = false;
  bool victimJetpack = false;  // was in the air
  bool killerJetpack = false;
  bool isChating = false;
  bool sniperMod = false;
  bool onlineKill = false;
  GPE_EnemyType enemyType = GPE_EnemyType::Non;
};
