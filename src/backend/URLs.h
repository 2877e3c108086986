#pragma once

#include <string>

/// The addresses of the game's own servers and of the files that they hand out.
class URLs {
 public:
  static constexpr int RESPONSE_CODE_OK = 200;

  // --- Servers; a root ends with "/" ---
  static std::string pathToServer();  // configuration
  static std::string zavServer();     // the backend's actions
  static std::string assetBundleServer();

  // --- Pages for the browser ---

  static std::string privacyPolicy() { return pathToServer() + "pages/privacy.html"; }
  static std::string socialPage() { return pathToServer() + "pages/community.html"; }
  static std::string groupPage() { return pathToServer() + "pages/group.html"; }

  // --- Files of the configuration server ---
  static std::string platformFolder() { return pathToServer() + "ravlo-config/android/"; }
  static std::string gameSettingsPath() { return platformFolder() + "Settings/GameSettings.json"; }
  static std::string gameVersionPath() { return platformFolder() + "CurrentVersion.json"; }
  static std::string adChestSettingsPath() { return platformFolder() + "Ad_Chests/ad_chests_settings.json"; }
  static std::string starterPacksSettingsPath() { return platformFolder() + "Settings/starter_packs.json"; }
  static std::string subscriptionSettingsPath() { return platformFolder() + "Settings/subscription.json"; }
  static std::string settingsTablesPath() { return pathToServer() + "ravlo-config/settings_tables/"; }
  static std::string settingsInfoListPath() { return settingsTablesPath() + "settings_info_list.json"; }
  static std::string Advert() { return pathToServer() + "ravlo-config/advert/advert_ravlo_release_Android.json"; }
  static std::string CheckVersion() { return pathToServer() + "zav-config/zav_version_test.json"; }
};
