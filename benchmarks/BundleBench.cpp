/*
 * Measures the download of 200 bundles from a service in the same process, once in seconds and
 * once as the longest frame. The constructor writes a release into a folder and starts the web
 * service on it; Run then gives the client the address and lets it fetch what it lacks. Both steps
 * are routines, which Finish drives by stepping frames. The two figures have a meaning once Run
 * has returned.
 */
#include <chrono>
#include <fstream>
#include <thread>

#include "backend/bundles/AssetBundleCommander.h"
#include "backend/bundles/AssetBundleTagManager.h"
#include "benchmarks/Bench.h"
#include "devtools/Release.h"
#include "engine/Frame.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Pack.h"
#include "engine/crypto/Crypto.h"
#include "engine/store/Preferences.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "services/backend/Backend.h"
#include "services/web/ServedFiles.h"
#include "services/web/WebService.h"

namespace {

using Time = std::chrono::steady_clock;

/// A content service with 200 bundles of 100 KB, and a game that has none of them.
class BundleDownload {
 public:
  BundleDownload() {
    std::map<std::string, std::string> bundles;
    for (int i = 0; i < 200; ++i) {
      const std::string name = Join("bundle_", i);
      AssetBundleTagConfig noise;
      // Random bytes do not compress, so a bundle stays near its 100 KB however it is packed, and
      // the whole release near 20 MB.
      noise.listGameSceneSettings = {{RandomBytes(100'000), {}}};
      const std::string content = ContentWriter::Asset(noise);
      bundles[name] = Pack::Write({{name + "/Noise", "AssetBundleTagConfig", content}});
    }
    const std::filesystem::path release = _folder / AssetBundleCommander::BUNDLE_VERSION;
    std::filesystem::create_directories(release);
    for (const auto& [name, bytes] : MakeRelease(std::move(bundles)))
      std::ofstream(release / name, std::ios::binary) << bytes;
    _files = std::make_unique<ServedFiles>(_folder, "key");
    _web = std::make_unique<WebService>("127.0.0.1", port, _backend, *_files);
  }
  ~BundleDownload() { std::filesystem::remove_all(_folder); }

  void Run() {
    Finish(AssetBundleCommander::Initialize(Join("http://127.0.0.1:", port, "/")));
    // The clock starts after Initialize, so seconds holds the download alone, while longestFrame
    // takes in the frames of both routines.
    const Time::time_point start = Time::now();
    Finish(AssetBundleCommander::DownloadNotLoadedBundles(nullptr, nullptr));
    seconds = std::chrono::duration<double>(Time::now() - start).count();
    if (!AssetBundleCommander::GetNotLoadedBundles().empty()) throw std::runtime_error("some did not come");
  }

  double seconds = 0;
  double longestFrame = 0;  // milliseconds

 private:
  void Finish(Routine routine) {
    const RoutineHandle handle = CoroutineRunner::Instance().StartRoutine(std::move(routine));
    while (handle.IsRunning()) {
      const Time::time_point start = Time::now();
      Frame::Step(1 / 60.0f);
      longestFrame = std::max(longestFrame, std::chrono::duration<double, std::milli>(Time::now() - start).count());
      // The pause lies outside the timed part, so it lengthens the download but no measured frame.
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
  }

  static constexpr uint16_t port = 22077;
  const std::filesystem::path _folder = Preferences::Folder() / "served";
  // This and _files are declared before _web, and so destroyed after it, since the service is
  // built on both.
  Backend _backend{"", "key"};
  std::unique_ptr<ServedFiles> _files;
  std::unique_ptr<WebService> _web;
};

BENCH("downloading 200 bundles of 100 KB", "s", 2) {
  BundleDownload download;
  download.Run();
  return download.seconds;
}

BENCH("the longest frame while 200 bundles are downloaded", "ms", 20) {
  BundleDownload download;
  download.Run();
  return download.longestFrame;
}

}  // namespace
