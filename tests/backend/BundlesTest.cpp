/*
 * Runs the downloading, caching and loading of asset bundles against a test server that plays a
 * release. TestRelease publishes a manifest, sizes, tags and the bundles themselves, StartBundles
 * takes the game through its start, and Said reads back which content was loaded. Play makes a run
 * with a new client over a profile folder, so two runs with one folder show what the cache keeps.
 * Other tests break answers, names or tags and check that the game recovers or refuses.
 */
#include <fstream>
#include <thread>

#include "backend/AssetBundleCaching.h"
#include "backend/AssetBundleCommander.h"
#include "backend/AssetBundleManifest.h"
#include "backend/AssetBundleTagManager.h"
#include "engine/core/Content.h"
#include "engine/core/Pack.h"
#include "engine/store/Preferences.h"
#include "engine/text/Json.h"
#include "foundation/CoroutineRunner.h"
#include "support/GameTest.h"
#include "support/TemporaryFolder.h"
#include "support/TestWeb.h"
#include "tutorial/GamePlayTutorialManager.h"

namespace {

/// A bundle with one asset, "a/Text" in "a", that says something.
std::string Bundle(const std::string& name, const std::string& says) {
  // The text is stored as a scene's name, the field that Said reads back, so different texts give
  // bundles with different bytes.
  AssetBundleTagConfig asset;
  asset.listGameSceneSettings = {{says, {}}};
  const std::string content = ContentWriter::Asset(asset);
  return Pack::Write({{name + "/Text", "AssetBundleTagConfig", content}});
}

std::string Said(const std::string& bundle) {
  const auto asset = AssetBundleCommander::GetAsset<AssetBundleTagConfig>(bundle, "Text");
  return asset ? asset->listGameSceneSettings.at(0).nameScene : "nothing";
}

/// A content server with one release.
class TestRelease {
 public:
  static constexpr const char* folder = "/Release_Android_21.08.2018/";

  std::map<std::string, std::string> bundles;
  std::vector<std::string> untagged;
  TestWeb web;

  // Can be called again after a change of the bundles, and then replaces the answers, including
  // those that a test has set for the same paths.
  void Publish() {
    AssetBundleManifest manifest;
    Json sizes = Json::object(), tags = Json::array();
    for (const auto& [name, bytes] : bundles) {
      manifest.bundles.push_back({name, AssetBundleManifest::HashOf(bytes), {}});
      sizes[name] = bytes.size();
      // An untagged bundle still stands in the manifest and the sizes and has an answer; only its
      // tag is missing.
      if (std::ranges::find(untagged, name) == untagged.end())
        tags.push_back({{"nameBundle", name}, {"listTags", {"KEY_TAG_NONE"}}});
      web.Answer(folder + name, {.body = bytes});
    }
    const std::string content = ContentWriter::Asset(manifest);
    const std::string pack = Pack::Write({{"AssetBundleManifest", "AssetBundleManifest", content}});
    web.Answer(folder + std::string("Release_Android_21.08.2018"), {.body = pack});
    web.Answer(folder + std::string("bundleSizes.json"), {.body = WriteJson(sizes)});
    web.Answer(folder + std::string("bundleTags.json"),
               {.body = WriteJson({{"tagConfig", {{{"keyTag", "KEY_TAG_NONE"}, {"level", 1}}}}, {"tagBundles", tags}})});
  }

  /// How often each bundle was asked for since the last call.
  std::map<std::string, int> TakeAsked() {
    std::map<std::string, int> counts;
    const std::vector<TestWeb::Request> asked = web.Asked();
    for (; _seen < asked.size(); ++_seen) {
      // Needs a path at least as long as the folder, as substr would throw on a shorter one. The
      // manifest, the sizes and the tags are no bundles and so are not counted.
      const std::string name = asked[_seen].path.substr(std::string(folder).size());
      if (bundles.contains(name)) ++counts[name];
    }
    return counts;
  }

