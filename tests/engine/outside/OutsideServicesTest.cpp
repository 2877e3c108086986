/*
 * Checks how advertisements, analytics, sign-in and saved games behave towards the game. Answers
 * come through callbacks in later frames, so a test asks, lets frames pass with Steps and then
 * compares what the callbacks wrote down. SetDelay, SetSupply, SetSignIn and FailNext decide
 * beforehand how a request will end. The tests of saved games sign in first.
 */
#include "engine/outside/Advertisements.h"
#include "engine/outside/Analytics.h"
#include "engine/outside/GameServices.h"
#include "engine/outside/OutsideServices.h"
#include "engine/outside/SavedGames.h"
#include "support/GameTest.h"

namespace {

using Calls = std::vector<std::string>;

GAME_TEST(OutsideServices, NoteWhatTheyAreToldInOrder) {
  Analytics::Send("early");
  Analytics::Start("");
  Analytics::Send("without a key");
  Analytics::Start("secret");
  Attribution::Start("secret", "game");
  Analytics::Send("Kill", {{"weapon", "Pistol"}, {"distance", "5"}});
  Attribution::Send("FirstPurchase", {{"price", "1"}});
  // The first two events are missing because they came before the start that is noted. The key
  // itself is not written down.
  EXPECT_EQ(OutsideServices::Calls(),
            Calls({"analytics: start", "attribution: start game", "analytics: Kill weapon=Pistol distance=5",
                   "attribution: FirstPurchase price=1"}));
}

GAME_TEST(OutsideServices, AnswerLaterOrNever) {
  std::string answers;
  // The name is copied into the callback, because the argument may be gone when the answer comes.
  const auto ask = [&](const std::string& name) { GameServices::Unlock(name, [&, name](bool) { answers += name; }); };
  ask("a");
  EXPECT_EQ(answers, "");
  Steps(2);
  OutsideServices::SetDelay(1);
  ask("b");
  OutsideServices::SetDelay(std::nullopt);
  ask("c");
  // A delay holds for requests made after it is set: "a" came within two frames, "b" is still
  // missing after 30 and there after 90, and "c" never answers.
  Steps(30);
  EXPECT_EQ(answers, "a");
  Steps(60);
  EXPECT_EQ(answers, "ab");
}

GAME_TEST(Advertisements, LoadOrFailAndRunOnce) {
  std::string news;
  SceneObject& listener = SceneObject::Create("listener");
  Advertisements::available.Add(listener, [](const Advertisement& film) { Advertisements::Show(film); });
  Advertisements::notAvailable.Add(listener, [&](AdFormat) { news += "none "; });
  Advertisements::requestFailed.Add(listener, [&](const std::string&) { news += "failed "; });
  Advertisements::finished.Add(listener, [&](AdFormat, const std::string& message) { news += message + " "; });
  using enum Advertisements::Supply;
  // The three supplies lead to "none", "failed" and a film that the listener shows as soon as it
  // is available.
  for (const auto supply : {None, Broken, Plenty}) {
    Advertisements::SetSupply(supply);
    Advertisements::Request(AdFormat::REWARDED_VIDEO);
    Steps(2);
  }
  EXPECT_TRUE(Advertisements::Running());
  Advertisements::End(true);
  // The second End finds nothing running and must not report again.
  Advertisements::End(true);
  EXPECT_EQ(news, "none failed CLOSE_FINISHED ");
}

void SignIn() {
  GameServices::Activate();
  GameServices::SetSignIn(true, true);
  GameServices::SignIn(true, [](bool) {});
  // The answer to the sign-in arrives in these frames, so the caller goes on signed in.
  Steps(2);
}

GAME_TEST(GameServices, APlayerMayDeclineAndBeAsked) {
  std::string answers;
  const auto signIn = [&](bool isSilent) {
    GameServices::SignIn(isSilent, [&](bool hasSucceeded) { answers += hasSucceeded ? "yes " : "no "; });
    Steps(2);
  };
  signIn(true);
  GameServices::Activate();
  // The silent way fails and the one that asks the player succeeds. The very first "no" came from
  // signing in before Activate.
  GameServices::SetSignIn(false, true);
  signIn(true);
  signIn(false);
  EXPECT_EQ(answers, "no no yes ");
  EXPECT_TRUE(GameServices::IsSignedIn());
}

GAME_TEST(SavedGames, VersionsInConflictAreSettledBeforeARecordOpens) {
  SignIn();
  SavedGames::Put("record", {{.bytes = "b"}, {.bytes = "c"}, {.bytes = "a"}});
  std::string read = "none";
  // Takes the greater text, so "c" wins in whichever order the three versions are compared.
  const auto later = [](SavedGames::Version a, SavedGames::Version b) { return a->bytes > b->bytes ? a : b; };
  const auto open = [&] {
    SavedGames::Open("record", false, later, [&](SavedGameStatus, SavedGames::Version version) {
      // A failed opening brings no version, and read then keeps its old value.
      if (version) SavedGames::Read(version, [&](SavedGameStatus, const std::string& bytes) { read = bytes; });
    });
    Steps(4);
  };
  // The failure is used up by one request, so the second opening succeeds.
  SavedGames::FailNext({SavedGameStatus::TimeOut});
  open();
  EXPECT_EQ(read, "none");
  open();
  EXPECT_EQ(read, "c");
}

GAME_TEST(SavedGames, KeepWhatWasCommitted) {
  SignIn();
  std::string read;
  SavedGames::Open("new", false, nullptr, [&](SavedGameStatus, SavedGames::Version version) {
    EXPECT_EQ(version->bytes, "");
    SavedGames::Commit(version, "text", "by a test", [&](SavedGameStatus status) {
      EXPECT_EQ(status, SavedGameStatus::Success);
      // Each request starts in the answer to the one before, and the six frames below cover all
      // three.
      SavedGames::Open("new", true, nullptr, [&](SavedGameStatus, SavedGames::Version kept) { read = kept->bytes; });
    });
  });
  Steps(6);
  EXPECT_EQ(read, "text");
}

}  // namespace
