#include "catalogue/ownership/RentProductManager.h"
#include "catalogue/ownership/TimedProducts.h"
#include "catalogue/products/ProductConfig.h"
#include "catalogue/sales/RandomSkin.h"
#include "catalogue/sales/SaleController.h"
#include "content/Builder.h"
#include "content/progression/Levels.h"
#include "progression/levels/TierManager.h"
#include "progression/rewards/StarterMoney.h"
#include "store/analytics/AnalyticsWrapper.h"

/// All that knows what the player owns and earns; GameStart makes it, and it stays for the whole run.
TEMPLATE("Possessions") {
  using enum WeaponTypeSpecific;
  root.Add<AnalyticsWrapper>();
  root.Add<ProductConfig>().slotSettings = {
      {SlotType::FirstWeapon, {Rifles}},       {SlotType::SecondWeapon, {Shotguns}},
      {SlotType::ThirdWeapon, {SniperRifles}}, {SlotType::FourthWeapon, {Pistols}},
      {SlotType::FifthWeapon, {Melee}},        {SlotType::Consumable, {Grenades}}};
  root.Add<RentProductManager>();
  root.Add<TemporaryProductManager>();
  root.Add<SaleController>();
  root.Add<TierManager>().tierConfig = Tiers();
  root.Add<StarterMoney>().productsForStart = {{"Weapon_Frag01", 5}, {"Medkit_Bandage", 5}};
  root.Add<RandomSkin>();
}
