/*
 * Checks how loading a scene replaces, joins or spares what is already there, and how a pause
 * stops the clock. The test components append what happens to them to sceneDiary, and the tests
 * compare that log with the expected order. Scenes::Load merely asks for a scene; the work happens
 * in later Steps, so a test that clears the diary between the two sees just what the load caused.
 * Notes count themselves, which shows how many assets a load has freed.
 */
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/Log.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "support/GameTest.h"

namespace {

// Some tests compare the diary without clearing it first, so they need it to start empty. Being
// thread-local, it does so on each new thread.
thread_local std::vector<std::string> sceneDiary;
using Diary = std::vector<std::string>;

class Resident : public Component {
 public:
  void Wake() override { sceneDiary.push_back(object.name + " wakes"); }
  void OnDestroy() override { sceneDiary.push_back(object.name + " leaves"); }
  void OnSceneLoaded(const std::string& scene) override { sceneDiary.push_back(object.name + " sees " + scene); }
};
DESCRIBE(Resident, Component) {}

// Number of living Notes made on this thread. The count holds as long as a Note dies on the thread
// that made it.
thread_local int notes = 0;

class Note : public Asset {
 public:
  Ref<Note> next;
  Note() { ++notes; }
  ~Note() override { --notes; }
};
DESCRIBE(Note, Asset) {}

// The builder runs later, when the scene is loaded, so the lambda copies the name. "City" yields
// one object called "in City".
void RegisterWithResident(const std::string& scene) {
  Scenes::Register(scene, [scene] { SceneObject::Create("in " + scene).Add<Resident>(); });
}

GAME_TEST(Scenes, AnAdditiveLoadJoinsWhatIsThere) {
  for (const char* scene : {"City", "Street", "Lobby"}) RegisterWithResident(scene);
  Scenes::Load("City");
  Steps(1);
  Scenes::Load("Street", Scenes::Mode::Additive);
  sceneDiary.clear();
  Steps(1);
  // The newcomer wakes before anyone is told of the scene, and then the resident of the older
  // scene is told as well.
  EXPECT_EQ(sceneDiary, (Diary{"in Street wakes", "in City sees City", "in Street sees City"}));
  EXPECT_EQ(Scenes::Active(), "City");
  SceneObject::Create("new").Add<Resident>();
  Scenes::Load("Lobby");
  sceneDiary.clear();
  Steps(1);
  // Everything old leaves before the new resident wakes. "new" was made after "in Street" but
  // leaves before it, so the order is not that of creation.
  EXPECT_EQ(sceneDiary,
            (Diary{"in City leaves", "new leaves", "in Street leaves", "in Lobby wakes", "in Lobby sees Lobby"}));
  EXPECT_FALSE(Scenes::IsLoaded("Street"));
}

GAME_TEST(Scenes, ALoadFreesDataThatNobodyNeeds) {
  RegisterWithResident("Next");
  Note& first = Resources::Create<Note>();
  first.next = Resources::Create<Note>();
  const Ref<Note> kept = Resources::Create<Note>();
  Resources::Create<Note>("Notes/Known");
  // The first Note and the one it refers to are held by nothing else, so the load frees both. The
  // one in a Ref and the one with a path stay: 4 - 2 = 2.
  EXPECT_EQ(notes, 4);
  Scenes::Load("Next");
  Steps(1);
  EXPECT_EQ(notes, 2);
  EXPECT_TRUE(kept);
}

GAME_TEST(Scenes, PersistentObjectsStayWhereTheyStandWithAllBelow) {
  RegisterWithResident("Next");
  SceneObject& ship = SceneObject::Create("ship");
  ship.SetPosition({10, 0, 0});
  SceneObject& captain = SceneObject::Create("captain", &ship);
  captain.SetPosition({11, 2, 3});
  SceneObject& parrot = SceneObject::Create("parrot", &captain);
  const Ref<Resident> resident = parrot.Add<Resident>();
  // Persist takes the captain off the ship but keeps his place in the world. He stood (1, 2, 3)
  // away from the ship at (10, 0, 0), and the parrot on him still reads (11, 2, 3).
  captain.Persist();
  EXPECT_EQ(captain.Parent(), nullptr);
  EXPECT_EQ(parrot.Position(), (Vector3{11, 2, 3}));
  const Ref<SceneObject> left = ship;
  Scenes::Load("Next");
  Steps(1);
  EXPECT_FALSE(left);
  EXPECT_TRUE(resident);
  // One is the parrot's, carried over, and the other was made by Next.
  EXPECT_EQ(Scenes::FindAll<Resident>().size(), 2u);
}

GAME_TEST(Scenes, LoadsCanBeSlowAndCanFail) {
  // The text joins the scene's name with the message of the exception thrown below.
  Failures::Announce("Broken failed: no ground");
  RegisterWithResident("Lobby");
  Scenes::Register("Broken", [] {
    SceneObject::Create("half").Add<Resident>();
    throw std::runtime_error("no ground");
  });
  // A load now takes three frames: two steps bring its progress to 2/3, and the third completes
  // it.
  Scenes::SetLoadFrames(3);
  const auto slow = Scenes::Load("Lobby");
  Steps(2);
  EXPECT_FALSE(slow->isDone);
  EXPECT_NEAR(slow->progress, 2 / 3.0f, 0.01f);
  const auto broken = Scenes::Load("Broken");
  Steps(1);
  EXPECT_TRUE(slow->isDone);
  EXPECT_EQ(Scenes::Active(), "Lobby");
  Steps(3);
  EXPECT_TRUE(broken->isDone);
  // What the builder made before it threw stays and is told of the scene, and Broken even becomes
  // the active one.
  EXPECT_EQ(sceneDiary.back(), "half sees Broken");

  std::string logged;
  Log::Redirect([&](LogLevel, const std::string& line) { logged = line; });
  const auto unknown = Scenes::Load("Nowhere");
  Steps(3);
  EXPECT_TRUE(unknown->isDone);
  EXPECT_EQ(logged, "there is no scene \"Nowhere\"");
  EXPECT_EQ(Scenes::Active(), "Broken");
  // The lambda refers to the local string, so it has to go before that string does.
  Log::Redirect(nullptr);
}

class Sleeper : public Component {
 public:
  void OnPause(bool isPaused) override { sceneDiary.push_back(isPaused ? "pause" : "resume"); }
  void Update() override { sceneDiary.push_back("update"); }
};
DESCRIBE(Sleeper, Component) {}

GAME_TEST(Pause, ResumesBeforeTheFirstFrameAndNoTimeHasPassed) {
  SceneObject::Create("sleeper").Add<Sleeper>();
  // Disabled, so neither its Update nor its OnPause may show up in the diary.
  SceneObject::Create("off").Add<Sleeper>().SetEnabled(false);
  Steps(1);
  const double time = Clock::RealTime();
  Frame::Pause();
  Frame::Pause();
  Steps(5, 100);
  EXPECT_EQ(Clock::RealTime(), time);
  Frame::Resume();
  EXPECT_EQ(Clock::RealTime(), time);
  Steps(1);
  Frame::Resume();
  // The second Pause and the second Resume leave no entry, and the five long steps in between
  // bring no update.
  EXPECT_EQ(sceneDiary, (Diary{"update", "pause", "resume", "update"}));
}

}  // namespace
