#pragma once

#include "catalogue/products/ProductWeapon.h"

class AudioClip;
class BuffBase;

/// Grenades, medicine and whatever else is used up. It is never owned: the player has so many of it.
class ProductComsumable : public ProductEquippableWeapon {
 public:
  int addCount = 0;    // in one pack
  int maxCount = 999;  // that the shop sells up to; gifts may exceed it
  int countInCell = 5;
  float area = 0;
  float efficiency = 0;
  AimTypes aimTypes = AimTypes::Pistol;

  int Count() const;
  bool Purchased() const override { return false; }
  bool Equipped() const override { return false; }
  bool HasRoomForPack() const override { return Count() + addCount <= maxCount; }
  void BuyProduct(int count = -1) override;
};

/// How a medkit or a boost is used.
struct BuffSettings {
  Ref<AudioClip> audioClip;
  float volume = 0;
  float timeToApplication = 0;  // seconds until it works
  float cooldown = 0;           // until the next one can be used
  bool isInterruptible = false;
  int healthPercent = 0;
};

class ProductConsumableCooldown : public ProductComsumable {
 public:
  BuffEnum buffEnum = BuffEnum::none;
  std::string nameIconBoost;
  float timeToAction = 0;  // seconds that it lasts
  BuffSettings buffSettings;

  /// A new one at every call.
  std::shared_ptr<BuffBase> Buff() const;
};

class ProductBoost : public ProductConsumableCooldown {};
