/*
 * Checks what the player owns and has chosen, and what of it reaches the disk. Most tests create a
 * component such as settings or CustomiseSettings in an empty scene and then use its static
 * functions, which read and write the stored preferences. The money test instead runs several
 * clients on one folder to see what survives a normal end and a killed one. Others cover names,
 * volume, the classes of devices and the parts left out of races.
 */
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/device/DeviceFacts.h"
#include "engine/device/Screen.h"
#include "engine/store/Preferences.h"
#include "engine/store/Secrets.h"
#include "foundation/languages/FilterBadWorld.h"
#include "foundation/start/Device.h"
#include "foundation/start/PlatformComponents.h"
#include "foundation/storage/CustomiseSettings.h"
#include "foundation/storage/SaveAndLoad.h"
#include "foundation/storage/VolumeController.h"
#include "foundation/storage/settings.h"
#include "hud/messages/FlyingPointsController.h"
#include "lobby/profile/PlayerProfile.h"
#include "match/GameController.h"
#include "support/GameTest.h"
#include "support/TemporaryFolder.h"

namespace {

settings& NewSettings() { return SceneObject::Create("settings").Add<settings>(); }

TEST(Money, StaysOverRunsHoweverTheyEnd) {
  const TemporaryFolder folder;
  // Each call is one launch on the same folder. With isKilled the client is ended by Kill and does
  // not close normally, so only what was already written can be found by the next run.
  const auto run = [&](const std::function<void()>& play, bool isKilled) {
    Client game;
    game.Run([&] {
      Preferences::Open(folder.path);
      Secrets::Open(folder.path / "keys");
      NewSettings();
      play();
    });
    if (isKilled) game.Kill();
  };
  run(
      [] {
        EXPECT_EQ(settings::CashCount(), 0);
        settings::GiveCash(99);
        // A refused purchase takes nothing: one more coin makes exactly 100, which are then spent.
        EXPECT_FALSE(settings::SpendMoney(100, MoneyType::Cash));
        settings::GiveCash(1);
        EXPECT_TRUE(settings::SpendMoney(100, MoneyType::Cash));
        settings::GiveCash(30);
        settings::GiveGold(7);
      },
      true);
  run(
      [] {
        EXPECT_EQ(settings::CashCount(), 30);
        EXPECT_EQ(settings::MonetBCount(), 7);
        // Earned money is summed apart from the balance: 99 + 1 + 30 = 130, of which 100 were
        // spent and 30 are left.
        EXPECT_EQ(ZAVStorage::Get<int>("AllEarnedCash"), 130);
        EXPECT_EQ(ZAVStorage::Get<int>("AllSpentCash"), 100);
        settings::SetRaceCarName("fast one");
        // Sixty steps of one second are the playing time that the third run reads as the text
        // "60".
        Steps(60, 1);
      },
      false);
  run(
      [] {
        EXPECT_EQ(settings::RaceCarName(), "fast one") << "closing the window keeps what no save took to the disk";
        EXPECT_EQ(settings::SelectedTankName(), "_car_tank_Free");
        EXPECT_EQ(ZAVStorage::Get<std::string>("TotalTimePlayed"), "60");
      },
      true);
}

GAME_TEST(Money, GrantsAndLimits) {
  NewSettings();
  EXPECT_FALSE(settings::AddMoney(0, MoneyType::Gold));
  EXPECT_TRUE(settings::AddMoney(5, MoneyType::Gold));
  EXPECT_TRUE(settings::CanAfford(5, MoneyType::Gold));
  // A kind of money outside the enumeration cannot pay for anything, not even a price of zero.
  EXPECT_FALSE(settings::CanAfford(0, static_cast<MoneyType>(9)));
  settings::GiveCash(INT32_MAX);
  // Ten more on a full balance stop at the largest int instead of wrapping round to a negative
  // number.
  settings::GiveCash(10);
  EXPECT_EQ(settings::CashCount(), INT32_MAX);
  EXPECT_EQ(settings::cashCountForAnalytics, 0);
  // The analytics counters move only during a match, so they hold the 50 given from here on and
  // neither the cash nor the 5 gold from before.
  SceneObject::Create("match").Add<GameController>().curTypeGame = TypeGame::normal;
  settings::GiveGold(50);
  EXPECT_EQ(settings::goldCountForAnalytics, 50);

  const Ref<SceneObject> chest = SceneObject::Create("chest");
  settings::thisScript->StartRoutine(settings::GiveGoldWithAnimationDelayd(5, chest, false));
  // The routine still holds the chest when it is destroyed. Its 5 gold are added a frame later, to
  // the 5 + 50 already there.
  Destroy(chest);
  Steps(1);
  EXPECT_EQ(settings::MonetBCount(), 55);
  Steps(1);
  EXPECT_EQ(settings::MonetBCount(), 60) << "also when the chest has gone meanwhile";
}

GAME_TEST(Money, PausingSavesUnlessAPurchaseIsUnderWay) {
  NewSettings();
  settings::SetMonetBCount(5);
  // While this flag is set, pausing writes nothing: the stored gold stays 0 although the balance
  // is 5. The same pause without the flag stores it.
  settings::seichasPokupaemInapi = true;
  Frame::Pause();
  Frame::Resume();
  EXPECT_EQ(ZAVStorage::Get<int>("keyMonetBCount"), 0);
  settings::seichasPokupaemInapi = false;
  Frame::Pause();
  EXPECT_EQ(ZAVStorage::Get<int>("keyMonetBCount"), 5);
}

class NameListener : public Object {
 public:
  int changes = 0;
  void Hear() { ++changes; }
};

GAME_TEST(Names, LoseMarksAndBadWords) {
  // A mark is [-] or brackets around six or eight hexadecimal digits; five digits or a g leave the
  // text alone. In "[[-]ff0000]y" removing the inner [-] creates a new mark, "[ff0000]", which has
  // to go as well, so one pass would not be enough.
  const std::pair<const char*, const char*> marks[] = {
      {"[ff0000]Bob[-]", "Bob"}, {"[FF0000AA]x", "x"}, {"[12345]", "[12345]"},
      {"[[-]ff0000]y", "y"},     {"[", "["},           {"[gg0000]", "[gg0000]"}};
  for (const auto& [text, plain] : marks) EXPECT_EQ(settings::RemoveBbcode(text), plain);

  NameListener listener;
  PlayerProfile::onPlayerNameChenged.Add(&listener, &NameListener::Hear);
  // The name is stripped of its mark and of the spaces around it. The second call brings the same
  // name and the third an empty one, so the listener hears of a single change.
  settings::setNewName("  [ff0000]Боб[-] ");
  settings::setNewName("Боб");
  settings::setNewName(" ");
  EXPECT_EQ(PlayerProfile::PlayerName(), "Боб");
  EXPECT_EQ(listener.changes, 1);

  const std::span<const std::string_view> words = FilterBadWorld::badWords();
  // Longer words come first, so that a short one contained in a longer one does not break it up
  // before it is found.
  EXPECT_TRUE(std::ranges::is_sorted(words, std::greater(), &std::string_view::size));
  // The last word is the shortest. It is found inside other letters too, and each occurrence is
  // masked on its own, which gives six asterisks for two.
  const std::string word(words.back()), twice = word + word;
  EXPECT_EQ(FilterBadWorld::FilterString("x" + word + "x"), "x***x");
  EXPECT_EQ(FilterBadWorld::FilterString(twice), "******");
  EXPECT_EQ(FilterBadWorld::FilterString(UpperCase(word) + " hello"), UpperCase(word) + " hello");
}

GAME_TEST(Names, MoveFromOlderVersions) {
  Save::SaveString("keyName", "Tom");
  NewSettings();
  EXPECT_EQ(settings::tekName, "Tom");
  // The old key is read for the first move only; a value that appears there later must not replace
  // the name already taken over.
  Save::SaveString("keyName", "Ben");
  NewSettings();
  EXPECT_EQ(settings::tekName, "Tom");
}

GAME_TEST(Settings, CountByGameType) {
  const std::pair<TypeGame, const char*> keys[] = {{TypeGame::race, "CarsMode_roundsCount"},
                                                   {TypeGame::Boostball, "CarsMode_roundsCount"},
                                                   {TypeGame::MechdropV2, "TitansMode_roundsCount"},
                                                   {TypeGame::Zombie, "Zombie_roundsCount"}};
  for (const auto& [type, key] : keys) EXPECT_EQ(settings::GetRoundCountKeyForGameMode(type), key);
  // Both types share the key of the cars, so two rounds of race are also read as two of Boostball.
  settings::IncreaseRoundCountForGameMode(TypeGame::race, 2);
  EXPECT_EQ(settings::GetRoundCountForGameMode(TypeGame::Boostball), 2);
  // The last argument is an upper limit: 5 become 3. Taking away 9 ends at 0, not at -6.
  settings::addConsumable(5, "grenade", 3);
  EXPECT_EQ(settings::GetConsumableCount("grenade"), 3);
  settings::addConsumable(-9, "grenade", 3);
  EXPECT_EQ(settings::GetConsumableCount("grenade"), 0);
}

GAME_TEST(Settings, OfflinePlayIsToldOnceForEachChange) {
  NameListener listener;
  settings::gameModeChange.Add(&listener, &NameListener::Hear);
  // Already the state at the start, so nobody is told. Of the three calls only the second changes
  // anything, through whichever function it comes.
  settings::SetOfflineMode(false);
  settings::updateOfflineMode(true);
  settings::SetOfflineMode(true);
  EXPECT_EQ(listener.changes, 1);
  EXPECT_TRUE(Load::LoadBool("keyOfflineMode"));
}

GAME_TEST(Options, AreWrittenOnceAndThenThePlayers) {
  EXPECT_FALSE(CustomiseSettings::AimHelper);
  EXPECT_TRUE(CustomiseSettings::FirstTimeInGame());
  // Creating the component writes the defaults, but only on a first start. The second one at the
  // end finds stored options and leaves the player's choice alone.
  SceneObject::Create("options").Add<CustomiseSettings>();
  EXPECT_TRUE(CustomiseSettings::AimHelper);
  EXPECT_FALSE(CustomiseSettings::AutoFire);
  EXPECT_FALSE(CustomiseSettings::FirstTimeInGame());
  NewSettings();
  EXPECT_EQ(Screen::TargetFrameRate(), 60);

  CustomiseSettings::AimHelper = false;
  CustomiseSettings::VoiceChatVolume = 1.5f;
  EXPECT_EQ(CustomiseSettings::VoiceChatVolume, 1);
  CustomiseSettings::VoiceChatVolume = 0.5f;
  // Values above 1 are cut to 1, but zero and below are refused altogether and the last volume
  // stays.
  for (const float refused : {0.0f, -0.2f}) CustomiseSettings::VoiceChatVolume = refused;
  EXPECT_EQ(CustomiseSettings::VoiceChatVolume, 0.5f);
  SceneObject::Create("options").Add<CustomiseSettings>();
  EXPECT_FALSE(CustomiseSettings::AimHelper);
}

GAME_TEST(Volume, FollowsLevelAndSwitch) {
  CustomiseSettings::SetDefaults();
  Mixer& mixer = Resources::Create<Mixer>();
  mixer.levels["VolSound"] = 0;
  SceneObject::Create("volume").Add<VolumeController>().soundMixer = mixer;
  VolumeController::SetVolumeSound(0.5f);
  EXPECT_NEAR(mixer.Get("VolSound"), -12.7f, 0.05f);
  // Zero silences the mixer at -80 but is not remembered as the level, so 0.5 can be restored
  // later. Too high a value is stored as 1.
  VolumeController::SetVolumeSound(0);
  EXPECT_EQ(mixer.Get("VolSound"), -80);
  EXPECT_EQ(VolumeController::VolumeSound(), 0.5f);
  VolumeController::SetVolumeSound(2);
  EXPECT_EQ(VolumeController::VolumeSound(), 1);
  // The switch is separate from the level: with 1 still stored, the mixer has to be at -80 after
  // the next frame.
  VolumeController::SoundOn = false;
  EXPECT_FALSE(VolumeController::IsSoundEnable());
  Steps(1);
  EXPECT_EQ(mixer.Get("VolSound"), -80) << "a scene begins as loud as the player left the game";
}

TEST(Devices, FallIntoThreeClasses) {
  struct {
    int memory, clock;
    GraphicsKind graphics;
    // Memory decides first in these rows: 1800 MB give 2 even with Gles3. At 3000 MB the graphics
    // matter, with 1 for Gles3 and Vulkan and 2 for Gles2. At 4096 MB even Gles2 gives 0, but a
    // clock of 1800 MHz instead of 2200 lowers the result to 1.
    int index;
  } const cases[] = {{4096, 2200, GraphicsKind::Gles2, 0},  {3000, 2200, GraphicsKind::Gles3, 1},
                     {3000, 2200, GraphicsKind::Vulkan, 1}, {3000, 2200, GraphicsKind::Gles2, 2},
                     {1800, 2200, GraphicsKind::Gles3, 2},  {4096, 1800, GraphicsKind::Gles3, 1}};
  for (const auto& c : cases)
    Client().Run([&] {
      // Each case has a client of its own, and the facts are set before it first asks for the
      // index.
      DeviceFacts& facts = DeviceFacts::Mine();
      facts.platform = Platform::Android;
      facts.memoryMegabytes = c.memory;
      facts.clockMegahertz = c.clock;
      facts.graphics = c.graphics;
      EXPECT_EQ(Device::indexWeakDevice(), c.index) << c.memory << " MB, " << c.clock << " MHz";
    });
}

GAME_TEST(Devices, RacesLeaveThingsOut) {
  for (const auto& [type, left] : {std::pair(TypeGame::deathmath, 2), std::pair(TypeGame::race, 0)}) {
    // The game type has to be known before the component is added, because the parts are counted
    // right afterwards without a frame in between.
    SceneObject::Create("match").Add<GameController>().curTypeGame = type;
    SceneObject& decoration = SceneObject::Create("decoration");
    for (int i = 0; i < 2; ++i) SceneObject::Create("part", &decoration);
    decoration.Add<DeactivateForGameMode>();
    EXPECT_EQ(decoration.ChildCount(), left);
  }
}

}  // namespace
