#pragma once

#include "inventory/carrying/PlayerInventory.h"

/// Adds products with round numbers to the catalogue:
///
///   rifle (Common), rareRifle, epicRifle   30 / 120, slots for a sight and a magazine
///   pistol 10 / 60, shotgun 6 / 40, knife
///   sight, epicSight, magazine, helmet, rareHelmet, bag (12 cells), pouch (2 cells)
///   grenade, smoke, medkit (5 in a cell); the four kinds of rounds (50 in a cell), and ammoBox
void OpenTestItems();

ItemPtr Item(const std::string& id, int count = 1);
std::shared_ptr<ItemWeapon> Gun(const std::string& id);
inline constexpr const char* RifleRounds = "RAVLO_ammoRifle";

/// "RAVLO_ammoRifle:20 helmet"
std::string Listed(const ItemList& items);
