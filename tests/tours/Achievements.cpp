/*
 * Checks that achievements are announced and paid one after the other, and once only. Ada goes
 * through it in the lobby and Bob in a match: their stored counts have already reached two goals,
 * both are paid, and after a kill and a restart nothing may come again. The second tour earns the
 * last two jumps by playing, and holds the announcement back behind another window.
 */
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "progression/levels/LevelManager.h"
#include "support/Tour.h"
#include "support/TourPlayer.h"

namespace {

const OnScreen jogged = "Achivments/TravelOnFoot_10000_Title", jumped = "Achivments/jump_1000_Title";

void StoreTwoReached(const std::string&) {
  ZAVStorage::Set<int>("TravelOnFoot_10000_count", 10000, true);
  ZAVStorage::Set<int>("jump_1000_count", 1000, true);
  ZAVStorage::Set<int>("rounds_10_count", 4, true);
}

/// Each pays 500.
void ExpectBothOneAfterTheOther(Player player) {
  // The balance has to go from 1'000'400 to 1'000'900 and then to 1'001'400.
  constexpr int before = 1'000'400;  // a veteran's, with what beginners get
  player.WaitFor(jogged);
  player.WaitUntil("the first is paid", [] { return settings::CashCount() == before + 500; });
  player.Picture("reached by " + player.Name());
  EXPECT_FALSE(player.Sees(jumped));
  player.WaitFor(jumped);
  player.WaitUntil("the second is paid", [] { return settings::CashCount() == before + 1000; });
}

// Call it after a restart: the balance is read first, so a second payment within the four seconds
// would show.
void ExpectNothingNew(Tour& tour, Player player) {
  const int before = player.Ask(settings::CashCount);
  tour.Wait(4);
  EXPECT_FALSE(player.Sees(jogged) || player.Sees(jumped));
  EXPECT_EQ(player.Ask(settings::CashCount), before);
}

}  // namespace

TOUR(Achievements) {
  Player ada = tour.Veteran({.stored = StoreTwoReached});
  ada.GoToLobby();
  ExpectBothOneAfterTheOther(ada);
  ada.Kill();
  ada.Restart();
  ada.GoToLobby();
  ExpectNothingNew(tour, ada);

  ada.Tap("profile");
  ada.Tap("Profile/Achievements");
  ada.Picture("list");

  Player bob = tour.Veteran({.scene = "pvp1_island", .language = "ru", .stored = StoreTwoReached});
  bob.WaitForSpawn();
  ExpectBothOneAfterTheOther(bob);
  bob.Kill();
  bob.Restart();
  bob.WaitForSpawn();
  ExpectNothingNew(tour, bob);
}

/// What is counted in a match is announced in the lobby.
TOUR(AchievementEarned) {
  Player ada = tour.Veteran({.stored = [](const std::string&) { ZAVStorage::Set<int>("jump_1000_count", 998, true); }});
  ada.GoToLobby();
  ada.GoIntoMatch();
  for (int i = 0; i < 2; ++i) {
    ada.Press("Space");
    tour.Wait(1.5);
  }
  EXPECT_EQ(ada.Ask([] { return ZAVStorage::Get<int>("jump_1000_count"); }), 1000);
  // A new level brings up a window in the lobby, which the announcement has to wait for.
  ada.Read(LevelManager::AddLevel);
  ada.Tap("pause");
  ada.Tap("Hud/Leave");
  ada.WaitFor("Profile/Great");
  // Long enough for an announcement that came too early to be seen.
  tour.Wait(2);
  EXPECT_FALSE(ada.Sees(jumped)) << "it would lie over the window's button";
  ada.Tap("Profile/Great");
  ada.WaitFor(jumped);
}
