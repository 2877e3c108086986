#include "catalogue/tables/ProductSettingsManager.h"

#include "backend/URLs.h"
#include "backend/bundles/DownloadJsonManager.h"
#include "backend/config/JsonDownloader.h"
#include "engine/core/Log.h"
#include "engine/crypto/Crypto.h"
#include "engine/http/Http.h"
#include "engine/http/ServiceKeys.h"
#include "engine/store/Preferences.h"
#include "engine/text/Json.h"
#include "foundation/BuildNumberForInapps.h"
#include "foundation/ZAVUtils.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"

namespace {

/// Both tables are kept in the same way, under names of their own.
struct SettingsTable {
  const char* name;      // of its file, and in the list
  const char* version;   // in the list
  const char* location;  // there too
  TableParser::Table rows;
};

struct State {
  SettingsTable products{"ProductSettings", "productTableVersion", "productTableLocation", {}};
  SettingsTable weapons{"WeaponSettings", "weaponTableVersion", "weaponTableLocation", {}};
  Json release;  // the entry of the list that is for this build
  bool hasToldOfKeys = false;
};
thread_local State state;

std::string SavedFiles() { return Preferences::Folder() / "Saved_Settings"; }

/// Which versions lie on the disk, in the form of an entry of the list.
constexpr StoredValue<std::string> lastSettingsInfo{"ProductSettingsManager_LastSettingsInfo"};

Json LastSettingsInfo() {
  const Json record = ReadJson(std::string(lastSettingsInfo)).value_or(Json());
  return record.is_object() ? record : Json::object();
}

/// Of the deciphered text, so that it tells a damaged key as well as a damaged file.
std::string HashKey(const SettingsTable& table) { return Join("ProductSettingsManager_", table.name, "Hash"); }
std::string HashOf(std::string_view text) { return ZAVUtils::ConvertToBase64(Sha1(text)); }

std::string EncryptDecrypt(std::string_view text) { return CipherUnits(text, ServiceKeys::Tables()); }

std::string Text(const Json& entry, const char* name) {
  const auto value = entry.find(name);
  return value != entry.end() && value->is_string() ? value->get<std::string>() : "";
}

bool Take(SettingsTable& table, std::string_view text) {
  // What is no table at all, such as the sign-in page of a network, would be read as noise.
  if (text.starts_with("id\t")) table.rows = TableParser::ParsTableText(text, '\t');
  return !table.rows.empty();
}

/// The record follows the file: a game that ends before the download does must not take the old file for the new one.
void Keep(const SettingsTable& table, const std::string& enciphered) {
  ZAVUtils::WriteTextFile(SavedFiles(), table.name, enciphered);
  Json record = LastSettingsInfo();
  for (const char* member : {"gameVersion", table.version, table.location})
    record[member] = Text(state.release, member);
  const StoreTransaction transaction;
  lastSettingsInfo = WriteJson(record);
  ZAVStorage::Set<std::string>(HashKey(table), HashOf(EncryptDecrypt(enciphered)));
}

void Download(SettingsTable& table) {
  const auto onAnswer = [&table](bool hasSucceeded, const std::string& text) {
    if (hasSucceeded && Take(table, EncryptDecrypt(text))) {
      DownloadJsonManager::OnSuccessDownload();
      return Keep(table, text);
    }
    DownloadJsonManager::OnErrorDownload();
    if (hasSucceeded && !std::exchange(state.hasToldOfKeys, true))
      Log::Error("The table ", table.name, " cannot be read: the game's keys are not those of ", Http::Server());
    else if (!hasSucceeded) Log::Warning("The table ", table.name, " cannot be downloaded yet");
    CoroutineRunner::Invoke(1, [&table] { Download(table); });
  };
  JsonDownloader::StartDownload(URLs::settingsTablesPath() + Text(state.release, table.location), 0, "", onAnswer);
}

std::optional<std::string> ReadSaved(const SettingsTable& table) {
  try {
    return ZAVUtils::ReadTextFile(SavedFiles(), table.name);
  } catch (const std::exception& failure) {
    Log::Warning("The table ", table.name, " is downloaded anew: ", failure.what());
    return std::nullopt;
  }
}

void LoadOrDownload(SettingsTable& table) {
  const bool isCurrent = Text(LastSettingsInfo(), table.version) == Text(state.release, table.version);
  if (const auto saved = isCurrent ? ReadSaved(table) : std::nullopt) {
    const std::string text = EncryptDecrypt(*saved);
    if (HashOf(text) == ZAVStorage::Get<std::string>(HashKey(table)) && Take(table, text)) return;
    Log::Warning("The saved table ", table.name, " is damaged, and is downloaded anew");
  }
  Download(table);
}

/// 1.3.3 counts as 133.
int VersionNumber(std::string version) {
  std::erase_if(version, [](char c) { return c == ' ' || c == '.' || c == ','; });
  return ReadInt(version).value_or(0);
}

/// The entry for this build, or else that of the highest version. None where the text is no such list.
std::optional<Json> ChooseRelease(std::string_view text) {
  const std::optional<Json> list = ReadJson(text);
  if (!list || !list->is_object() || !list->contains("settingsInfoList")) return std::nullopt;
  std::optional<Json> exact, highest;
  for (const Json& entry : list->at("settingsInfoList")) {
    const std::string version = Text(entry, "gameVersion");
    if (version == BuildNumberForInapps::BuildNumber) exact = entry;
    if (VersionNumber(version) > (highest ? VersionNumber(Text(*highest, "gameVersion")) : 0)) highest = entry;
  }
  return exact ? exact : highest;
}

}  // namespace

void ProductSettingsManager::LoadSettings() {
  state.products.rows.clear();
  state.weapons.rows.clear();
  JsonDownloader::StartDownload(URLs::settingsInfoListPath(), 0, "", [](bool hasSucceeded, const std::string& text) {
    std::optional<Json> release = hasSucceeded ? ChooseRelease(text) : std::nullopt;
    if (!release) {
      Log::Warning("The server does not say yet which product tables there are");
      DownloadJsonManager::OnErrorDownload();
      CoroutineRunner::Invoke(1, &LoadSettings);
      return;
    }
    state.release = *std::move(release);
    LoadOrDownload(state.products);
    LoadOrDownload(state.weapons);
  });
}

bool ProductSettingsManager::allSettingsLoaded() { return !state.products.rows.empty() && !state.weapons.rows.empty(); }

void ProductSettingsManager::AppendNetVersion() {
  thread_local const std::string base = settings::verConnectNet;  // the first scene can be entered again
  settings::verConnectNet =
      Join(base, "_", Text(state.release, state.products.version), "_", Text(state.release, state.weapons.version));
}

bool ProductSettingsManager::IsCurrent(std::string_view list) {
  const std::optional<Json> release = ChooseRelease(list);
  return !allSettingsLoaded() || !release || *release == state.release;
}

const TableParser::Table& ProductSettingsManager::productSettingsDictionary() { return state.products.rows; }
const TableParser::Table& ProductSettingsManager::weaponSettingsDictionary() { return state.weapons.rows; }
