/*
 * Gives the shop its names for folders and products. The block walks through the table of folder
 * names, then through the whole catalogue, and writes the terms of an offer from the offer's own
 * data, so a new product needs no line here as long as its folder has a name. All of it goes into
 * "Market", beside the terms of Market.cpp and Shop.cpp, and must not clash with them.
 */
#include "content/catalogue/Offer.h"
#include "content/texts/Texts.h"

namespace {

/// What the folders of the catalogue are called.
const std::map<std::string, Words> folderNames = {
    {"Weapons", {"Weapons", "Оружие"}},
    {"Rifles", {"Rifles", "Автоматы"}},
    {"Shotguns", {"Shotguns", "Дробовики"}},
    {"SniperRifles", {"Long range", "Дальний бой"}},
    {"Pistols", {"Pistols", "Пистолеты"}},
    {"Melee", {"Melee", "Ближний бой"}},
    {"Supplies", {"Supplies", "Припасы"}},
    {"Grenades", {"Grenades", "Гранаты"}},
    {"MedKits", {"Medkits", "Аптечки"}},
    {"Boosts", {"Boosts", "Бустеры"}},
    {"Chests", {"Chests", "Сундуки"}},
    {"Armor", {"Armour", "Броня"}},
    {"Body", {"Vests", "Жилеты"}},
    {"Hats", {"Helmets", "Шлемы"}},
    {"Boots", {"Boots", "Ботинки"}},
    {"Clothes", {"Clothes", "Одежда"}},
    {"ClothesHead", {"Hats", "Шапки"}},
    {"ClothesBody", {"Jackets", "Куртки"}},
    {"ClothesLeg", {"Trousers", "Брюки"}},
    {"ClothesFoot", {"Shoes", "Обувь"}},
    {"Looks", {"Looks", "Облик"}},
    {"Male", {"Men", "Мужчины"}},
    {"Female", {"Women", "Женщины"}},
    {"Rides", {"Rides", "Транспорт"}},
    {"Cars", {"Cars", "Машины"}},
    {"Bikes", {"Bikes", "Мото"}},
    {"Tanks", {"Tanks", "Танки"}},
    {"Titans", {"Mechs", "Мехи"}},
    {"Hidden", {"Gear", "Снаряжение"}},
    {"Upgrades", {"Tuning", "Тюнинг"}},
    {"FreeVehicleUpgrades", {"Tuning", "Тюнинг"}},
    {"VehicleSkins", {"Paint", "Окраска"}},
};

}  // namespace

TEXTS("Market") {
  // Ammunition gets the category of the weapons it feeds instead of that of its own folder:
  // RAVLO_ammoRifle is shown under "Rifles".
  const std::map<std::string, std::string> weaponsOfAmmo{{"RAVLO_ammoPistol", "Pistols"},
                                                         {"RAVLO_ammoRifle", "Rifles"},
                                                         {"RAVLO_ammoShotgun", "Shotguns"},
                                                         {"RAVLO_ammoSniperRifle", "SniperRifles"}};
  for (const auto& [folder, name] : folderNames) {
    text(folder, name);
    text(folder + "_title", name);
  }
  for (const CatalogueEntry& entry : Catalogue::All()) {
    const Offer& offer = entry.offer;
    text(offer.id + "_title", offer.title);
    text(offer.id + "_info", offer.info);
    // Keeps what follows the first slash: "Weapons/Rifles" becomes "Rifles". Without a slash find
    // gives npos, npos + 1 is 0, and the name stays whole.
    const std::string folder = entry.folder.substr(entry.folder.find('/') + 1);
    // at() throws for a folder that folderNames lacks, so a new folder has to be named there
    // first.
    text(offer.id + "_category",
         folderNames.at(weaponsOfAmmo.contains(offer.id) ? weaponsOfAmmo.at(offer.id) : folder));
    // A perk is optional, unlike title and info, whose empty text would make the writer throw.
    if (!entry.perk.english.empty()) text(offer.id + "_perk", entry.perk);
  }
}
