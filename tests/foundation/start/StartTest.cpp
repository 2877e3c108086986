/*
 * Plays the start of the game from the scene "FirstLoading" until it reaches the lobby, the
 * tutorial or the window that asks for an update. Most tests start real services and call Play,
 * which runs a new client on a profile folder; the folder outlives the client, so a later Play
 * acts as the next launch of the same installation. The other tests run in the client of the test
 * itself and answer its requests through TestWeb or a carrier of their own. In both cases the
 * server or carrier is set and the start content mounted before the first scene is loaded.
 */
#include <set>
#include <thread>

#include "backend/bundles/AssetBundleCommander.h"
#include "backend/bundles/BuiltContent.h"
#include "backend/config/VersionValidator.h"
#include "backend/loading/LoadBundleUi.h"
#include "devtools/Release.h"
#include "engine/core/content/Pack.h"
#include "engine/http/Http.h"
#include "engine/http/ServiceKeys.h"
#include "engine/http/Transfers.h"
#include "engine/localisation/Localisation.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "engine/store/Files.h"
#include "engine/store/Preferences.h"
#include "engine/store/Secrets.h"
#include "engine/widgets/Label.h"
#include "foundation/start/FirstLoading.h"
#include "foundation/storage/settings.h"
#include "lobby/scene/PrivacyPolicyUI.h"
#include "match/GameController.h"
#include "net/maps/ManagerPVPLevels.h"
#include "services/Services.h"
#include "services/web/ServedFiles.h"
#include "support/GameTest.h"
#include "support/TemporaryFolder.h"
#include "support/TestWeb.h"
#include "support/Tour.h"

