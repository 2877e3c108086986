/*
 * Brings the bundles of the current release into the cache and keeps asking until they are there.
 * Initialize opens the cache, builds the address of the release folder and fetches the manifest
 * and the tags; both must be there before GetNotLoadedBundles can compare them with the cache.
 * DownloadNotLoadedBundles then works in rounds: each round downloads, checks and saves what is
 * missing, and between rounds the lists are fetched anew. Failures do not end the work but are
 * told through OnErrorDownload, mostly followed by another try a second later. A stop watch,
 * partly held in the typed store, measures a first full download.
 */
#include "backend/bundles/AssetBundleCaching.h"
#include "backend/bundles/AssetBundleCommander.h"
#include "backend/bundles/AssetBundleManifest.h"
#include "backend/bundles/AssetBundleTagManager.h"
#include "backend/bundles/DownloadQueue.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Pack.h"
#include "engine/device/DeviceFacts.h"
#include "engine/http/Http.h"
#include "engine/text/Json.h"
#include "foundation/storage/ZAVStorage.h"

thread_local Event<> AssetBundleCommander::OnErrorDownload;
thread_local Event<> AssetBundleCommander::OnSuccessDownload;
thread_local bool AssetBundleCommander::needSendDownloadStatistics = false;
// In whole minutes; it counts only while needSendDownloadStatistics is true.
thread_local int AssetBundleCommander::totalDownloadTime = 0;
// Ends with "/", so that a file name can be put straight behind it.
thread_local std::string AssetBundleCommander::_url;

namespace {

// --- The release folder ---

std::string PlatformFolder() {
  switch (DeviceFacts::Mine().platform) {
    case Platform::Android:
      return "Android";
    case Platform::Iphone:
      return "iOS";
    default:
      return "";
  }
}

/// Asks once a second until the answer is taken.
Routine Fetch(std::string address, std::function<bool(const HttpRequest&)> take) {
  // The taker sees failed requests as well and must check for success itself. Where it refuses an
  // answer, for instance a damaged list, the same address is asked again.
  for (;;) {
    const std::shared_ptr<HttpRequest> request = Http::Get(address);
    co_await request;
    if (take(*request)) break;
    AssetBundleCommander::OnErrorDownload();
    co_await Seconds(1);
  }
  AssetBundleCommander::OnSuccessDownload();
}

// False only for errors of the system, such as a full disk, which may pass; any other exception
// goes on to the caller.
bool OpenCache() {
  try {
    AssetBundleCaching::Init();
    return true;
  } catch (const std::system_error& failure) {
    Log::Error("The downloads cannot be kept; is the disk full? ", failure.what());
    return false;
  }
}

using Sizes = std::map<std::string, int64_t>;

/// Numbers, or texts of digits. What is no possible size counts nothing.
Sizes ParseBundleSizeJson(std::string_view text) {
  // 2 to the power of 40 bytes. The limit keeps absurd entries out of the sums that are made of
  // these sizes.
  constexpr int64_t largest = int64_t{1} << 40;
  Sizes sizes;
  const std::optional<Json> list = ReadJson(text);
  if (!list || !list->is_object()) return sizes;
  for (const auto& [name, size] : list->items())
    if (const auto bytes = ReadInt64(size.is_string() ? size.get<std::string>() : WriteJson(size));
        bytes && *bytes > 0 && *bytes < largest)
      sizes[name] = *bytes;
  return sizes;
}

// An unknown size is 0, so such a bundle is still downloaded but adds nothing to the progress or
// to the room asked for.
int64_t SizeOf(const Sizes& sizes, const std::string& bundle) {
  const auto size = sizes.find(bundle);
  return size == sizes.end() ? 0 : size->second;
}

// --- How long a first full download takes, pauses and restarts included ---

constexpr StoredValue<int> stopWatchMinutes{"stopWatchMinutes"}, stopWatchSeconds{"stopWatchSeconds"};

/// Real seconds; goes on from where it stood.
class Watch {
 public:
  // Stops first, so that a second Go without a Stop between them adds the time so far to what is
  // held instead of losing it.
  void Go() { Stop(), _since = Clock::RealTime(); }
  // The order matters: Held needs _since, which may be cleared only afterwards.
  void Stop() { _held = Held(), _since.reset(); }
  int Minutes() const { return static_cast<int>(Held()) / 60 % 60; }
  int Seconds() const { return static_cast<int>(Held()) % 60; }

 private:
  double Held() const { return _since ? _held + Clock::RealTime() - *_since : _held; }
  double _held = 0;
  std::optional<double> _since;
};
thread_local Watch bundleDownloaderSW;

/// One bundle on its way into the cache.
struct DownloadBundleOperation {
  BundleInfo bundle;
  std::shared_ptr<HttpRequest> request;

