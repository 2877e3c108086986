#pragma once

#include <string>
#include <string_view>
#include <variant>
#include <vector>

class Product;
class ProductComsumable;
class ProductWeapon;
class ProductWearable;
enum class MoneyType : int;
enum class RareType : int;
enum class ShotType : int;

/// A column of the product tables, and the field of one product that it fills.
struct ProductColumn {
  std::string_view name;
  std::variant<std::string*, int*, float*, MoneyType*, RareType*, ShotType*> field;
  bool isLenient = false;  // what is no number counts as 0
};

// --- Of the product table ---
std::vector<ProductColumn> CommonColumns(Product& product);
std::vector<ProductColumn> WeaponColumns(ProductWeapon& weapon);
std::vector<ProductColumn> ConsumableColumns(ProductComsumable& consumable);
std::vector<ProductColumn> WearableColumns(ProductWearable& wearable);
// --- Of the weapon table ---
std::vector<ProductColumn> ShootingColumns(ProductWeapon& weapon);
