/*
 * ServedFiles answers with finished texts in a map, and the helpers above it each write one of
 * them: the game settings, the advertisement settings or a web page. The product tables are made
 * first, because the list of settings holds a number worked out from their very text. The build
 * number likewise goes into two of the entries from one variable. Nothing is kept between calls,
 * so each call builds the whole map anew.
 */
#include "backend/config/JSONGameSettingsGenerator.h"
#include "content/net/Maps.h"
#include "content/progression/AdChests.h"
#include "content/progression/Levels.h"
#include "content/served/ProductTables.h"
#include "content/served/Served.h"
#include "content/store/Offers.h"
#include "content/texts/Texts.h"
#include "engine/crypto/Crypto.h"
#include "engine/text/Json.h"
#include "foundation/BuildNumberForInapps.h"
#include "progression/rewards/RewardGenerator.h"

namespace {

// The modes arrive from ServedModes with their own settings, and the loop then puts the pay of
// RewardGenerator over two of their fields. So a change of cash belongs in the reward list. A mode
// that the list does not name keeps what ServedModes gave it.
std::string GameSettingsText() {
  JSONGameSettingsGenerator settings;
  settings.gameTypeSettings = ServedModes();
  settings.boilersSettings = LevelBands();
  settings.tiersSettings = Tiers();
  settings.activateSkipTutorialButton = true;
  settings.startPlayerCash = startCash;
  settings.startPlayerGold = startGold;
  settings.timeForCloseRoom = 45;
  for (auto& [type, mode] : settings.gameTypeSettings)
    for (const RewardConfig::RewardInfo& pay : RewardGenerator::RewardConfig().rewards)
      if (pay.typeGame == type) {
        // The binding above is a reference, so this changes the settings themselves and must come
        // before GenerateJSON. If two entries name the same type, the later one wins.
        mode.cashBaseReward = pay.cashBaseReward;
        mode.cashRewardForKill = pay.cashRewardForKill;
      }
  return settings.GenerateJSON();
}

/// Games keep a table while its version stands, so it follows from the table. Short, since it becomes part of a number.
std::string VersionOf(const std::string& table) {
  const std::string hash = Sha1(table);
  // The first two characters form a number from 0 to 65535, of which the last three digits stay:
  // 0x12 and 0x34 give 4660, and so "660". Without the casts a char above 127 could count as
  // negative.
  return ToText((static_cast<unsigned char>(hash[0]) << 8 | static_cast<unsigned char>(hash[1])) % 1000);
}

/// No advertisement comes by itself: players watch one only for a reward. The lists hold texts, as PromoActionManager
/// reads them.
std::string AdvertSettings() {
  const Json none = Json::array(), nothing = Json::array({"0"});
  // The two lists under videoAd go together by position: 10 gold, then 300, 400 and 500 cash, then
  // 15 gold. Whoever adds an entry to one adds it to the other.
  return WriteJson({{"replace_ads_pereliv",
                     {{"countCash", nothing},
                      {"countGold", nothing},
                      {"showAgain", none},
                      {"imageUrls", none},
                      {"adUrls", none},
                      {"enabled", 0}}},
                    {"videoAd",
                     {{"reward", Json::array({"10", "300", "400", "500", "15"})},
                      {"rewardType", Json::array({"gold", "cash", "cash", "cash", "gold"})},
                      {"enabled", 0}}}});
}

/// In both languages: a browser does not know which one the player has chosen.
std::string Page(const Words& title, const Words& text) {
  // The words go in as they are, with nothing escaped, so they must not hold characters that HTML
  // reads as markup.
  return Join("<!DOCTYPE html><meta charset=utf-8><title>Tessergrad</title><h1>", title.english, "</h1><p>",
              text.english, "</p><h1 lang=ru>", title.russian, "</h1><p lang=ru>", text.russian, "</p>");
}

}  // namespace

std::map<std::string, std::string> ServedFiles() {
  const std::string version(BuildNumberForInapps::BuildNumber);
  const auto [products, weapons] = ProductTables::OfAllProducts();
  // One entry, for the current build. The two locations are bare file names and have to match the
  // last parts of the keys under settings_tables below.
  const Json tables{{"settingsInfoList",
                     {{{"gameVersion", version},
                       {"productTableVersion", VersionOf(products)},
                       {"weaponTableVersion", VersionOf(weapons)},
                       {"productTableLocation", "products.txt"},
                       {"weaponTableLocation", "weapons.txt"}}}}};
  const Words friends{"Play with your friends: the README tells how to run a server.",
                      "Играйте с друзьями: как запустить сервер, написано в README."};
  return {
      {"pages/privacy.html", Page({"Privacy policy", "Ваши данные"},
                                  {"The game keeps your name, your progress and how you play on the servers that you "
                                   "play on. Other players see your name, level and looks. Nobody else gets anything.",
                                   "Игра хранит ваше имя, прогресс и то, как вы играете, на серверах, где вы играете. "
                                   "Другие игроки видят ваше имя, уровень и облик. Больше никто ничего не получает."})},
      {"pages/community.html", Page({"Community", "Сообщество"}, friends)},
      {"pages/group.html", Page({"Game group", "Группа игры"}, friends)},
      {"ravlo-config/advert/advert_ravlo_release_Android.json", AdvertSettings()},
      {"ravlo-config/android/Ad_Chests/ad_chests_settings.json", WriteJson(AdChestSettings())},
      {"ravlo-config/android/CurrentVersion.json", version},
      {"ravlo-config/android/Settings/GameSettings.json", GameSettingsText()},
      {"ravlo-config/android/Settings/starter_packs.json", WriteStarterPacks(Offers::StarterPacks())},
      {"ravlo-config/android/Settings/subscription.json", Offers::SubscriptionSettings()},
      {"ravlo-config/settings_tables/settings_info_list.json", WriteJson(tables)},
      {"ravlo-config/settings_tables/products.txt", products},
      {"ravlo-config/settings_tables/weapons.txt", weapons},
  };
}
