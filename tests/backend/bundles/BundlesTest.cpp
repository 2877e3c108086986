/*
 * Serves a made-up release from a local web server and checks which bundles are downloaded, kept
 * in the cache and loaded. TestRelease holds the bytes and turns them into answers, StartBundles
 * takes the commander through its three steps in their order, and Said reads back the text that
 * tells one content from another. TakeAsked gives the requests since its last call, so each step
 * of a test counts just its own. The TEST cases start and kill the game through Play, so that a
 * profile can outlast a run; the GAME_TEST cases use the engine directly.
 */
#include <fstream>

#include "backend/bundles/AssetBundleCommander.h"
#include "backend/bundles/AssetBundleManifest.h"
#include "backend/bundles/AssetBundleTagManager.h"
#include "devtools/Release.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Pack.h"
#include "engine/store/Preferences.h"
#include "engine/text/Json.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "support/FullDisk.h"
#include "support/GameTest.h"
#include "support/TemporaryFolder.h"
#include "support/TestWeb.h"
#include "tutorial/firstmatch/GamePlayTutorialManager.h"

namespace {

/// A bundle with one asset, "a/Text" in "a", that says something.
std::string Bundle(const std::string& name, const std::string& says) {
  AssetBundleTagConfig asset;
  // The text goes into the scene name of the one list entry, which is where Said looks for it.
  asset.listGameSceneSettings = {{says, {}}};
  const std::string content = ContentWriter::Asset(asset);
  // The path inside the pack comes from this argument and not from the name the bundle is
  // published under, so "a.hires" can hold "a/Text".
  return Pack::Write({{name + "/Text", "AssetBundleTagConfig", content}});
}

// Looks the asset up at once, so the bundle has to be loaded before. A missing asset gives
// "nothing", which makes a comparison fail with a readable text instead of following a null
// pointer.
std::string Said(const std::string& bundle) {
  const auto asset = AssetBundleCommander::GetAsset<AssetBundleTagConfig>(bundle, "Text");
  return asset ? asset->listGameSceneSettings.at(0).nameScene : "nothing";
}

/// A content server with one release.
class TestRelease {
 public:
  // Names with the bytes of their packs. A change reaches the server only with the next Publish,
  // but TakeAsked goes by this map at once: requests for a name that was taken out are no longer
  // counted.
  std::map<std::string, std::string> bundles;
  TestWeb web;

  // Sets an answer for each file that MakeRelease produces. It withdraws none, so a test that
  // drops a bundle must give it a 404 itself, and a test that wants a bad answer must set it after
  // this call.
  void Publish() {
    for (const auto& [name, bytes] : MakeRelease(bundles)) Answer(name, {.body = bytes});
  }
  void Answer(const std::string& name, TestWeb::Reply reply) { web.Answer(folder + name, std::move(reply)); }

  /// How often each bundle was asked for since the last call.
  std::map<std::string, int> TakeAsked() {
    std::map<std::string, int> counts;
    const std::vector<TestWeb::Request> asked = web.Asked();
    // Requests for other files, such as the tags, are passed over but still move _seen on. A
    // bundle that was not asked for has no entry rather than a 0, so comparing with {{"b", 1}}
    // also proves that "a" was left alone.
    for (; _seen < asked.size(); ++_seen) {
      // Cuts the folder off, so that the bundle name remains. This relies on each request to this
      // server lying under the folder: substr throws on a path that is shorter.
      const std::string name = asked[_seen].path.substr(folder.size());
      if (bundles.contains(name)) ++counts[name];
    }
    return counts;
  }

