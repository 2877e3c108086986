/*
 * Draws the signs for the catalogue's folders that need their own picture and maps the remaining
 * folders, the figures of products and the rarities onto icons from here and from other files. The
 * names on the right of each Also are keys that must match letter by letter what is asked for. To
 * give one of them its own picture, draw it with icon() and take it out of its Also list, so that
 * the name doesn't stand in both maps.
 */
#include "content/ui/Figure.h"
#include "content/ui/icons/Icons.h"
#include "content/ui/icons/Motifs.h"

using namespace Figures;

ICONS() {
  icon("reel_mark", Polygon({{8, 10}, {40, 10}, {24, 38}}, 2));

  // The folders of the catalogue
  icon("Shotguns",
       Box({30, 29}, {32, 4}, 1) | Box({30, 24}, {14, 5}, 2) | Polygon({{3, 16}, {3, 26}, {18, 31}, {20, 24}}, 1));
  // From the first figure on: barrel, scope, body and stock, with the muzzle to the right.
  icon("SniperRifles", Box({33, 24}, {28, 3}, 1) | Box({22, 31}, {16, 5}, 2) | Box({21, 24}, {16, 7}, 1) |
                           Polygon({{2, 15}, {2, 25}, {15, 27}, {15, 21}}, 1));
  icon("Female", Disc({24, 37}, 7) | Polygon({{11, 6}, {37, 6}, {28, 28}, {20, 28}}, 2));
  // The gun starts at x = 28, three units inside the turret, which ends at 31, so the two hold
  // together.
  icon("Tanks", Box({24, 15}, {40, 12}, 6) | Box({21, 28}, {20, 10}, 3) | Box({37, 29}, {18, 3}, 1));
  // One leg and one arm are mirrored together; the body in the middle is written whole.
  icon("Titans", Box({24, 31}, {22, 18}, 4) | Mirrored(Box({17, 12}, {7, 18}, 2) | Box({7, 29}, {7, 14}, 2)));
  // The lid starts at y = 26 and the body ends at 23, which leaves a slit between them. The lock
  // is joined last, so that it stands inside the hole cut for it.
  icon("Chests",
       (((Disc({24, 21}, 21) & Box({24, 36}, {42, 20})) | Box({24, 14}, {40, 18}, 2)) - Box({24, 23}, {15, 14}, 2)) |
           Box({24, 23}, {8, 9}, 1));
  // Shotguns and sniper rifles have their own pictures above; this folder shares its icon with the
  // one for all weapons.
  icon.Also("rifle", {"Weapons", "Rifles"});
  icon.Also("pistol", {"Pistols"});
  icon.Also("knife", {"Melee"});
  icon.Also("bag", {"Supplies", "InfoElement_GreandeCount", "InfoElement_MedkitCount"});
  icon.Also("grenade", {"Grenades"});
  icon.Also("medkit", {"MedKits", "InfoElement_MedkitRecovery"});
  icon.Also("lightning", {"Boosts", "InfoElement_Firerate", "InfoElement_Acceleration"});
  icon.Also("shield", {"Armor", "InfoElement_Protection", "InfoElement_Strength"});
  // The signs of empty cells serve for the folders of the same garments.
  icon.Also("cell_vest", {"Body"});
  icon.Also("cell_helmet", {"Hats"});
  icon.Also("cell_shirt", {"Clothes", "ClothesBody"});
  icon.Also("cell_cap", {"ClothesHead"});
  icon.Also("cell_trousers", {"ClothesLeg"});
  icon.Also("cell_shoes", {"ClothesFoot"});
  // Male shares the plain person, while Female is drawn above.
  icon.Also("person", {"Looks", "Male"});
  icon.Also("car", {"Rides", "Cars"});
  icon.Also("motorbike", {"Bikes"});

  // The figures of products
  icon.Also("blast", {"InfoElement_Efficiency", "InfoElement_MainWeapon", "InfoElement_GrenadeArea",
                      "DamageType_Explosive", "DamageType_Kinetic"});
  icon.Also("fire", {"DamageType_Fire"});
  icon.Also("settings", {"InfoElement_Durability"});
  icon.Also("aim", {"InfoElement_SecondWeapon", "InfoElement_Stability", "InfoElement_SpreadFromShooting"});
  // Both `Effeciency` and `Efficiency` occur among these names; they are separate keys, so neither
  // spelling can stand in for the other.
  icon.Also("arrow", {"InfoElement_DistanceEffeciency", "InfoElement_Speed"});
  icon.Also("upgrade_sight", {"InfoElement_Scope"});
  icon.Also("upgrade_magazine", {"InfoElement_AmmoCapacity"});
  icon.Also("heart", {"InfoElement_HealthEffeciency"});
  icon.Also("reload", {"InfoElement_ReloadSpeed"});
  icon.Also("run", {"InfoElement_RunningSpeedChange"});
  icon.Also("cash", {"InfoElement_CashChange"});
  icon.Also("wheel", {"InfoElement_Control"});
  icon.Also("clock", {"InfoElement_ActionTime", "InfoElement_MedkitCastTime"});
  icon.Also("refresh", {"InfoElement_GrenadeCooldown", "InfoElement_MedkitCooldown"});
  // All seven rarities show the same star, so the picture alone doesn't tell them apart.
  icon.Also("star", {"RareType_Common", "RareType_Uncommon", "RareType_Rare", "RareType_Epic", "RareType_Legendary",
                     "RareType_Airdrop", "RareType_Unique"});
}
