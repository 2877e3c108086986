#pragma once

#include <map>
#include <string>

#include "buffs/kinds/BuffType.h"
#include "combatants/player/PlayerBehavior.h"
#include "inventory/items/ItemWeapon.h"
#include "support/TestMatch.h"
#include "weapons/equipping/EquipmentWeaponManager.h"
#include "weapons/equipping/WeaponManager.h"
#include "weapons/firing/BaseWeapon.h"

/// Asks for a weapon of the catalogue, with a full magazine. It is in the hands some frames later.
std::shared_ptr<ItemWeapon> HandWeapon(PlayerBehavior& player, const std::string& id);

/// Counts the events of a weapon.
class WeaponEar : public Object {
 public:
  WeaponEar(BaseWeapon& weapon, std::string_view event) { weapon.AddEventListener(*this, event, &WeaponEar::Hear); }
  int count = 0;

 private:
  void Hear(const Ref<Object>&, const ValueList&) { ++count; }
};

/// A box with much health. Its upper part is a head.
class Dummy : public Humanoid {
 public:
  static Dummy& At(Vector3 feet);
  std::vector<float> hits;

  using Mortal::GetDamage;
  void GetDamage(float damage, DamageType, int, Vector3, std::optional<Vector3>, int, const std::string&) override {
    hits.push_back(damage);
  }
};

/// The player's character in an offline match, at the origin and looking ahead, with an inventory that is empty.
struct Gunner {
  Gunner();

  /// It has no spread, so that tests can aim.
  BaseWeapon& Take(const std::string& id, int reserve = 0);
  /// The trigger is held for so many frames, and stays held.
  void Hold(int frames, float frameSeconds = 1 / 60.0f);
  void Release();
  void Tap() { Hold(1), Release(); }
  int Reserve() const;
  /// For a while; in percent.
  void GiveBuff(BuffType type, float value);

  PlayerBehavior& player;
  WeaponManager& manager;
  Vector3 aim{0, 1.3f, 30};
};
