#pragma once

#include "inventory/screens/InfoElementHandler.h"

class Product;
class ProductConsumableCooldown;
class ProductWeapon;
class ProductWearable;

/// The figures of a weapon, alone or beside those of another.
class InventoryShowInfoGunPanel : public Component {
 public:
  Ref<MarketInfoElement> efficiencyInfo, fireRateInfo, spreadInfo;
  Ref<Label> uiLabel;  // the size of its magazine
  std::string _keyCountAmmo;

  void SetInfo(const Product& product);
  void SetInfoCompare(const Product& productA, const Product& productB);

 private:
  void SetLocalization(const ProductWeapon& weapon);
};

class InventoryShowInfoGrenadePanel : public Component {
 public:
  Ref<MarketInfoElement> efficiencyInfo, areaInfo;

  void SetInfo(const Product& product);
  void SetInfoCompare(const Product& productA, const Product& productB);
};

/// The figures of armour and of medicine.
class InventoryDefaultInfoPanel : public InfoElementHandler {
 public:
  void ShowPanel(const Product& product);

 private:
  void AddArmorRows(const ProductWearable& armor);
  void AddMedkitRows(const ProductConsumableCooldown& medkit);
};

/// A text of the player's language, and a value behind it.
std::string LocalizedLine(const std::string& key, const std::string& value);