namespace {

// Steps frames until the condition holds, at most 20,000 times. The millisecond of sleep gives
// work on other threads real time to finish, which stepping alone would not. The condition is
// asked once more for the result, so it has to bear being called again after it came true.
bool StepUntil(const std::function<bool()>& condition) {
  for (int i = 0; i < 20'000 && !condition(); ++i) {
    Steps(1);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  return condition();
}

/// From the first scene into the lobby. Says whether the player was asked for his consent.
bool EnterLobby() {
  bool wasAsked = false;
  // Without this the start would lead into the tutorial and the lobby would not be reached.
  StoreTutorialAsDone();
  Scenes::Load("FirstLoading");
  Steps(1);
  EXPECT_TRUE(StepUntil([&] {
    // The consent is given from within the condition, because the lobby does not come before it.
    // Once accepted, the window is no obstacle and the same loop goes on waiting for the lobby.
    const auto policy = Scenes::Find<PrivacyPolicyUI>();
    if (policy && policy->content->IsActive()) {
      wasAsked = true;
      policy->Accept();
    }
    return Scenes::Active() == "Lobby";
  }));
  Steps(10);
  return wasAsked;
}

/// What outlives scenes, by name.
std::multiset<std::string> PersistentObjects() {
  // A multiset keeps equal names apart, so a second copy of a persistent object makes two results
  // unequal where a set would hide it.
  std::multiset<std::string> names;
  for (const Ref<SceneObject>& root : Scenes::Roots())
    if (root->GetScene()->name.empty()) names.insert(root->name);
  return names;
}

/// The services of this machine, with the keys of a profile.
struct TestServices {
  explicit TestServices(const TemporaryFolder& profile) {
    _thread.Run([&] {  // whose keys are its own
      Secrets::OpenShared(profile.path / "services");
      // Port 0 lets the system choose a free one, so clients have to take the address from the
      // services and cannot know it beforehand.
      services = std::make_unique<Services>(ServiceAddress{.port = 0});
    });
  }
  std::unique_ptr<Services> services;

 private:
  // Declared after services and therefore destroyed before it.
  Client _thread;
};

/// One run of the game on a profile.
void Play(const TemporaryFolder& profile, const ServiceAddress& services, const std::function<void()>& play) {
  Client client;
  client.Run([&] {
    // The stores and server addresses belong to the run and have to be in place before play loads
    // a scene that uses them.
    Preferences::Open(profile.path);
    Secrets::Open(profile.path / "keys");
    Secrets::OpenShared(profile.path / "services");
    Http::SetServer(services);
    Network::SetServer(services);
    BuiltContent::MountStart();
    play();
    // The failures are collected after quitting, so that those raised while the game closes count
    // too, and inside the client that had them.
    Frame::Quit();
    for (const std::string& failure : Failures::Unexpected()) ADD_FAILURE() << failure;
  });
}

TEST(Start, LeadsIntoTheLobbyAndDownloadsOnlyOnce) {
  const TemporaryFolder profile;
  const TestServices server(profile);
  Services& services = *server.services;
  // Counts how often the services have read each bundle of the current version. The folder is
  // found beside the running program, and the paths are made relative to it because ReadCount
  // expects them so. Lists are left out, namely the .json files and the file named like the
  // version, since they may be read at each start.
  const auto downloads = [&] {
    std::map<std::string, int> counts;
    const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content/served";
    for (const auto& file : std::filesystem::directory_iterator(folder / AssetBundleCommander::BUNDLE_VERSION)) {
      const std::string name = file.path().filename();
      const bool isList = name.ends_with(".json") || name == AssetBundleCommander::BUNDLE_VERSION;
      if (!isList) counts[name] = services.Files().ReadCount(file.path().lexically_relative(folder).string());
    }
    return counts;
  };

  Play(profile, services.Address(), [] { EXPECT_TRUE(EnterLobby()); });
  const std::map<std::string, int> first = downloads();
  // Guards the loop below, which would pass without checking anything if the folder were empty.
  EXPECT_GT(first.size(), 5u);
  for (const auto& [bundle, count] : first) EXPECT_EQ(count, 1) << bundle;

  // The second launch finds the consent and the bundles in the profile. Within it the first scene
  // is entered twice, which must neither double the persistent objects nor change the network
  // version.
  Play(profile, services.Address(), [] {
    EXPECT_FALSE(EnterLobby());
    const std::string netVersion = settings::verConnectNet;
    const std::multiset<std::string> persistent = PersistentObjects();
    EXPECT_FALSE(EnterLobby()) << "the first scene can be entered again";
    EXPECT_EQ(PersistentObjects(), persistent);
    EXPECT_EQ(settings::verConnectNet, netVersion);
  });
  EXPECT_EQ(downloads(), first);

  // Cuts the stored bundle to 1000 bytes. The next launch has to notice this and fetch it once
  // more, which raises its count from 1 to 2.
  std::filesystem::resize_file(profile.path / "AssetBundlesCach/game", 1000);
  Play(profile, services.Address(), [] {
    Log::Redirect([](LogLevel, const std::string&) {});
    EnterLobby();
  });
  EXPECT_EQ(downloads().at("game"), 2) << "a damaged bundle is replaced before the game goes on";
}

TEST(Start, TellsTheBackendNothingBeforeTheConsent) {
  const TemporaryFolder profile;
  const TestServices server(profile);
  Backend& backend = server.services->Players();
  Play(profile, server.services->Address(), [&] {
    StoreTutorialAsDone();
    Scenes::Load("FirstLoading");
    // An assertion and not an expectation, because the lines below use the window without checking
    // that it exists. It leaves only this lambda, not the whole test.
    ASSERT_TRUE(StepUntil(
        [] { return Scenes::Find<PrivacyPolicyUI>() && Scenes::Find<PrivacyPolicyUI>()->content->IsActive(); }));
    EXPECT_FALSE(backend.Find(1));
    Scenes::Find<PrivacyPolicyUI>()->Accept();
    EXPECT_TRUE(StepUntil([] { return Scenes::Active() == "Lobby"; }));
  });
  Play(profile, server.services->Address(), [&] {
    EnterLobby();
    // The network version may reach the backend after the lobby is shown, so it is waited for.
    EXPECT_TRUE(StepUntil([&] { return backend.Find(1) && backend.Find(1)->netVersion == settings::verConnectNet; }));
  });

  // New services know no players, while the profile still holds the registration made with the
  // first ones. The player has to appear here again instead of being stuck with an identity this
  // backend does not know.
  const TestServices forgetful(profile);
  Play(profile, forgetful.services->Address(), [&] {
    Log::Redirect([](LogLevel, const std::string&) {});
    EnterLobby();
    EXPECT_TRUE(StepUntil([&] { return forgetful.services->Players().Find(1).has_value(); })) << "he registers anew";
  });
}

TEST(Start, GoesOnOnceTheDownloadsCanBeKept) {
  const TemporaryFolder profile;
  const TestServices server(profile);
  // A plain file under the name of the cache folder keeps the bundles from being stored.
  ReplaceFile(profile.path / "AssetBundlesCach", "in the folder's way");
  Play(profile, server.services->Address(), [&] {
    Log::Redirect([](LogLevel, const std::string&) {});
    Object listener;
    int errors = 0;
    AssetBundleCommander::OnErrorDownload.Add(listener, [&] {
      // The first error leaves the obstacle in place, so the game must try again by itself; the
      // second clears the way. Exactly two errors show that the next attempt succeeded.
      if (++errors == 2) std::filesystem::remove(profile.path / "AssetBundlesCach");
    });
    EnterLobby();
    EXPECT_EQ(errors, 2);
  });
}

TEST(Start, LeadsWhoNeverPlayedIntoTheTutorial) {
  const TemporaryFolder profile;
  const TestServices server(profile);
  Play(profile, server.services->Address(), [] {
    // Counts as consent already given, so no window has to be accepted. The tutorial is not marked
    // as done, and that is what leads there.
    ZAVStorage::Set<bool>("KEY_FOR_SHOW_PRIVACY_POLICY", true);
    Scenes::Load("FirstLoading");
    Steps(2);
    const Ref<MatchSettings> island = Resources::Load<MatchSettings>("Settings/Maps/Island/deathmath");
    // A wrong value is planted in the loaded settings. It can only become 10 again if the server's
    // settings are applied before the game controller appears.
    island->maxPlayer = 3;
    EXPECT_TRUE(StepUntil([] { return bool(GameController::instance); }));
    EXPECT_EQ(island->maxPlayer, 10) << "the server's settings were there before the list of maps";
    EXPECT_TRUE(Network::IsOffline());
    EXPECT_EQ(Room::Get<TypeGame>("TypeGame"), TypeGame::Tutorial);
  });
}

TEST(Start, PutsRunAboveTheStickWhereItsSideWasLeftAsItWas) {
  const TemporaryFolder profile;
  const TestServices server(profile);
  // Each row holds the stored Shot2, the stored Run and the Run expected after the start. In the
  // first two, "285 300" becomes "169 338", whose first number is that of the joystick, and the
  // rest of the text is kept. In the third Shot2 already stands at "169 340", and in the fourth
  // Run is at "90 300", so Run stays as it was.
  for (const auto& [shot, run, expected] : {std::array{"80 385 0.5 0 1 ", "285 300 0.9 0 1 ", "169 338 0.9 0 1 "},
                                            std::array{"80 385 0.5 0 0 ", "285 300 0.5 1 0 ", "169 338 0.5 1 0 "},
                                            std::array{"169 340 0.5 0 1 ", "285 300 0.5 0 1 ", "285 300 0.5 0 1 "},
                                            std::array{"80 385 0.5 0 1 ", "90 300 0.5 0 1 ", "90 300 0.5 0 1 "}})
    Play(profile, server.services->Address(), [&] {
      ZAVStorage::Set<bool>("KEY_FOR_SHOW_PRIVACY_POLICY", true);
      // All rows share one profile, so each run writes every place anew and does not inherit what
      // the run before has moved.
      Preferences::SetText("KEY_SAVE_Joystick", "169 169 0.5 0 1 ");
      Preferences::SetText("KEY_SAVE_CarCall", "270 400 0.5 0 1 ");
      Preferences::SetText("KEY_SAVE_Shot2", shot);
      Preferences::SetText("KEY_SAVE_Run", run);
      Scenes::Load("FirstLoading");
      Steps(1);
      EXPECT_TRUE(StepUntil([] { return bool(Scenes::Find<FirstLoading>()); }));
      EXPECT_EQ(Preferences::Text("KEY_SAVE_Run"), expected);
    });
}

TEST(Start, TurnsTheArrowsThatWereStoredForTheLeftHand) {
  const TemporaryFolder profile;
  const TestServices server(profile);
  // In the first row both texts end in 0, and the buttons exchange 100 and 254 while each keeps
  // its own 0.9 or 0.5. In the second they end in 1 and nothing changes.
  for (const auto& [left, right, expected] :
       {std::array{"100 104 0.9 0 0 ", "254 104 0.5 0 0 ", "254 104 0.9 0 0 100 104 0.5 0 0 "},
        std::array{"100 104 0.5 0 1 ", "254 104 0.5 0 1 ", "100 104 0.5 0 1 254 104 0.5 0 1 "}})
    for (int start = 0; start < 2; ++start)
      Play(profile, server.services->Address(), [&] {
        ZAVStorage::Set<bool>("KEY_FOR_SHOW_PRIVACY_POLICY", true);
        // The places are written for the first launch only. The second starts from what the first
        // has stored and must not turn the arrows back.
        if (start == 0) {
          ZAVStorage::Set<bool>("StandartJoystick", true);  // else the first start writes places of its own
          Preferences::SetText("KEY_SAVE_CarButtonLeft", left);
          Preferences::SetText("KEY_SAVE_CarButtonRight", right);
        }
        Scenes::Load("FirstLoading");
        EXPECT_TRUE(StepUntil([] { return bool(Scenes::Find<FirstLoading>()); }));
        EXPECT_EQ(Preferences::Text("KEY_SAVE_CarButtonLeft") + Preferences::Text("KEY_SAVE_CarButtonRight"), expected);
      });
}

/// From the first scene to the window that asks for an update. Says what stands there.
std::string AskedToUpdate(const TestWeb& web) {
  Http::SetServer(web.Address());
  BuiltContent::MountStart();
  Scenes::Load("FirstLoading");
  EXPECT_TRUE(
      StepUntil([] { return VersionValidatorUI::instance && VersionValidatorUI::instance->object.IsActive(); }));
  return VersionValidatorUI::instance->updateTextlabel->text;
}

GAME_TEST(Start, AnOldVersionGetsNoFurther) {
  TestWeb web;
  web.Answer("/ravlo-config/android/CurrentVersion.json", {.body = "9.0.1"});
  EXPECT_NE(AskedToUpdate(web).find("9.0.1"), std::string::npos);
  // The version is compared before anything else is fetched, so no request for the settings tables
  // may have been made.
  for (const TestWeb::Request& request : web.Asked())
    EXPECT_EQ(request.path.find("settings_tables"), std::string::npos) << "nothing is loaded for it";
}

GAME_TEST(Start, ContentOfAnotherVersionIsNotDownloaded) {
  TestWeb web;
  // This program describes more classes than the game does.
  for (const auto& [name, bytes] : MakeRelease({{"game", Pack::Write({})}}))
    web.Answer(Join("//", AssetBundleCommander::BUNDLE_VERSION, "/", name), {.body = bytes});
  EXPECT_EQ(AskedToUpdate(web), Localisation::Translate("Common/OtherVersion"));
  // The files of the release are offered, and still the bundle must not be asked for: the mismatch
  // has to be found from the lists alone.
  for (const TestWeb::Request& request : web.Asked()) EXPECT_FALSE(request.path.ends_with("/game"));
}

GAME_TEST(Start, TellsOfWhatDoesNotComeUntilItDoes) {
  Log::Redirect([](LogLevel, const std::string&) {});
  Backend backend("", ServiceKeys::Backend());
  ServedFiles files(ServedFiles::BakedFolder(), ServiceKeys::Tables());
  std::string broken = "settings_tables";
  // Takes the place of the network: a transfer whose address contains the text in broken fails
  // with status 500, and the others are answered by the backend and files above. The text is
  // captured by reference, so changing it later changes what fails from the next transfer on.
  Http::SetCarrier([&](Transfer& transfer) {
    if (broken.empty() || transfer.address.find(broken) == std::string::npos)
      return AnswerWith(transfer, backend, files);
    transfer.status = 500;
    // Nothing else ends a transfer that is refused here, so it has to be marked as finished.
    transfer.isFinished = true;
  });
  BuiltContent::MountStart();
  Scenes::Load("FirstLoading");
  Steps(600);
  // Kept as a Ref so that the last line can tell when the notice has been destroyed along with the
  // loading.
  const Ref<SceneObject> notice = LoadBundleUi::instance->errorHolder;
  EXPECT_TRUE(notice->IsActive());
  // The settings now arrive, so the notice has to hide and the start gets as far as the consent;
  // after that it is held up again by this address.
  broken = "action.php";  // which tells the time
  const auto isAsked = [] {
    return Scenes::Find<PrivacyPolicyUI>() && Scenes::Find<PrivacyPolicyUI>()->content->IsActive();
  };
  EXPECT_TRUE(StepUntil(isAsked));
  EXPECT_FALSE(notice->IsActive());
  Scenes::Find<PrivacyPolicyUI>()->Accept();
  Steps(600);
  EXPECT_TRUE(notice->IsActive());
  broken = "";
  EXPECT_TRUE(StepUntil([&] { return !notice; })) << "the game goes on";
}

}  // namespace
