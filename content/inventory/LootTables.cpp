/*
 * Makes what chests may hold: a template by grade, built from weighted picks among a few item
 * types, and single chests filled by item id. LootTemplate returns its result, while AddFixedChest
 * appends to the settings it is given. There a chest names its template by index, so the templates
 * already in the list must keep their places.
 */
#include "content/inventory/LootTables.h"

TemplateChest LootTemplate(TypeChest grade) {
  using enum ItemType;
  using enum RareType;
  const std::vector<RareType> rarities = grade == TypeChest::LOW   ? std::vector{Common, Common, Uncommon}
                                         : grade == TypeChest::MID ? std::vector{Uncommon, Rare}
                                                                   : std::vector{Rare, Epic, Epic, Legendary};
  const auto graded = [&](ItemType type, int weight) {
    return ChestItem{.chanceDrop = weight, .typeItem = type, .listRare = rarities};
  };
  const auto any = [](ItemType type, int weight) { return ChestItem{.chanceDrop = weight, .typeItem = type}; };

  // Everywhere lies something to fight with; armour and sights are for those who have gone on from the first house.
  const bool isFirst = grade == TypeChest::LOW;
  const ListItem gun{"gun", {graded(rifle, 50), graded(pistol, 30), graded(sniperRifle, 20)}, 100};
  const ListItem gear{"gear", {graded(helmet, 35), graded(armor, 35), graded(backBag, 30)}, isFirst ? 40 : 90};
  const ListItem supply{"supply", {any(consumableCooldown, 45), any(grenade, 25), any(ammo, 30)}, 90};
  const ListItem extra{"extra", {any(weaponUpgrade, 75), any(melee, 25)}, isFirst ? 30 : 80};
  TemplateChest loot{ToText(grade), {}};
  // Even passes take supply and odd ones extra: gun, gear, supply, gun, gear, extra, then the same
  // again, twelve entries in all.
  for (int chest = 0; chest < 4; ++chest)
    loot.listItem.insert(loot.listItem.end(), {gun, gear, chest % 2 ? extra : supply});
  return loot;
}

void AddFixedChest(SettingsChest& loot, Vector3 place, const std::vector<std::string>& ids) {
  TemplateChest all;
  for (const std::string& id : ids) all.listItem.push_back({id, {{.id = id}}, 100});
  // The index is read before the template is appended: with three there already it is 3, the place
  // the new one then gets.
  const int count = static_cast<int>(ids.size()), number = static_cast<int>(loot.listSettingGroupChest.size());
  loot.listGroupChest.push_back({{{TypeChest::HIGH, place, {}, count, count}}, number});
  loot.listSettingGroupChest.push_back(all);
}
