#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/maths/Color.h"

class Product;
class ProductCar;
class ProductComsumable;
class ProductConsumableCooldown;
class ProductWeapon;
class ProductWearable;

/// A figure of a product, as one row shows it.
struct ProductStat {
  std::string id;
  std::string text;
  std::optional<float> fill = std::nullopt;  // none: it has no bar
  std::optional<Color> color = std::nullopt;
};

using ProductStats = std::vector<ProductStat>;

/// Without `inFull` a sight takes the place of the distance, and a weapon without one has no row for it.
ProductStats WeaponStats(const ProductWeapon& weapon, bool inFull);
ProductStats WearableStats(const ProductWearable& wearable, const char* protectionUnit);
ProductStats GrenadeStats(const ProductComsumable& grenade);
ProductStats MedkitStats(const ProductConsumableCooldown& medkit);
ProductStats VehicleStats(const ProductCar& vehicle);

/// The magnification of the sight that it comes with.
std::optional<float> ScopeOf(const ProductWeapon& weapon);
/// Durability is told in whole hundreds.
float InHundreds(float durability);
