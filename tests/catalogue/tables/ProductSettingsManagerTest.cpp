/*
 * Tests the way of the product and weapon tables from the web to the products. The first test runs
 * real services and compares their tables with the game's own assets. The others answer requests
 * by TestWeb: LoadSettings fetches the list of versions, then the two tables it names, and keeps
 * them in the profile for the next start. The version string for the network is built from the
 * loaded versions, so it can be read only afterwards.
 */
#include "backend/URLs.h"
#include "backend/config/JSONGameSettingsStorage.h"
#include "backend/config/JsonDownloader.h"
#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductWeapon.h"
#include "catalogue/tables/ProductSettingsManager.h"
#include "engine/core/Log.h"
#include "engine/crypto/Crypto.h"
#include "engine/http/Http.h"
#include "engine/http/ServiceKeys.h"
#include "engine/store/Preferences.h"
#include "engine/store/Secrets.h"
#include "foundation/BuildNumberForInapps.h"
#include "foundation/storage/settings.h"
#include "services/Services.h"
#include "support/GameTest.h"
#include "support/TemporaryFolder.h"
#include "support/TestWeb.h"

namespace {

constexpr const char* folder = "ravlo-config/settings_tables/";

GAME_TEST(ReleasedConfiguration, TellsTheGameWhatItsOwnAssetsSay) {
  // Port 0 lets the system choose a free one, so the address has to be asked for.
  Services services({.port = 0});
  Http::SetServer(services.Address());
  MountContent();
  ProductSettingsManager::LoadSettings();
  ASSERT_TRUE(Await(&ProductSettingsManager::allSettingsLoaded));
  ASSERT_EQ(ProductSettingsManager::weaponSettingsDictionary().size(),
            Resources::LoadAll<ProductWeapon>("Product/").size());

  // An empty cell must be left out of the row instead of being stored as empty text.
  for (const auto& [id, row] : ProductSettingsManager::productSettingsDictionary())
    for (const auto& [column, cell] : row) EXPECT_NE(cell, "") << id << " " << column;
  const auto rifle = Resources::Load<ProductWeapon>("Product/Weapons/Rifles/Weapon_Rifle01");
  const auto tell = [&] {
    return Join(rifle->price, " ", rifle->shotType, " ", rifle->mobility, " ", rifle->damage, " ",
                rifle->maxSpreadWeapon, " ", rifle->ammo, " ", rifle->maxAmmo, " ",
                rifle->spreadReductionSingleAssistedFire);
  };
  // Taken before the catalogue exists, as creating it writes the tables into this same object.
  // Equal texts before and after mean that tables and assets agree.
  const std::string authored = tell();
  SceneObject::Create("catalogue").Add<ProductConfig>();
  EXPECT_EQ(ProductConfig::GetProduct("Weapon_Rifle01"), rifle);
  EXPECT_EQ(tell(), authored);
  EXPECT_EQ(rifle->ammoNew, "30 / 120") << "only the tables bring it";

  bool isThere = false;
  JsonDownloader::StartDownload(URLs::gameSettingsPath(), 0, "", [&](bool hasSucceeded, const std::string& text) {
    JSONGameSettingsStorage::HandleDownloadedJSON(hasSucceeded, text);
    isThere = true;
  });
  ASSERT_TRUE(Await([&] { return isThere; }));
  for (const TypeGame mode : {TypeGame::deathmath, TypeGame::TDM})
    for (const char* arena : {"pvp1_island", "pvp8_hospital", "pvp6_port"}) {
      // The result can be null, so it is checked before its count is read.
      const MapSettings* map = JSONGameSettingsStorage::GetMapSettings(mode, arena);
      EXPECT_TRUE(map && map->maxPlayersCount == 10) << arena;
    }
  EXPECT_EQ(JSONGameSettingsStorage::GetBoilersSettings().size(), 3);
  EXPECT_EQ(JSONGameSettingsStorage::GetTiersSettings().size(), 5);
  EXPECT_TRUE(JSONGameSettingsStorage::ActivateFirstWinLogic());
}

/// Serves a table in which a knife has that price.
void Serve(TestWeb& web, const std::string& version, const std::string& price) {
  const std::string root = Join("/", folder);
  // The older entry and the stray 7 have to be passed over; the tables are named by the entry for
  // 1.3.0. The weapon version stays 5, so the product version alone decides about a new download.
  web.Answer(
      root + "settings_info_list.json",
      {.body = R"({"settingsInfoList":[{"gameVersion":"1.2.9"},7,{"gameVersion":"1.3.0","productTableVersion":")" +
               version + R"(","weaponTableVersion":"5","productTableLocation":"p","weaponTableLocation":"w"}]})"});
  // Tables travel encrypted, with tabs between the cells. One text serves for both.
  const std::string table = CipherUnits("id\tPrice\nknife\t" + price, ServiceKeys::Tables());
  for (const char* name : {"p", "w"}) web.Answer(root + name, {.body = table});
}