  // A successful request is not enough: the hash of the bytes must be that of the manifest, or the
  // file belongs to another release.
  bool IsOfRelease() const {
    return request->HasSucceeded() && AssetBundleManifest::HashOf(request->body) == bundle.hash;
  }
  // False when the disk refuses. The old bundle is gone by then, so the caller must keep the
  // downloaded bytes and try again.
  bool Save() const {
    AssetBundleCaching::Delete(bundle.name);  // makes room for the new one
    return AssetBundleCaching::Save(bundle.name, bundle.hash, request->body);
  }
};

}  // namespace

Routine AssetBundleCommander::Initialize(std::string url) {
  // Nothing can be compared or saved without the cache, so the release is not even asked for until
  // it opens.
  while (!OpenCache()) {
    OnErrorDownload();
    co_await Seconds(1);
  }
  _url = Join(url, PlatformFolder(), "/", BUNDLE_VERSION, "/");
  co_await FetchRelease();
}

Routine AssetBundleCommander::FetchRelease() {
  co_await Fetch(Join(_url, BUNDLE_VERSION), [](const HttpRequest& request) {
    try {
      // Damaged bytes throw out of here and count as a failed request, so that Fetch asks again.
      if (request.HasSucceeded()) ReadManifest(*Pack::FromBytes(request.body));
      return request.HasSucceeded();
    } catch (const DamagedContent& damage) {
      Log::Error("The list of bundles cannot be read: ", damage.what());
      return false;
    }
  });
  co_await Fetch(Join(_url, BUNDLE_TAGS_FILE_NAME), [](const HttpRequest& request) {
    return request.HasSucceeded() && AssetBundleTagManager::ParseJson(request.body);
  });
}

void AssetBundleCommander::ReadManifest(const Pack& pack) {
  constexpr std::string_view name = "AssetBundleManifest";
  const Pack::Entry* entry = pack.Find(name, name);
  if (!entry) throw DamagedContent("there is no manifest in it");
  auto manifest = std::make_unique<AssetBundleManifest>();
  ContentReader::Asset(entry->bytes, *manifest);
  // The names serve as the end of an address and as the key in the cache. A refused entry is
  // dropped alone; the rest of the release stays usable.
  std::erase_if(manifest->bundles, [](const BundleInfo& bundle) {
    const bool isRefused = !AssetBundleManifest::IsBundleName(bundle.name);
    if (isRefused) Log::Error("The release names a bundle \"", bundle.name, "\", which is no plain file name.");
    return isRefused;
  });
  // Replaced only once the new manifest has been read completely. If reading throws, the former
  // one stays in use.
  _assetBundleManifest = std::move(manifest);
}

std::vector<std::string> AssetBundleCommander::GetNotLoadedBundles() {
  std::vector<std::string> missing = BundleNames();
  std::erase_if(missing, [](const std::string& name) {
    // The hash is compared too, so a bundle cached from an older release counts as missing. Tags
    // are looked up by the part before the first dot: "maps.bundle" is asked for as "maps", and a
    // name without a dot is taken whole.
    return AssetBundleCaching::IsCached(name, _assetBundleManifest->Find(name)->hash) ||
           !AssetBundleTagManager::IsNeeded(name.substr(0, name.find('.')));
  });
  return missing;
}

Routine AssetBundleCommander::DownloadNotLoadedBundles(std::function<void()> onStartLoadBundle,
                                                       std::function<void(int64_t, int64_t)> onUpdate) {
  std::vector<std::string> missing = GetNotLoadedBundles();
  totalDownloadTime = 0;
  needSendDownloadStatistics = false;
  // Measured if every bundle is missing, or if stored time shows that an earlier full download was
  // interrupted. With 39 of 40 missing and nothing stored it is no first download.
  const bool isMeasured = missing.size() == BundleNames().size() || stopWatchMinutes != 0 || stopWatchSeconds != 0;
  if (isMeasured) bundleDownloaderSW.Go();

  // A release that changed meanwhile is followed at once. One whose files never fit its lists costs less and less.
  for (int pause = 0; !missing.empty() && IsForThisGame(); pause = std::min(2 * pause + 1, 60)) {
    co_await DownloadRound(missing, onStartLoadBundle, onUpdate);
    missing = GetNotLoadedBundles();
    if (missing.empty()) break;
    // The pause is 0 after the first round, then 1, 3, 7, 15, 31 and from there on 60 seconds. The
    // error is told each second, so listeners hear of it during the whole wait.
    for (int second = 0; second < pause; ++second) {
      OnErrorDownload();
      co_await Seconds(1);
    }
    // What is still missing after a round did not fit the lists, so they are read again and the
    // missing bundles worked out from the new ones.
    co_await FetchRelease();
    missing = GetNotLoadedBundles();
  }

  if (!isMeasured) co_return;
  bundleDownloaderSW.Stop();
  // Seconds are added before they are divided, so that two remainders can make a minute: 7 min 50
  // s on the watch and 3 min 20 s stored give 7 + 3 + 70 / 60 = 11.
  totalDownloadTime =
      bundleDownloaderSW.Minutes() + stopWatchMinutes + (stopWatchSeconds + bundleDownloaderSW.Seconds()) / 60;
  // Stored time left here would make the next call take itself for the rest of an interrupted
  // download.
  stopWatchMinutes = 0;
  stopWatchSeconds = 0;
  needSendDownloadStatistics = true;
}