 private:
  // The slash at the end is needed because Answer appends the name directly.
  const std::string folder = "/Release_Android_21.08.2018/";
  std::size_t _seen = 0;
};

// ASSERT_TRUE returns from this function only. If the routine does not end in time the test is
// marked as failed, yet its caller goes on with the next step.
void Finish(Routine routine) {
  const RoutineHandle handle = CoroutineRunner::Instance().StartRoutine(std::move(routine));
  ASSERT_TRUE(Await([&] { return !handle.IsRunning(); }));
}

// The order matters: the release must be known before its bundles can be compared with the cache,
// and they must be in the cache before they can be loaded.
void StartBundles(const TestRelease& release) {
  Finish(AssetBundleCommander::Initialize(release.web.At("")));
  Finish(AssetBundleCommander::DownloadNotLoadedBundles(nullptr, nullptr));
  Finish(AssetBundleCommander::LoadAllBundles());
}

/// One run of the game, which ends as a killed one does.
void Play(const TemporaryFolder& profile, const std::function<void()>& play) {
  Client client;
  client.Run([&] {
    Log::Redirect([](LogLevel, const std::string&) {});
    // The bundle cache lies in this folder, so it has to be open before play begins. A later run
    // with the same profile finds what this one wrote.
    Preferences::Open(profile.path);
    play();
  });
  client.Kill();
}

using Counts = std::map<std::string, int>;

TEST(Bundles, OnlyWhatIsNewIsDownloaded) {
  const TemporaryFolder profile;
  TestRelease release;
  release.bundles = {{"a", Bundle("a", "one")}, {"b", Bundle("b", "one")}};
  release.Publish();
  Play(profile, [&] {
    StartBundles(release);
    EXPECT_EQ(release.TakeAsked(), (Counts{{"a", 1}, {"b", 1}}));
    EXPECT_EQ(Said("a") + Said("b"), "oneone");
  });
  // Nothing was published in between, so the empty counts show that both bundles came from the
  // cache.
  Play(profile, [&] {
    StartBundles(release);
    EXPECT_EQ(release.TakeAsked(), Counts());
    EXPECT_EQ(Said("a"), "one");
  });
  // Only the bytes of "b" change and with them its hash; "a" keeps its hash and must not be asked
  // for again.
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
  // Opening the stream empties an existing file, so the text replaces all that was there; "a.new"
  // is created beside the whole "a".
  const auto write = [](const std::filesystem::path& file, const char* text) { std::ofstream(file) << text; };
  // Each damage is done to the cache folder between two runs. The cases with hashes leave the
  // bundles themselves whole, and one of them also names a file outside the cache.
  const struct {
    const char* what;
    std::function<void(const std::filesystem::path& cache)> damage;
  } cases[] = {
      {"a bundle cut off", [&](const auto& cache) { std::filesystem::resize_file(cache / "a", 20); }},
      {"a bundle gone", [&](const auto& cache) { std::filesystem::remove(cache / "a"); }},
      {"the hashes cut off", [&](const auto& cache) { write(cache / "KtBundlesHashes", "{\n\"a\": \"12"); }},
      {"hashes of another kind",
       [&](const auto& cache) { write(cache / "KtBundlesHashes", "{\"a\": 5, \"../b\": \"c\"}"); }},
      {"an unfinished write", [&](const auto& cache) { write(cache / "a.new", "TGP"); }},
  };
  for (const auto& [what, damage] : cases) {
    SCOPED_TRACE(what);
    // A new profile for each case keeps the damage of one from reaching the next.
    const TemporaryFolder profile;
    Play(profile, [&] { StartBundles(release); });
    damage(profile.path / "AssetBundlesCach");
    Play(profile, [&] {
      StartBundles(release);
      // Bundles that are still not loaded after the first round get one more. After that both must
      // be whole, whichever step noticed the damage.
      if (!AssetBundleCommander::GetNotLoadedBundles().empty()) StartBundles(release);
      EXPECT_EQ(Said("a") + Said("b"), "oneone");
    });
  }
}

/// At 30 frames a second, each frame that a bundle waits for would be seen at every start.
GAME_TEST(Bundles, HoweverManyThereAreTheyOpenWithinAFewFrames) {
  TestRelease release;
  for (int i = 0; i < 50; ++i) release.bundles[Join("b", i)] = Bundle(Join("b", i), "one");
  release.Publish();
  Finish(AssetBundleCommander::Initialize(release.web.At("")));
  Finish(AssetBundleCommander::DownloadNotLoadedBundles(nullptr, nullptr));
  // Started without Finish so that the frames can be counted. If each of the 50 bundles took a
  // frame of its own, the routine would still be running after these 3.
  const RoutineHandle opening = CoroutineRunner::Instance().StartRoutine(AssetBundleCommander::LoadAllBundles());
  Steps(3);
  EXPECT_FALSE(opening.IsRunning());
  for (const auto& [name, bytes] : release.bundles) EXPECT_EQ(Said(name), "one") << name;
}

TEST(Bundles, ADownloadThatWasKilledGoesOnAtTheNextStart) {
  TestRelease release;
  // The long text makes up nearly the whole pack, so the number of bytes tells how many bundles
  // have come.
  for (const char* name : {"a", "b", "c", "d"}) release.bundles[name] = Bundle(name, std::string(50'000, 'x'));
  release.Publish();
  for (const std::size_t whenKilled : {1, 2, 3}) {  // bundles later
    SCOPED_TRACE(whenKilled);
    const TemporaryFolder profile;
    release.TakeAsked();
    Play(profile, [&] {
      Finish(AssetBundleCommander::Initialize(release.web.At("")));
      // Whole division turns bytes into bundles: a little over 100,000 bytes gives 2.
      std::size_t came = 0;
      // The routine is not waited for. The loop below goes on frame by frame until enough bundles
      // have come, at most 3 of the 4, and Play then kills the game with the download unfinished.
      CoroutineRunner::Instance().StartRoutine(AssetBundleCommander::DownloadNotLoadedBundles(
          nullptr, [&](int64_t bytes, int64_t) { came = bytes / 50'000; }));
      while (came < whenKilled) Steps(1);
    });
    Play(profile, [&] {
      StartBundles(release);
      // The length shows that the text is complete, for the bundles saved before the kill as well
      // as for those that came after it.
      for (const auto& [name, bytes] : release.bundles) EXPECT_EQ(Said(name).size(), 50'000u) << name;
    });
  }
}

GAME_TEST(Bundles, AFullDiskHoldsTheDownloadUpUntilThereIsRoom) {
  TestRelease release;
  release.bundles = {{"a", Bundle("a", "one")}, {"b", Bundle("b", "one")}};
  release.Publish();
  Log::Redirect([](LogLevel, const std::string&) {});
  Finish(AssetBundleCommander::Initialize(release.web.At("")));
  int errors = 0;
  AssetBundleCommander::OnErrorDownload.Add(SceneObject::Create("listener"), [&] { ++errors; });
  const RoutineHandle download =
      CoroutineRunner::Instance().StartRoutine(AssetBundleCommander::DownloadNotLoadedBundles(nullptr, nullptr));
  {
    // The disk is full only as long as this object lives; the end of the block makes room again.
    // Two errors show that a failed write is tried again, and the download must still be running
    // then.
    const FullDisk disk;
    Await([&] { return errors >= 2; });
    EXPECT_EQ(errors, 2);
    EXPECT_TRUE(download.IsRunning());
  }
  Await([&] { return !download.IsRunning(); });
  Finish(AssetBundleCommander::LoadAllBundles());
  EXPECT_EQ(Said("a") + Said("b"), "oneone");
  EXPECT_EQ(release.TakeAsked(), (Counts{{"a", 1}, {"b", 1}})) << "what has come is only written again";
}

GAME_TEST(Bundles, WhatTheDiskCannotHoldIsNotAskedFor) {
  TestRelease release;
  release.bundles = {{"a", Bundle("a", "one")}, {"b", Bundle("b", "one")}};
  release.Publish();
  // Set after Publish so that these sizes hold. The one for "a" is 2^40 - 1 bytes, about 1.1
  // terabytes, while "b" needs just 100.
  release.Answer("bundleSizes.json", {.body = R"({"a": 1099511627775, "b": 100})"});
  Finish(AssetBundleCommander::Initialize(release.web.At("")));
  int errors = 0;
  AssetBundleCommander::OnErrorDownload.Add(SceneObject::Create("listener"), [&] { ++errors; });
  const RoutineHandle download =
      CoroutineRunner::Instance().StartRoutine(AssetBundleCommander::DownloadNotLoadedBundles(nullptr, nullptr));
  // Several errors are awaited to give the download time for more rounds. In none of them may "a"
  // be requested, "b" comes once, and the routine goes on because "a" is still wanted.
  Await([&] { return errors >= 3; });
  EXPECT_TRUE(download.IsRunning());
  EXPECT_EQ(release.TakeAsked(), (Counts{{"b", 1}}));
}

GAME_TEST(Bundles, AReleaseThatChangesMeanwhileIsFollowed) {
  TestRelease release;
  release.bundles = {{"a", Bundle("a", "one")}, {"c", Bundle("c", "one")}};
  release.Publish();
  Log::Redirect([](LogLevel, const std::string&) {});
  Finish(AssetBundleCommander::Initialize(release.web.At("")));
  // The commander has read the first release by now. It still expects the old hash of "a" and a
  // bundle "c" that is gone, and it does not know of "b".
  release.bundles = {{"a", Bundle("a", "two")}, {"b", Bundle("b", "two")}};
  release.Publish();
  release.Answer("c", {.status = 404});
  Finish(AssetBundleCommander::DownloadNotLoadedBundles(nullptr, nullptr));
  Finish(AssetBundleCommander::LoadAllBundles());
  EXPECT_EQ(Said("a") + Said("b"), "twotwo");
  // The first answer for "a" already holds "two" and does not fit the old hash, so it is asked for
  // again under the new release. Requests for "c" do not show, as it is no longer in the map.
  EXPECT_EQ(release.TakeAsked(), (Counts{{"a", 2}, {"b", 1}}));
}

GAME_TEST(Bundles, OfAReleaseThatIsForAnotherGameNothingComes) {
  TestRelease release;
  release.bundles = {{"a", Bundle("a", "one")}};
  release.Publish();
  // The game's own manifest, kept as a reference so that its form can be changed while the game
  // runs.
  AssetBundleManifest& own = Resources::Create<AssetBundleManifest>(AssetBundleManifest::OWN);
  own.form = "another";
  StartBundles(release);
  EXPECT_FALSE(AssetBundleCommander::IsForThisGame());
  // Only bundles are counted, so the files that describe the release may well have been requested.
  EXPECT_EQ(release.TakeAsked(), Counts());

  // With the matching form the same release is accepted by a new start of the bundles, without a
  // restart of the game.
  own.form = Class::FormOfAll();
  StartBundles(release);
  EXPECT_EQ(Said("a"), "one");
}

GAME_TEST(Bundles, AFailingServerIsAskedAgainUntilItAnswers) {
  TestRelease release;
  release.bundles = {{"a", Bundle("a", "one")}, {"b", Bundle("b", "one")}, {"c", Bundle("c", "one")}};
  release.Publish();
  // Three ways to fail: an error status, a complete body whose hash is not the one in the release,
  // and the right body that breaks off.
  release.Answer("a", {.status = 500, .body = "sorry"});
  release.Answer("b", {.body = Bundle("b", "something else")});
  release.Answer("c", {.body = Bundle("c", "one"), .isCut = true});
  Log::Redirect([](LogLevel, const std::string&) {});
  Finish(AssetBundleCommander::Initialize(release.web.At("")));
  int errors = 0;
  SceneObject& listener = SceneObject::Create("listener");
  AssetBundleCommander::OnErrorDownload.Add(listener, [&] {
    // Good answers return at the third error. The comparison with exactly 3 publishes once, and
    // more errors may follow from requests that had already been answered badly, hence the check
    // for at least 3.
    if (++errors == 3) release.Publish();
  });
  Finish(AssetBundleCommander::DownloadNotLoadedBundles(nullptr, nullptr));
  Finish(AssetBundleCommander::LoadAllBundles());
  EXPECT_GE(errors, 3);
  EXPECT_EQ(Said("a") + Said("b") + Said("c"), "oneoneone");
}

GAME_TEST(Bundles, NamesThatLeadOutOfTheCacheAreRefused) {
  // Besides paths that leave the folder, the names of the cache's own files are refused: the list
  // of hashes and the ending of unfinished writes.
  for (const char* name : {"../outside", "/tmp/outside", "a/b", "KtBundlesHashes", "", "..", ".new"})
    EXPECT_FALSE(AssetBundleManifest::IsBundleName(name)) << name;
  // Dots inside a name are allowed, as the names of variants need them.
  EXPECT_TRUE(AssetBundleManifest::IsBundleName("weapon_textures.hires"));

  AssetBundleManifest manifest;
  const std::string bytes = Bundle("x", "one");
  // Both entries carry the right hash of the same bytes and the server delivers both, so the name
  // is the only ground for refusing the first.
  for (const char* name : {"../outside", "a"})
    manifest.bundles.push_back({name, AssetBundleManifest::HashOf(bytes), {}});
  const std::string content = ContentWriter::Asset(manifest);
  TestRelease release;
  release.bundles = {{"a", bytes}};
  release.Publish();
  release.Answer("../outside", {.body = bytes});
  release.Answer("Release_Android_21.08.2018",
                 {.body = Pack::Write({{"AssetBundleManifest", "AssetBundleManifest", content}})});
  // The entry with the empty name must not keep "a" from being loaded.
  release.Answer("bundleTags.json", {.body = R"({"tagConfig": [{"keyTag": "KEY_TAG_NONE", "level": 1}], "tagBundles": [
      {"nameBundle": "a", "listTags": ["KEY_TAG_NONE"]}, {"nameBundle": "", "listTags": ["KEY_TAG_NONE"]}]})"});
  Log::Redirect([](LogLevel, const std::string&) {});
  StartBundles(release);
  EXPECT_TRUE(AssetBundleCommander::IsBundleLoaded("a"));
  // The cache is a folder inside the preferences folder, so this is where "../outside" would have
  // ended up.
  EXPECT_FALSE(std::filesystem::exists(Preferences::Folder() / "outside"));
}

GAME_TEST(Bundles, ThisDevicesVariantStandsForItsName) {
  TestRelease release;
  // Both variants hold their asset under "a", so the text alone tells which was loaded. Only the
  // fine one may be requested, and it is then found without its ending.
  release.bundles = {{"a.hires", Bundle("a", "fine")}, {"a.lowres", Bundle("a", "coarse")}};
  release.Publish();
  StartBundles(release);
  EXPECT_EQ(release.TakeAsked(), (Counts{{"a.hires", 1}}));
  EXPECT_EQ(Said("a"), "fine");
}

GAME_TEST(Bundles, EveryRequestIsAnswered) {
  TestRelease release;
  release.bundles = {{"a", Bundle("a", "one")}, {"untagged", Bundle("untagged", "one")}};
  release.Publish();
  // "untagged" belongs to the release but has no tags here, so StartBundles does not load it;
  // "unknown" is not in the release at all.
  release.Answer("bundleTags.json", {.body = R"({"tagConfig": [{"keyTag": "KEY_TAG_NONE", "level": 1}],
                                                 "tagBundles": [{"nameBundle": "a", "listTags": ["KEY_TAG_NONE"]}]})"});
  StartBundles(release);
  std::map<std::string, std::string> answers;
  // The callback may run in a later frame, so it keeps its own copy of the name. A request that is
  // never answered leaves no entry, which differs from "none".
  for (const std::string bundle : {"a", "untagged", "unknown"})
    AssetBundleCommander::GetAsset<AssetBundleTagConfig>(
        bundle, "Text", [&answers, bundle](const auto& found) { answers[bundle] = found ? "found" : "none"; }, true);
  Steps(10);
  EXPECT_EQ(answers, (std::map<std::string, std::string>{{"a", "found"}, {"untagged", "none"}, {"unknown", "none"}}));
}

GAME_TEST(Bundles, TagsSayWhoNeedsThem) {
  // Replaces the tags with one tag at the given level and one bundle "a" that carries it, then
  // asks whether "a" is needed.
  const auto needed = [](const char* tag, int level) {
    AssetBundleTagManager::ParseJson(WriteJson({{"tagConfig", {{{"keyTag", tag}, {"level", level}}}},
                                                {"tagBundles", {{{"nameBundle", "a"}, {"listTags", {tag}}}}}}));
    return AssetBundleTagManager::IsNeeded("a");
  };
  EXPECT_TRUE(needed("KEY_TAG_NONE", 1));
  EXPECT_FALSE(needed("KEY_TAG_NONE", 2));
  EXPECT_TRUE(needed("KEY_TAG_TUTORIAL", 1));
  EXPECT_FALSE(needed("KEY_TAG_TUTORIAL_COMPLETE", 1));
  GamePlayTutorialManager::SetIsComplete(true);
  // Works on the tags parsed last, those of the call above that gave false. The finished tutorial
  // changes the result without parsing again.
  AssetBundleTagManager::ExecuteCheck("KEY_TAG_TUTORIAL_COMPLETE");
  EXPECT_TRUE(AssetBundleTagManager::IsNeeded("a"));
  EXPECT_FALSE(needed("KEY_TAG_TUTORIAL", 1));
  EXPECT_FALSE(AssetBundleTagManager::IsDownloadedNeedBundles(std::vector<std::string>{"KEY_TAG_TUTORIAL"}))
      << "it is not loaded";

  Log::Redirect([](LogLevel, const std::string&) {});
  // Text that breaks off, roots of the wrong kind and wrong kinds further inside. No result is
  // checked: ParseJson just has to return.
  for (const char* broken : {"[", "5", "{}", R"({"tagConfig": 1, "tagBundles": [1, {"listTags": [2]}]})"})
    AssetBundleTagManager::ParseJson(broken);
}

}  // namespace