std::string PriceOfKnife() { return ProductSettingsManager::productSettingsDictionary().at("knife").at("Price"); }

TEST(ProductSettingsManager, ATableIsDownloadedWhenItsVersionIsNew) {
  const TemporaryFolder profile;
  TestWeb web;
  // Each call is a new start of the game on the same profile, so what one start has saved is there
  // for the next.
  const auto start = [&](const std::string& version, const std::string& price) {
    std::string found;
    Client game;
    game.Run([&] {
      Preferences::Open(profile.path);
      Secrets::Open(profile.path / "keys");
      Http::SetServer(web.Address());
      Serve(web, version, price);
      ProductSettingsManager::LoadSettings();
      ASSERT_TRUE(Await(&ProductSettingsManager::allSettingsLoaded));
      // Called twice because the versions must be appended once only.
      for (int i = 0; i < 2; ++i) ProductSettingsManager::AppendNetVersion();
      found = Join(PriceOfKnife(), " ", settings::verConnectNet);
      // The longer version, such as 10 after 1, begins with the loaded one and must still count as
      // another.
      for (const auto& [listed, isCurrent] : {std::pair(version, true), {version + "0", false}}) {
        Serve(web, listed, price);
        const auto list = Http::Get(URLs::settingsInfoListPath());
        ASSERT_TRUE(Await([&] { return list->isDone; }));
        EXPECT_EQ(ProductSettingsManager::IsCurrent(list->body), isCurrent) << listed;
      }
    });
    return found;
  };
  // The string ends in the product version and the weapon version, such as _1_5.
  const std::string build = Join(" KT_ANDROID_", BuildNumberForInapps::BuildNumber);
  EXPECT_EQ(start("1", "100"), "100" + build + "_1_5");
  // The price on the web has changed but the version has not, so the saved 100 is used.
  EXPECT_EQ(start("1", "200"), "100" + build + "_1_5");
  EXPECT_EQ(start("2", "300"), "300" + build + "_2_5");
  std::filesystem::remove(profile.path / "Saved_Settings/ProductSettings");
  // The version is known, but without its file the table has to be fetched again.
  EXPECT_EQ(start("2", "400"), "400" + build + "_2_5");
  const std::filesystem::path file = profile.path / "Saved_Settings/ProductSettings";
  // The table ends in the price, so a lost last byte could leave 40 of 400, which would still be
  // readable. The file has to be refused and the table downloaded.
  std::filesystem::resize_file(file, std::filesystem::file_size(file) - 1);
  EXPECT_EQ(start("2", "500"), "500" + build + "_2_5") << "a price of 40 must not be played with";
}

GAME_TEST(ProductSettingsManager, AsksUntilItHasTheTables) {
  Log::Redirect([](LogLevel, const std::string&) {});
  TestWeb web;
  Http::SetServer(web.Address());
  ProductSettingsManager::LoadSettings();
  // Nothing is served during these steps, so the first requests fail and the game has to ask again
  // by itself.
  Steps(60);
  Serve(web, "1", "100");
  const std::string path = Join("/", folder, "p");
  // Replaces one table by a page that cannot be decrypted, while the list stays good.
  web.Answer(path, {.body = "<html>"});
  // The second request shows that the bad answer was refused and the game asks once more.
  ASSERT_TRUE(Await([&] { return std::ranges::count(web.Asked(), path, &TestWeb::Request::path) == 2; }));
  EXPECT_FALSE(ProductSettingsManager::allSettingsLoaded());
  Serve(web, "1", "100");
  ASSERT_TRUE(Await(&ProductSettingsManager::allSettingsLoaded));
  EXPECT_EQ(PriceOfKnife(), "100");
  Log::Redirect(nullptr);
}

}  // namespace