 private:
  std::size_t _seen = 0;
};

void Finish(Routine routine) {
  const RoutineHandle handle = CoroutineRunner::Instance().StartRoutine(std::move(routine));
  // Gives the routine at least ten seconds in all, 10'000 steps with a millisecond each, because
  // answers of the web take real time that game steps alone would not give.
  for (int i = 0; i < 10'000 && handle.IsRunning(); ++i) {
    Steps(1);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  ASSERT_FALSE(handle.IsRunning());
}

void StartBundles(const TestRelease& release) {
  // Each stage must have ended before the next begins: the manifest and the tags say what to
  // download, and only what was downloaded can be loaded.
  Finish(AssetBundleCommander::Initialize(release.web.At("")));
  Finish(AssetBundleCommander::DownloadNotLoadedBundles(nullptr, nullptr));
  Finish(AssetBundleCommander::LoadAllBundles());
}

/// One run of the game, which ends as a killed one does.
void Play(const TemporaryFolder& profile, const std::function<void()>& play) {
  Client client;
  client.Run([&] {
    Log::Redirect([](LogLevel, const std::string&) {});
    Preferences::Open(profile.path);
    play();
  });
  client.Kill();
}

using Counts = std::map<std::string, int>;

TEST(Bundles, OnlyWhatIsNewIsDownloaded) {
  const TemporaryFolder profile;
  TestRelease release;
  release.bundles = {{"a", Bundle("a", "one")}, {"b", Bundle("b", "one")}, {"hidden", Bundle("hidden", "one")}};
  release.untagged = {"hidden"};
  release.Publish();
  Play(profile, [&] {
    StartBundles(release);
    EXPECT_EQ(release.TakeAsked(), (Counts{{"a", 1}, {"b", 1}})) << "without a tag nobody needs it";
    EXPECT_EQ(Said("a") + Said("b") + Said("hidden"), "oneonenothing");
  });
  Play(profile, [&] {
    StartBundles(release);
    // Nothing has changed in the release, so the cache alone must serve this run.
    EXPECT_EQ(release.TakeAsked(), Counts());
    EXPECT_EQ(Said("a"), "one");
  });
  // Other bytes give b another hash in the new manifest, while a keeps its own and must come from
  // the cache.
  release.bundles["b"] = Bundle("b", "two");
  release.Publish();
  Play(profile, [&] {
    StartBundles(release);
    EXPECT_EQ(release.TakeAsked(), (Counts{{"b", 1}}));
    EXPECT_EQ(Said("a") + Said("b"), "onetwo");
  });
}

TEST(Bundles, ACacheThatWasDamagedBecomesWholeAgain) {
  TestRelease release;
  release.bundles = {{"a", Bundle("a", "one")}, {"b", Bundle("b", "one")}};
  release.Publish();
  const auto write = [](const std::filesystem::path& file, const char* text) { std::ofstream(file) << text; };
  const struct {
    const char* what;
    std::function<void(const std::filesystem::path& cache)> damage;
  } cases[] = {
      {"a bundle cut off", [&](const auto& cache) { std::filesystem::resize_file(cache / "a", 20); }},
      {"a bundle gone", [&](const auto& cache) { std::filesystem::remove(cache / "a"); }},
      {"the hashes cut off", [&](const auto& cache) { write(cache / "KtBundlesHashes", "{\n\"a\": \"12"); }},
      {"hashes of another kind", [&](const auto& cache) { write(cache / "KtBundlesHashes", "{\"a\": 5, \"../b\": \"c\"}"); }},
      {"an unfinished write", [&](const auto& cache) { write(cache / "a.new", "TGP"); }},
  };
  for (const auto& [what, damage] : cases) {
    SCOPED_TRACE(what);
    const TemporaryFolder profile;
    // The first run fills the cache, and the damage is done between the runs, when no client is at
    // work.
    Play(profile, [&] { StartBundles(release); });
    damage(profile.path / "AssetBundlesCach");
    Play(profile, [&] {
      StartBundles(release);
      // Some damage may show only when a bundle is loaded, so a second round is allowed, but no
      // third.
      if (!AssetBundleCommander::GetNotLoadedBundles().empty()) StartBundles(release);
      EXPECT_EQ(Said("a") + Said("b"), "oneone");
    });
  }
}

GAME_TEST(Bundles, AFailingServerIsAskedAgainUntilItAnswers) {
  TestRelease release;
  release.bundles = {{"a", Bundle("a", "one")}, {"b", Bundle("b", "one")}};
  release.Publish();
  release.web.Answer(TestRelease::folder + std::string("a"), {.status = 500, .body = "sorry"});
  // This is a readable bundle that does not fit the hash in the manifest, so it must be refused
  // and fetched again, just as a must be after its status 500.
  release.web.Answer(TestRelease::folder + std::string("b"), {.body = Bundle("b", "something else")});
  Log::Redirect([](LogLevel, const std::string&) {});
  Finish(AssetBundleCommander::Initialize(release.web.At("")));
  int errors = 0;
  SceneObject& listener = SceneObject::Create("listener");
  AssetBundleCommander::OnErrorDownload.Add(listener, [&] {
    // Exactly at the third error, so the release is repaired once, and the download that is still
    // running has to get the right answers by itself.
    if (++errors == 3) release.Publish();
  });
  Finish(AssetBundleCommander::DownloadNotLoadedBundles(nullptr, nullptr));
  Finish(AssetBundleCommander::LoadAllBundles());
  EXPECT_GE(errors, 3);
  EXPECT_EQ(Said("a") + Said("b"), "oneone");
}

GAME_TEST(Bundles, NamesThatLeadOutOfTheCacheAreRefused) {
  TestRelease release;
  // Names that lead to a parent folder, to an absolute path, to the cache's own file of hashes, or
  // to no file at all.
  for (const char* name : {"../outside", "/tmp/outside", "KtBundlesHashes", "", ".."})
    release.bundles[name] = Bundle("x", "one");
  release.bundles["a"] = Bundle("a", "one");
  release.Publish();
  Log::Redirect([](LogLevel, const std::string&) {});
  StartBundles(release);
  EXPECT_EQ(release.TakeAsked(), (Counts{{"a", 1}}));
  // The cache is a folder within the profile, so ../outside would land here.
  EXPECT_FALSE(std::filesystem::exists(Preferences::Folder() / "outside"));
}

GAME_TEST(Bundles, EveryRequestIsAnswered) {
  TestRelease release;
  release.bundles = {{"a", Bundle("a", "one")}, {"a.lowres", Bundle("a", "low")}, {"b.hires", Bundle("b", "high")}};
  release.untagged = {"a"};
  release.Publish();
  Log::Redirect([](LogLevel, const std::string&) {});
  Finish(AssetBundleCommander::Initialize(release.web.At("")));

  std::vector<std::string> answers;
  // Nothing was downloaded, and one name is not in the release at all; the callback must still
  // come, once for each, or a caller would wait forever.
  for (const char* bundle : {"a", "unknown"})
    AssetBundleCommander::GetAsset<AssetBundleTagConfig>(
        bundle, "Text", [&](const auto& found) { answers.push_back(found ? "found" : "none"); }, true);
  Steps(10);
  EXPECT_EQ(answers, (std::vector<std::string>{"none", "none"}));
}

GAME_TEST(Bundles, TagsSayWhoNeedsThem) {
  const auto needed = [](const char* tag, int level) {
    AssetBundleTagManager::ParseJson(WriteJson({{"tagConfig", {{{"keyTag", tag}, {"level", level}}}},
                                                {"tagBundles", {{{"nameBundle", "a"}, {"listTags", {tag}}}}}}));
    return AssetBundleTagManager::IsNeeded("a");
  };
  EXPECT_TRUE(needed("KEY_TAG_NONE", 1));
  EXPECT_FALSE(needed("KEY_TAG_NONE", 2));
  EXPECT_TRUE(needed("KEY_TAG_TUTORIAL", 1));
  EXPECT_FALSE(needed("KEY_TAG_TUTORIAL_COMPLETE", 1));
  // The bundle still carries the tag from the last call of needed, whose answer was no. Completing
  // the tutorial is followed by ExecuteCheck, after which the same configuration must give yes.
  GamePlayTutorialManager::SetIsComplete(true);
  AssetBundleTagManager::ExecuteCheck("KEY_TAG_TUTORIAL_COMPLETE");
  EXPECT_TRUE(AssetBundleTagManager::IsNeeded("a"));
  EXPECT_FALSE(needed("KEY_TAG_TUTORIAL", 1));
  EXPECT_FALSE(AssetBundleTagManager::IsDownloadedNeedBundles({"KEY_TAG_TUTORIAL"})) << "it is not loaded";

  Log::Redirect([](LogLevel, const std::string&) {});
  // There is nothing to compare: the test passes if none of these texts makes the parser throw.
  for (const char* broken : {"[", "5", "{}", R"({"tagConfig": 1, "tagBundles": [1, {"listTags": [2]}]})"})
    AssetBundleTagManager::ParseJson(broken);
}

}  // namespace
