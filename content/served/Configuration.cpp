#include <fstream>
#include <stdexcept>

#include "content/served/Served.h"
#include "engine/text/Json.h"

namespace {

/// A list is its length and then its entries; '$' ends a value, '/' parts one.
const std::string gameSettings =
    "1$"                            // modes:
    "2/1/10/5/1/$"                  // deathmatch: from level 1, cash for a match and for a kill, weight
    "1$pvp1_island/10/2/5/0/1/$"    // its map: most and fewest players, seconds to respawn, any band, from level 1
    "$8000$50$"                     // cash and gold to begin with
    "5$2$"                          // speed of running and crouching
    "0$0$"                          // packs for money
    "3$1/5/$6/15/$16/99/$1$1/99/$"  // bands and tiers of levels
    "15$15$60$50$False$"            // the waiting room
    "0$0$0$False$0$True$";          // weekly quests, skipping the tutorial, closing a room, first win

/// Cells by column. Every row has them all: a game stops reading a product at a cell that is missing.
using Row = std::vector<std::pair<std::string, std::string>>;

const std::vector<Row> products{{{"id", "Pistol"},
                                 {"NameForAnalytics", "Pistol"},
                                 {"Rarity", "Common"},
                                 {"PriceIn", "Cash"},
                                 {"Price", "0"},
                                 {"Tier", "1"},
                                 {"IdSorting", "1"},
                                 {"maxDurability", "0"},
                                 {"fixPriceMoneyType", "Cash"},
                                 {"maxFixPrice", "0"},
                                 {"ShotType", "Single"},
                                 {"fireRate", "40"},
                                 {"spread", "20"},
                                 {"efficiency", "20"},
                                 {"effectiveDistance", "30"},
                                 {"mobility", "90"},
                                 {"ammo", "12"},
                                 {"maxAmmo", "60"},
                                 {"reducePercent", "0"},
                                 {"armorStrength", "0"},
                                 {"effectiveHealth", "0"}}};

const std::vector<Row> weapons{{{"id", "Pistol"},
                                {"MaxAmmo", "60"},
                                {"MaxChargerAmmo", "12"},
                                {"BulletInOneShoot", "1"},
                                {"Mobility", "0.9"},
                                {"Damage", "20"},
                                {"MaxDistance", "80"},
                                {"ReloadTime", "1.5"},
                                {"TimeBetwenShots", "0.25"},
                                {"MinSpread", "0.5"},
                                {"MaxSpread", "4"},
                                {"SpreadGrowth", "1"},
                                {"SpreadReduction", "6"},
                                {"timeBetweeenShotsSingleAssistedFire", "0.3"},
                                {"spreadReductionSingleAssistedFire", "6"}}};

std::string Table(const std::vector<Row>& rows) {
  std::string text;
  const auto addLine = [&](const Row& row, auto part) {
    for (const auto& cell : row) text += (&cell == &row.front() ? "" : "\t") + cell.*part;
    text += "\n";
  };
  addLine(rows.front(), &Row::value_type::first);
  for (const Row& row : rows) addLine(row, &Row::value_type::second);
  return text;
}

}  // namespace

void WriteServedFiles(const std::filesystem::path& folder) {
  const Json tables{{"settingsInfoList",
                     {{{"gameVersion", "1.3.3"},
                       {"productTableVersion", "1"},
                       {"weaponTableVersion", "1"},
                       {"productTableLocation", "products.txt"},
                       {"weaponTableLocation", "weapons.txt"}}}}};
  const std::pair<const char*, std::string> files[] = {
      {"ravlo-config/android/CurrentVersion.json", "1.3.3"},
      {"ravlo-config/android/Settings/GameSettings.json", gameSettings},
      {"ravlo-config/settings_tables/settings_info_list.json", WriteJson(tables)},
      {"ravlo-config/settings_tables/products.txt", Table(products)},
      {"ravlo-config/settings_tables/weapons.txt", Table(weapons)},
  };
  std::filesystem::remove_all(folder);
  for (const auto& [path, text] : files) {
    std::filesystem::create_directories((folder / path).parent_path());
    if (!(std::ofstream(folder / path, std::ios::binary) << text).flush())
      throw std::runtime_error(std::string("the served file ") + path + " cannot be written");
  }
}