Routine AssetBundleCommander::DownloadRound(std::vector<std::string> missing, std::function<void()> onStartLoadBundle,
                                            std::function<void(int64_t, int64_t)> onUpdate) {
  Sizes sizes;
  // Whatever it answers: without sizes the player only sees no progress.
  co_await Fetch(Join(_url, BUNDLE_SIZES_FILE_NAME), [&sizes](const HttpRequest& request) {
    // A text that is no JSON object gives an empty list, and with it a total of 0.
    sizes = ParseBundleSizeJson(request.body);
    return request.error.empty() && !request.body.empty();
  });
  if (onStartLoadBundle) onStartLoadBundle();

  int64_t total = 0, finished = 0;
  DownloadQueue<BundleInfo> waiting;
  for (const std::string& name : missing) {
    waiting.Add(*_assetBundleManifest->Find(name));
    total += SizeOf(sizes, name);
  }

  std::vector<DownloadBundleOperation> running, unsaved;
  double nextSave = 0;
  bool hasChanged = false;
  while (!waiting.IsEmpty() || !running.empty() || !unsaved.empty()) {
    // While the disk refuses what has come, nothing more is asked for.
    if (const std::optional<BundleInfo> next = unsaved.empty() ? waiting.Next(running.size()) : std::nullopt) {
      // The running downloads are not on the disk yet, so their bytes are claimed together with
      // those of the next one. Nothing is unsaved at this point.
      int64_t bytes = SizeOf(sizes, next->name);
      for (const DownloadBundleOperation& download : running) bytes += SizeOf(sizes, download.bundle.name);
      if (AssetBundleCaching::HasRoomFor(next->name, bytes)) {
        running.push_back({*next, Http::Get(_url + next->name)});
      } else {
        // Goes to the end of the queue and is tried again after the pause of the queue, without
        // lowering the number that may run at once.
        waiting.AddFailed(*next);
        if (running.empty()) OnErrorDownload();
      }
    }

    int64_t underWay = 0;
    std::erase_if(running, [&](const DownloadBundleOperation& download) {
      if (!download.request->isDone) {
        // A bundle of 1000 bytes at a progress of 0.25 counts 250. The sum is made anew each
        // frame.
        underWay += static_cast<int64_t>(SizeOf(sizes, download.bundle.name) * download.request->progress);
        return false;
      }
      if (download.IsOfRelease()) {
        // Kept with its bytes until the disk takes it, so that a full disk does not cost a second
        // download.
        unsaved.push_back(download);
      } else if (download.request->HasSucceeded() || download.request->status == 404) {
        // A file that came whole with the wrong hash, or is not there, would not get better by
        // asking again; only new lists help.
        Log::Warning("The bundle ", download.bundle.name, " is not that of the release, which may have changed");
        hasChanged = true;
      } else {
        waiting.AddFailed(download.bundle);
        if (!waiting.SlowDown()) OnErrorDownload();
      }
      return true;
    });
    // The flag stays set for the round, so bundles that fail later are dropped here as well. Those
    // running and unsaved are still finished, then the caller fetches the lists again.
    if (hasChanged) waiting = {};

    if (!unsaved.empty() && Clock::RealTime() >= nextSave) {
      std::erase_if(unsaved, [&](const DownloadBundleOperation& download) {
        if (!download.Save()) return false;
        // Counted only once it is saved, so finished bytes are bytes in the cache.
        finished += SizeOf(sizes, download.bundle.name);
        waiting.SpeedUp();
        return true;
      });
      if (!unsaved.empty()) {
        // One refused save makes all unsaved bundles wait a second, instead of writing to a full
        // disk each frame.
        nextSave = Clock::RealTime() + 1;
        OnErrorDownload();
      }
    }
    if (onUpdate) onUpdate(finished + underWay, total);
    co_await NextFrame();
  }
}

void AssetBundleCommander::RecordStopWatchTimeOnPause() {
  stopWatchMinutes = stopWatchMinutes + bundleDownloaderSW.Minutes();
  stopWatchSeconds = stopWatchSeconds + bundleDownloaderSW.Seconds();
}
