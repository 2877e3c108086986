/*
 * Describes the chests of the arenas and turns them into presets for the game. Arenas call the
 * methods for a kind of chest, and each call appends one to places; the asset at the end then goes
 * through the arenas and modes and stores the lists under scene and type.
 */
#include "content/inventory/ArenaChests.h"

#include "content/Builder.h"
#include "content/modes/Arena.h"
#include "content/modes/Mode.h"

namespace {

PVPChestConfig Refilling(Vector3 place, float turn, PVPChestUIType look, float cooldown,
                         std::vector<PVPChestItemsConfig> fillings) {
  // All fillings go into a single tier, 0. The turn is about the vertical axis only.
  return {.uiType = look,
          .listTiers = {{0, std::move(fillings)}},
          .cooldownTime = cooldown,
          .chestPosition = place,
          .chestRotation = Quaternion::Euler(0, turn, 0)};
}

}  // namespace

// Supplies and armour are the battle royale's twins: using them costs nothing of what the player owns.
void ArenaChests::Supplies(Vector3 place, float turn) {
  constexpr PVPChestIcon icon = PVPChestIcon::Supplies;
  // Three fillings, each of ammunition with one other item; the number after a name is its amount.
  places.push_back(Refilling(place, turn, PVPChestUIType::Common, 30,
                             {{{{"ammoAll"}, {"RAVLO_Medkit_Kit"}}, icon},
                              {{{"ammoAll"}, {"RAVLO_Weapon_Frag01", 2}}, icon},
                              {{{"ammoAll"}, {"RAVLO_Medkit_Bandage", 2}}, icon}}));
}

void ArenaChests::Armor(Vector3 place, float turn) {
  constexpr PVPChestIcon icon = PVPChestIcon::Armor;
  places.push_back(Refilling(place, turn, PVPChestUIType::Clothes, 45,
                             {{{{"RAVLO_Armor_Body02"}}, icon}, {{{"RAVLO_Armor_Hat02"}}, icon}}));
}

void ArenaChests::Weapons(Vector3 place, float turn) {
  using enum PVPChestIcon;
  places.push_back(Refilling(place, turn, PVPChestUIType::Legendary, 60,
                             {{{{"Weapon_Lmg01"}}, Rifles},
                              {{{"Weapon_Shotgun03"}}, Shotguns},
                              {{{"Weapon_Rocket01"}}, SniperRifles},
                              {{{"Weapon_Pistol04"}}, Pistols}}));
  // This changes the chest just added, so it has to follow the push_back directly.
  places.back().delayBeforeAppearance = 30;
}

ASSET(PVPChestPresetsConfig, "PVPChestPresetsConfig") {
  // A preset is stored only for a mode that has arena chests and lists the arena, and only if the
  // arena has any. An arena in two such modes gets the same chests under both types.
  for (const Arena& arena : Arenas())
    for (const Mode& mode : Modes())
      if (mode.hasArenaChests && !arena.chests.places.empty() && std::ranges::count(mode.arenas, arena.scene) > 0)
        asset.SetPresetsForMap(arena.scene, mode.type, {{arena.chests.places}});
}
