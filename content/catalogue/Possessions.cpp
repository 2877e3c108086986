/*
 * Builds the template that carries the player's managers: it runs through all contributed
 * possessions and lets each add its components to the same root. The contribution with order 0 is
 * here as well; it adds the product managers and settles which kind of weapon goes into which
 * slot.
 */
#include "content/catalogue/Possessions.h"

#include "catalogue/ownership/RentProductManager.h"
#include "catalogue/ownership/TimedProducts.h"
#include "catalogue/products/ProductConfig.h"
#include "catalogue/sales/RandomSkin.h"
#include "catalogue/sales/SaleController.h"
#include "content/Builder.h"
#include "store/analytics/AnalyticsWrapper.h"

TEMPLATE("Possessions") {
  for (const Possession& possession : Possession::All()) possession.add(root);
}

POSSESSION(0) {
  using enum WeaponTypeSpecific;
  root.Add<AnalyticsWrapper>();
  root.Add<ProductConfig>().slotSettings = {
      {SlotType::FirstWeapon, {Rifles}},       {SlotType::SecondWeapon, {Shotguns}},
      {SlotType::ThirdWeapon, {SniperRifles}}, {SlotType::FourthWeapon, {Pistols}},
      {SlotType::FifthWeapon, {Melee}},        {SlotType::Consumable, {Grenades}}};
  root.Add<RentProductManager>();
  root.Add<TemporaryProductManager>();
  root.Add<SaleController>();
  root.Add<RandomSkin>();
}
