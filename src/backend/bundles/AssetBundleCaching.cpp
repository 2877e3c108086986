/*
 * Keeps downloaded bundles as files in one folder, next to a JSON text that maps each name to the
 * hash it was saved for. Init reads that text into `cached`, a map for each thread that the other
 * calls dereference unchecked, so it has to run first on every thread that uses them. Save writes
 * the file and then its hash; Load hashes the file again and deletes it on a mismatch. Ahead
 * starts the same opening early, and Load then takes the result from `openedAhead` instead of
 * opening the file itself.
 */
#include "backend/bundles/AssetBundleCaching.h"

#include <future>
#include <map>
#include <optional>
#include <stdexcept>

#include "backend/bundles/AssetBundleManifest.h"
#include "engine/core/Log.h"
#include "engine/core/content/Pack.h"
#include "engine/store/Files.h"
#include "engine/store/Preferences.h"
#include "engine/text/Json.h"

namespace {

using Hashes = std::map<std::string, std::string>;
thread_local std::optional<Hashes> cached;
// Belongs to the thread that made the Ahead. The work itself gets its path and hash as arguments,
// because another thread would see its own, empty `cached`.
thread_local std::map<std::string, std::future<std::shared_ptr<const Pack>>> openedAhead;

std::filesystem::path HashFile() {
  return AssetBundleCaching::CachPath() / AssetBundleCaching::LOADED_BUNDLES_HASHES_FILE_NAME;
}

std::filesystem::path FileOf(const std::string& bundleName) {
  if (!AssetBundleManifest::IsBundleName(bundleName))
    throw std::invalid_argument("\"" + bundleName + "\" is no name of a bundle");
  return AssetBundleCaching::CachPath() / bundleName;
}

Hashes ReadHashes() {
  Hashes hashes;
  const std::optional<Json> text = ReadJson(ReadFile(HashFile()).value_or(""));
  // A text that does not parse to an object gives an empty map: every bundle then counts as not
  // cached.
  if (!text || !text->is_object()) return hashes;
  for (const auto& [name, hash] : text->items())
    if (hash.is_string()) hashes[name] = hash.get<std::string>();
  return hashes;
}

/// One line for each bundle.
void WriteHashes() {
  std::string text = "{\n";
  // The last name in the map gets no comma, which JSON would not allow. With an empty map the loop
  // does not run, so rbegin() is never read.
  for (const auto& [name, hash] : *cached)
    text += Join("\"", name, "\": \"", hash, "\"", name == cached->rbegin()->first ? "\n" : ",\n");
  ReplaceFile(HashFile(), text + "}", Durable::No);
}

/// Throws where the file is not what was saved.
std::shared_ptr<const Pack> Open(const std::filesystem::path& file, const std::string& hash) {
  // The hash is taken from the same mapping that the pack then receives, so what was checked is
  // what is used.
  MappedFile bundle(file);
  if (AssetBundleManifest::HashOf(bundle.Bytes()) != hash) throw std::runtime_error("its file is damaged");
  return Pack::FromFile(std::move(bundle));
}

/// Says whether the disk took it.
template <typename Function>
bool Try(const char* work, const std::string& bundleName, Function change) {
  try {
    change();
    return true;
  } catch (const std::exception& failure) {
    Log::Error("The bundle ", bundleName, " cannot be ", work, ": ", failure.what());
    return false;
  }
}

}  // namespace

std::filesystem::path AssetBundleCaching::CachPath() { return Preferences::Folder() / LOADED_BUNDLES_FOLDER_NAME; }

void AssetBundleCaching::Init() {
  std::filesystem::create_directories(CachPath());
  // A second call on the same thread keeps the map that is already there.
  if (!cached) cached = ReadHashes();
}

AssetBundleCaching::Ahead::Ahead(const std::vector<std::string>& bundleNames) {
  // Names without a recorded hash are skipped; Load reports them when it is asked for them.
  for (const std::string& name : bundleNames)
    if (const auto found = cached->find(name); found != cached->end())
      openedAhead[name] = std::async(&Open, FileOf(name), found->second);
}
// Destroying a future of std::async waits for work that is still running, so this may block for
// bundles that nobody took.
AssetBundleCaching::Ahead::~Ahead() { openedAhead.clear(); }

bool AssetBundleCaching::IsCached(const std::string& bundleName, const std::string& hash) {
  const auto found = cached->find(bundleName);
  // FileOf comes last, since it throws on a malformed name: a name that is not in the map gives
  // false before that.
  return found != cached->end() && found->second == hash && std::filesystem::exists(FileOf(bundleName));
}

std::shared_ptr<const Pack> AssetBundleCaching::Load(const std::string& bundleName) {
  std::shared_ptr<const Pack> pack;
  const bool isWhole = Try("opened", bundleName, [&] {
    // extract() removes the future, as get() works only once; a second Load opens the file anew.
    // get() also rethrows here what Open threw on the other thread, so Try handles both ways
    // alike. An unknown name makes at() throw.
    if (auto ahead = openedAhead.extract(bundleName)) pack = ahead.mapped().get();
    else pack = Open(FileOf(bundleName), cached->at(bundleName));
  });
  if (!isWhole) Delete(bundleName);
  return pack;
}

Routine AssetBundleCaching::LoadAsync(std::string bundleName,
                                      std::function<void(std::shared_ptr<const Pack>)> onLoaded) {
  // The name is taken by value because the caller's string may be gone after this frame.
  co_await NextFrame();
  if (std::shared_ptr<const Pack> pack = Load(bundleName)) onLoaded(std::move(pack));
  else Log::Warning("Failed to load AssetBundle!");
}

bool AssetBundleCaching::HasRoomFor(const std::string& bundleName, int64_t bytes) {
  std::error_code isUnknown, isNew;
  const std::uintmax_t free = std::filesystem::space(CachPath(), isUnknown).available;
  const std::uintmax_t replaced = std::filesystem::file_size(FileOf(bundleName), isNew);
  // With 30 bytes free and an old file of 20, a bundle of 50 still fits. An old size that cannot
  // be read counts as 0, and where the free space is unknown the answer is yes, which leaves the
  // verdict to the write.
  return isUnknown || free + (isNew ? 0 : replaced) >= static_cast<std::uintmax_t>(bytes);
}

bool AssetBundleCaching::Save(const std::string& bundleName, const std::string& hash, std::string_view bytes) {
  return Try("saved", bundleName, [&] {
    // The hash is recorded only after the file: if this throws, the map still holds what it held
    // before.
    ReplaceFile(FileOf(bundleName), bytes, Durable::No);
    (*cached)[bundleName] = hash;
    WriteHashes();
  });
}

bool AssetBundleCaching::Delete(const std::string& bundleName) {
  return Try("deleted", bundleName, [&] {
    // remove() does not throw for a file that is not there, so deleting a missing bundle succeeds.
    // The text is rewritten only if an entry went.
    std::filesystem::remove(FileOf(bundleName));
    if (cached->erase(bundleName) > 0) WriteHashes();
  });
}
