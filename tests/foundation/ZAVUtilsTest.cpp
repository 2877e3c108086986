/*
 * Checks the small helpers of the foundation: time and word formatting, text encryption, paths,
 * product levels, files, angles, materials, screen bounds, dates, the debug console and the
 * routine host. Plain TEST cases call pure functions, mostly over tables of inputs and expected
 * results. GAME_TEST cases build scene objects or resources first, and those about routines
 * advance the game with Steps. Many expectations pin down edge cases that callers may depend on,
 * so a changed result here is a change of behaviour.
 */
#include "catalogue/products/Product.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraSettings.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/localisation/TextTable.h"
#include "engine/network/NetPlayer.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/tweens/Tween.h"
#include "foundation/ColorHSV.h"
#include "foundation/LayerMaskExtensions.h"
#include "foundation/ListArray.h"
#include "foundation/Team.h"
#include "foundation/TypeGame.h"
#include "foundation/ZAVDebug.h"
#include "foundation/ZAVExtensions.h"
#include "foundation/ZAVUtils.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "foundation/runtime/UnixTime.h"
#include "match/GameController.h"
#include "support/GameTest.h"
#include "support/TemporaryFolder.h"

namespace {

// Fractions are cut off, so 59.9 reads as 59. Only the span shows days: 90061 is a day, an hour, a
// minute and a second, 1:01:01:01, while the short and long texts drop the day and the minutes
// column drops the hours too. With a day but no full hour the span leaves the hours out and does
// not pad the minutes, hence 1:5:00 for 86700.
TEST(ZAVUtils, WritesTimes) {
  struct {
    float seconds;
    const char *span, *minutes, *shortText, *longText;
  } const cases[] = {{0, "0:00", "0:00", "0", "00:00:00"},
                     {59.9f, "0:59", "0:59", "59", "00:00:59"},
                     {65, "1:05", "1:05", "1:05", "00:01:05"},
                     {600, "10:00", "10:00", "10:00", "00:10:00"},
                     {3600, "1:00:00", "0:00", "1:00:00", "01:00:00"},
                     {3725, "1:02:05", "2:05", "1:02:05", "01:02:05"},
                     {86400, "1:0:00", "0:00", "0", "00:00:00"},
                     {86700, "1:5:00", "5:00", "5:00", "00:05:00"},
                     {90061, "1:01:01:01", "1:01", "1:01:01", "01:01:01"}};
  for (const auto& c : cases) {
    EXPECT_EQ(ZAVUtils::SecondsToStringTimeSpan(c.seconds), c.span);
    EXPECT_EQ(ZAVUtils::ConvertSecondsToTime(c.seconds), c.minutes);
    EXPECT_EQ(ZAVExtensions::SecondsToTimeShort(static_cast<int>(c.seconds)), c.shortText);
    EXPECT_EQ(ZAVExtensions::SecondsToTimeLong(static_cast<int>(c.seconds)), c.longText);
  }
}

// The last digit decides: 1 takes the first word and 2 to 4 the second, but 11, 12, 14 and 111
// take the third, as do 0 and negative numbers.
TEST(ZAVUtils, PicksTheWordForANumber) {
  for (const int number : {1, 21, 101}) EXPECT_EQ(ZAVUtils::SelectDeclension(number, "1", "2", "5"), "1");
  for (const int number : {2, 4, 22, 102}) EXPECT_EQ(ZAVUtils::SelectDeclension(number, "1", "2", "5"), "2");
  for (const int number : {0, 5, 11, 12, 14, 19, 25, 111, -1, -2})
    EXPECT_EQ(ZAVUtils::SelectDeclension(number, "1", "2", "5"), "5");
}

// One function works in both directions, so applying it twice with the same key must give the text
// back, whether the key is a byte table or a string. The texts include multi-byte characters and
// an escape written out in letters, which must survive byte for byte.
TEST(ZAVUtils, TheTableCipherUndoesItself) {
  std::vector<uint8_t> key(64);
  for (int i = 0; i < 64; ++i) key[i] = static_cast<uint8_t>(i * 37 + 1);
  for (const std::string text : {"", "Броня 😀 \"\\u0000\" 中文", "plain"}) {
    EXPECT_EQ(ZAVUtils::EncryptDecrypt(ZAVUtils::EncryptDecrypt(text, key), key), text);
    EXPECT_EQ(ZAVUtils::EncryptDecrypt(ZAVUtils::EncryptDecrypt(text, "ключ"), "ключ"), text);
  }
  EXPECT_THROW(ZAVUtils::EncryptDecrypt("text", ""), std::invalid_argument);
}

// Two points with a density of 5 give 11 places, so index 5 is exactly halfway, at (2, 0, 1). In
// the ring the first and last points are equal; its control points therefore wrap round: the one
// before the start is ring[2] and the one after the end is ring[1], which keeps the curve smooth
// where it closes.
TEST(ZAVUtils, SmoothPathsTouchTheirEnds) {
  const std::vector<Vector3> line{{0, 0, 0}, {4, 0, 2}};
  const std::vector<Vector3> path = ZAVUtils::GetSmoothPath(line, 5);
  ASSERT_EQ(path.size(), 11u);
  EXPECT_EQ(path.front(), line[0]);
  EXPECT_EQ(path.back(), line[1]);
  EXPECT_EQ(path[5], (Vector3{2, 0, 1}));
  const std::vector<Vector3> ring{{0, 0, 0}, {1, 0, 0}, {1, 0, 1}, {0, 0, 0}};
  EXPECT_EQ(ZAVUtils::PathControlPointGenerator(ring).front(), ring[2]);
  EXPECT_EQ(ZAVUtils::PathControlPointGenerator(ring).back(), ring[1]);
}

// A product whose purchase is a plain flag, so that a test can buy levels one by one.
class Upgrade : public Product {
 public:
  bool isPurchased = false;
  bool Purchased() const override { return isPurchased; }
};
DESCRIBE(Upgrade, Product) {}

// Four levels are linked in both directions. With nothing bought the search from level 2 ends at
// the first level; once levels 0 and 1 are bought it finds level 1 from wherever it starts,
// forwards or backwards. Rarity is gathered from the given level and those before it: level 0
// stays Common although level 1 is Epic, and level 3 gives Epic. The count is 2 of 4 from a bought
// and an unbought level alike.
GAME_TEST(ZAVUtils, WalksTheLevelsOfAnUpgrade) {
  std::vector<Upgrade*> levels;
  for (int i = 0; i < 4; ++i) {
    levels.push_back(&Resources::Create<Upgrade>());
    if (i == 0) continue;
    levels[i]->prevProduct = levels[i - 1];
    levels[i - 1]->nextProduct = levels[i];
  }
  levels[1]->rare = RareType::Epic;
  EXPECT_EQ(ZAVUtils::FindLastBuyProduct(levels[2]), Ref<Product>(levels[0]));
  levels[0]->isPurchased = levels[1]->isPurchased = true;
  for (Upgrade* level : levels) EXPECT_EQ(ZAVUtils::FindLastBuyProduct(level), Ref<Product>(levels[1]));
  EXPECT_EQ(ZAVUtils::GetBestRareTypeInLastUpgraid(levels[0]), RareType::Common);
  EXPECT_EQ(ZAVUtils::GetBestRareTypeInLastUpgraid(levels[3]), RareType::Epic);
  for (Upgrade* level : {levels[1], levels[2]}) {
    const auto [current, max] = ZAVUtils::CountCurrentUpgraid(level);
    EXPECT_EQ(current, 2);
    EXPECT_EQ(max, 4);
  }
}

// Writing creates the nested folder, and a second write replaces the file whole: the new text has
// 10 bytes and the old one 14, so a mere overwrite would leave a tail.
GAME_TEST(ZAVUtils, TextFilesComeBackAndMissingOnesAreNone) {
  const TemporaryFolder temporary;
  const std::string folder = temporary.path / "text files/deep";
  EXPECT_EQ(ZAVUtils::ReadTextFile(folder, "table"), std::nullopt);
  ZAVUtils::WriteTextFile(folder, "table", "old and longer");
  ZAVUtils::WriteTextFile(folder, "table", "новый");
  EXPECT_EQ(ZAVUtils::ReadTextFile(folder, "table"), "новый");
}

GAME_TEST(ZAVExtensions, CompareAnglesPlacesAndTypes) {
  // At most one full turn is added or taken: 540 becomes 180, but -541 only gets to -181. The
  // lower bound is excluded, so -180 turns into 180.
  const std::pair<float, float> angles[] = {{-180, 180}, {180, 180}, {540, 180}, {-541, -181}, {10, 10}};
  for (const auto& [angle, fixed] : angles) EXPECT_EQ(ZAVExtensions::FixAngle(angle), fixed);
  // Height is ignored and x and z are compared separately, each strictly below the limit. That is
  // why 4.9 by 4.9 passes although it is about 6.93 away, while exactly 5 does not.
  EXPECT_FALSE(ZAVExtensions::CheckDistance2D({0, 0, 0}, {5, 100, 0}, 5));
  EXPECT_TRUE(ZAVExtensions::CheckDistance2D({0, 0, 0}, {4.9f, 100, 4.9f}, 5));
  EXPECT_TRUE(ZAVExtensions::IsTeamType(TypeGame::TDM));
  // Holding the TDM flag is not enough: mixed with Zombie it is no team type.
  EXPECT_FALSE(ZAVExtensions::IsTeamType(TypeGame::TDM | TypeGame::Zombie));
  EXPECT_TRUE(ZAVExtensions::ContainsFlag(TypeGame::TDM | TypeGame::Zombie, TypeGame::Zombie));
  EXPECT_EQ(ZAVExtensions::GetOppositeTeam(Team::One), Team::Two);
  EXPECT_EQ(ZAVExtensions::GetMaterialName("RAVLO_AK_UP2"), "AK");
  EXPECT_EQ(ZAVExtensions::ToFullString(std::vector<int>{1, 2, 3}), "1 | 2 | 3");
}

// Nothing is found without a match, nor in a match with an empty list. Of the two characters the
// first belongs to owner 7, so the right one can be told only by the owner number of its view.
GAME_TEST(ZAVExtensions, NetPlayersHaveACharacterInAMatchAlone) {
  const NetPlayer& me = NetPlayer::Me();
  EXPECT_FALSE(ZAVExtensions::NetPlayerToPlayerBehavior(me));
  GameController& match = SceneObject::Create("match").Add<GameController>();
  EXPECT_FALSE(ZAVExtensions::NetPlayerToPlayerBehavior(me));
  for (const int owner : {7, me.Number()}) {
    SceneObject& object = SceneObject::Create("player");
    PlayerBehavior& character = object.Add<PlayerBehavior>();
    character._netView = object.Add<NetView>();
    character._netView->SetOwnerHere(owner);
    match.listPlayers.push_back(character);
  }
  EXPECT_EQ(ZAVExtensions::NetPlayerToPlayerBehavior(me), match.listPlayers[1]);
}

// The call with null must not use up a number; if it did, the second tween would get 2 instead of
// 1.
GAME_TEST(ZAVExtensions, TweensGetNumbersWithoutGaps) {
  SceneObject& moved = SceneObject::Create("moved");
  for (uint32_t expected = 0; expected < 3; ++expected) {
    Tween& tween = Tweens::Scale(moved, Vector3::One, 1);
    ZAVExtensions::SetUniqueId(tween);
    ZAVExtensions::SetUniqueId(nullptr);
    EXPECT_EQ(tween.Id(), TweenId(expected));
  }
}

// Shuffle returns a new list and leaves its argument alone, which the last comparison relies on.
// Sorting the result shows that nothing was lost or doubled.
GAME_TEST(ZAVExtensions, ShuffleKeepsAllItems) {
  const std::vector<int> list{1, 2, 3, 4, 5, 6, 7, 8};
  std::vector<int> shuffled = ZAVExtensions::Shuffle(list);
  EXPECT_NE(shuffled, list);
  std::ranges::sort(shuffled);
  EXPECT_EQ(shuffled, list);
}

// The renderer sits on a child and its first material slot is empty, so the change has to go down
// the hierarchy and step over null. It lands in the renderer's own material at 3100, while the
// shared one stays at 2000 for everybody else who uses it.
GAME_TEST(ZAVExtensions, DrawingOrderIsChangedForOneObjectAlone) {
  Material& shared = Resources::Create<Material>();
  shared.order = 2000;
  SceneObject& painted = SceneObject::Create("painted");
  const Ref<MeshRenderer> below = SceneObject::Create("part", &painted).Add<MeshRenderer>();
  below->materials = {nullptr, shared};
  ZAVExtensions::SetRenderQueue(painted, 3100);
  EXPECT_EQ(shared.order, 2000);
  EXPECT_EQ(below->OwnMaterial(1).order, 3100);
  EXPECT_TRUE(ZAVExtensions::CollectMaterials(nullptr).empty());
}

GAME_TEST(ZAVExtensions, BoxesAreFoundOnTheScreen) {
  Screen::SetSize(1920, 1080);
  EXPECT_EQ(ZAVExtensions::screenCenter(), (Vector3{960, 540, 0}));
  SceneObject& rig = SceneObject::Create("rig");
  Camera& camera = rig.Add<Camera>();
  camera.isMain = true;
  rig.Add<CameraSettings>().WorldCamera = camera;
  EXPECT_EQ(ZAVExtensions::mainCamera(), Ref(camera));

  BoxCollider& box = SceneObject::Create("box").Add<BoxCollider>();
  box.object.SetPosition({0, 0, 10});
  box.SetSize({2, 4, 0});
  // Corner 6 is the centre plus half the size on both axes: (0 + 1, 0 + 2, 10).
  EXPECT_EQ(ZAVExtensions::GetColliderBoundPositions(box)[6], (Vector3{1, 2, 10}));
  EXPECT_EQ(ZAVExtensions::TransformPoint(box, 5, 0, 0), (Vector3{1, 0, 10}));
  const Rect bounds = ZAVUtils::CalculateBoxColiderSceenBounds(box);
  EXPECT_NEAR(bounds.Center().x, 960, 0.1f);
  EXPECT_NEAR(bounds.Center().y, 540, 0.1f);
  EXPECT_NEAR(bounds.height, 2 * bounds.width, 0.1f);
  // At distance 10 a camera with a half angle of 30 degrees sees 2 * 10 * tan(30°), about 11.55
  // units, from bottom to top. A box 4 high thus covers 4 / 11.55 of 1080 pixels, about 374, and
  // half of that in width.
  EXPECT_NEAR(bounds.height, 1080 * 4 / (2 * 10 * std::tan(Radians(30))), 0.5f);
}

// 7500 seconds are 2 hours and 5 minutes, and each number picks its own word form. A part that is
// zero is left out, but the space before the minutes stays, so 300 seconds start with a blank.
// Less than a minute gives an empty text.
GAME_TEST(ZAVExtensions, WordsFollowTheirNumbers) {
  TextTable& texts = Resources::Create<TextTable>("Texts/Test");
  texts.languages = {"English (United States)"};
  for (const std::string word : {"Hours", "Minutes"})
    for (const std::string form : {"nominativ", "genetiv", "plural"})
      texts.terms["Common/" + word + "_" + form] = {word + " " + form};
  EXPECT_EQ(ZAVExtensions::SecondsToHoursAndMinutes(7500), "2 Hours genetiv 5 Minutes plural");
  EXPECT_EQ(ZAVExtensions::SecondsToHoursAndMinutes(3600), "1 Hours nominativ");
  EXPECT_EQ(ZAVExtensions::SecondsToHoursAndMinutes(300), " 5 Minutes plural");
  EXPECT_EQ(ZAVExtensions::SecondsToHoursAndMinutes(59), "");
}

// Day 0 was a Thursday, so week 0 has only four days: its last second is 4 * 86400 - 1, on Sunday,
// and week 1 starts with the Monday after it. For the largest time, day 24855, the week is (24855
// + 3) / 7 = 3551.
TEST(UnixTime, CountsDaysAndWeeksFromMonday) {
  struct {
    int time, day, week;
    DayOfWeek weekday;
  } const cases[] = {{0, 0, 0, DayOfWeek::Thursday},
                     {4 * 86400 - 1, 3, 0, DayOfWeek::Sunday},
                     {4 * 86400, 4, 1, DayOfWeek::Monday},
                     {INT32_MAX, 24855, 3551, DayOfWeek::Tuesday}};
  for (const auto& [time, day, week, weekday] : cases) {
    EXPECT_EQ(UnixTime(time).GetNumDay(), day);
    EXPECT_EQ(UnixTime(time).GetNumWeek(), week);
    EXPECT_EQ(UnixTime(time).GetDayOfWeek(), weekday);
  }
}

// The capacity of 2 is fixed, so the 3 is dropped. Clear resets only the count; the 4 then
// overwrites the first place and ToArray still shows the old 2 behind it.
TEST(ListArray, DropsWhatDoesNotFitAndKeepsOldItems) {
  ListArray<int> list(2);
  for (const int item : {1, 2, 3}) list.Add(item);
  list.Clear();
  list.Add(4);
  EXPECT_EQ(list.ToArray(), (std::vector{4, 2}));
}

// Hue 120 at full strength is pure green. Without saturation the hue has no effect and the value
// becomes a grey.
TEST(Colours, FollowTheHue) {
  EXPECT_EQ((ColorHSV{120, 1, 1}.ToColor()), Color::Hex(0x00ff00));
  EXPECT_EQ((ColorHSV{0, 0, 0.5f}.ToColor()), (Color{0.5f, 0.5f, 0.5f, 1}));
}

// An unknown name sets bit 31 here, unlike Layers::Mask, which skips it. Adding no names leaves
// the mask as it was.
TEST(Layers, UnknownNamesStandForTheLastOne) {
  EXPECT_EQ(LayerMaskExtensions::NamesToMask({"no such layer"}), 1u << 31);
  EXPECT_EQ(LayerMaskExtensions::AddToMask(1, {}), 1u);
}

// ChkEquals also counts: two matches leave the line's count at 2, and the same message in another
// colour is no match and adds nothing. Switching warnings off hides them but not errors.
GAME_TEST(ZAVDebug, SortsLinesOfDebugBuilds) {
  ZAVDebug::Init();
  ZAVDebug& console = *ZAVDebug::instance;
  console.lineDictionary["General"].push_back({.message = "hello", .color = console.colorLog});
  EXPECT_TRUE(console.ChkEquals("hello", console.colorLog, "General"));
  EXPECT_TRUE(console.ChkEquals("hello", console.colorLog, "General"));
  EXPECT_FALSE(console.ChkEquals("hello", console.colorError, "General"));
  EXPECT_EQ(console.lineDictionary["General"][0].count, 2);
  console.enableWorning = false;
  EXPECT_FALSE(console.CompareWisibleStatus({.type = LogType::Warning}));
  EXPECT_TRUE(console.CompareWisibleStatus({.type = LogType::Error}));
}

// --- The routine host ---

Routine WaitThen(float seconds, std::function<void()> then) {
  // The action is a by-value parameter, so the coroutine keeps its own copy until the wait is
  // over.
  co_await CoroutineRunner::WaitForSeconds(seconds);
  then();
}

// Even a delay of 0 waits for the next step. With the time scale at 0 Invoke never fires, because
// it counts game time, while WaitForSeconds counts real time and ends after about 60 steps. A
// negative wait still takes one frame.
GAME_TEST(CoroutineRunner, WaitsInGameTimeAndInRealTime) {
  std::vector<std::string> done;
  const auto note = [&](const char* what) { return [&done, what] { done.emplace_back(what); }; };
  CoroutineRunner::Invoke(0, note("next frame"));
  EXPECT_TRUE(done.empty());
  Steps(1);
  EXPECT_EQ(done, std::vector<std::string>{"next frame"});

  done.clear();
  Clock::SetTimeScale(0);
  CoroutineRunner::Invoke(1, note("never"));
  CoroutineRunner::Instance().StartRoutine(WaitThen(1, note("real second")));
  CoroutineRunner::Instance().StartRoutine(WaitThen(-1, note("one frame")));
  Steps(1);
  EXPECT_EQ(done, std::vector<std::string>{"one frame"});
  Steps(61);
  EXPECT_EQ(done, (std::vector<std::string>{"one frame", "real second"}));
}

// Acting on every second frame gives 2 actions in 5 steps. The routine stops after its one second,
// so although 105 steps pass there are 30 actions, the 60 frames of that second divided by two.
GAME_TEST(CoroutineRunner, ActsEveryFewFramesAndOnCondition) {
  int actions = 0;
  bool isReady = false, hasSeen = false;
  CoroutineRunner::Instance().StartRoutine(CoroutineRunner::WaitForSecondsActionEveryNFrames(1, [&] { ++actions; }, 2));
  CoroutineRunner::WaitUntil([&] { return isReady; }, [&] { hasSeen = true; });
  // A condition that is met with no action to run must be harmless.
  CoroutineRunner::WaitUntil([] { return true; }, nullptr);
  Steps(5);
  EXPECT_EQ(actions, 2);
  EXPECT_FALSE(hasSeen);
  isReady = true;
  Steps(100);
  EXPECT_TRUE(hasSeen);
  EXPECT_EQ(actions, 30);
}

}  // namespace
