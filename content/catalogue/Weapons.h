#pragma once

#include <vector>

#include "catalogue/products/ItemTypes.h"
#include "catalogue/products/WeaponTypes.h"
#include "content/catalogue/Offer.h"

/// What leaves a weapon. Grenades, mines and the like stand in Supplies.h.
enum class ChargeKind { Bullet, Blow, Shell, Rocket, Homing, Arrow, Dart, Wave, Beam };

struct WeaponRow {
  Offer offer;
  WeaponTypeSpecific kind;
  ChargeKind charge;
  ShotType shotType;
  struct Figures {
    float damage;  // of one pellet; a character has 100
    int pellets;
    int magazine, reserve;
    float interval, reload;  // seconds
    float range;
    float minSpread, maxSpread;  // 1 is 0.7 degrees
    float kick;
    int mobility;
  } figures;
  float durability = -1;  // damage dealt until it breaks
  std::string model = offer.Model();
  bool isGiven = false;  // by a mode: neither sold nor found

  std::string Folder() const { return isGiven ? "Hidden/Hidden" : Join(offer.IsTwin() ? "RAVLO/" : "Weapons/", kind); }
};

/// Every product that needs a weapon template of its own id: also the levels of upgrades, the battle-royale twins and
/// the tutorial's rifle, which look like their `model`.
const std::vector<WeaponRow>& WeaponRows();

struct AttachmentRow {
  Offer offer;
  WeaponUpgradeType slot;
  float scope = 0;  // how much a sight magnifies
};

/// With their twins.
const std::vector<AttachmentRow>& AttachmentRows();
