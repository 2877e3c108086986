/*
 * Two tours play through the district map of the lobby. The first starts from stored districts
 * that are held, newly taken or lost, collects the money of one, kills the game right after and
 * checks that the sum was paid exactly once. It then goes into a match and opens the map there.
 * The second tries the ways into a district with and without a link, and enters two arenas in
 * turn.
 */
#include "engine/core/Clock.h"
#include "engine/core/Scenes.h"
#include "engine/network/Network.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "support/OnScreen.h"
#include "support/Tour.h"

namespace {

/// He holds four districts, one of them since his last match, and has lost respect in another, and one more as a whole.
/// The money of the first is due.
void StoreDistricts(const std::string&) {
  // Read once, so that the four start times count back from the same second.
  const int now = static_cast<int>(Clock::DeviceTime());
  const auto hold = [&](const std::string& district, float reputation, int secondsAgo) {
    ZAVStorage::Set<bool>("DistrictIsConquered_" + district, true, true);
    ZAVStorage::Set<float>("DistrictReputation_" + district, reputation, true);
    ZAVStorage::Set<int>("DistrictSpawnState_" + district, 1, true);
    ZAVStorage::Set<int>("StartSpawnTimes_" + district, now - secondsAgo, true);
  };
  hold("Works", 250, 4 * 3600);
  hold("Hospital", 150, 5 * 3600);
  // Ninety seconds short of three hours, so 10710 seconds ago; the two above began 14400 and 18000
  // seconds ago.
  hold("Lanterns", 400, 3 * 3600 - 90);
  hold("Harbour", 400, 60);
  ZAVStorage::Set<bool>("HaveBeenCaptured_Harbour", true, true);
  ZAVStorage::Set<float>("RepChangedAmount_Harbour", 150, true);
  ZAVStorage::Set<float>("DistrictReputation_Beach", 120, true);
  ZAVStorage::Set<float>("RepChangedAmount_Beach", -40, true);
  ZAVStorage::Set<int>("ReputationInfo_Towers", 1, true);
  ZAVStorage::Set<bool>("HaveBeenLosted_OldTown", true, true);
}

// Works on a copy, so the part that is passed in stays as it was.
OnScreen At(const OnScreen& part, const char* district) { return OnScreen(part).In(district); }

}  // namespace

TOUR(Reputation) {
  Player ada = tour.Veteran({.stored = StoreDistricts});
  ada.GoToLobby();
  const int before = ada.Ask(settings::CashCount);
  ada.Tap("Districts/Title");
  tour.Wait(2);
  ada.Picture("changes");
  EXPECT_TRUE(ada.Sees("Districts/WhyLost"));
  tour.Wait(6);
  ada.Picture("map");

  // The money of a district is his once, whatever follows.
  ada.Tap(At("collect cash", "pvp9_road66"));
  tour.Wait(0.4);
  ada.Picture("money");
  // Killed less than a second after the tap, so the payment must already be stored to outlast the
  // restart.
  ada.Kill();
  ada.Restart();
  ada.GoToLobby();
  EXPECT_EQ(ada.Ask(settings::CashCount), before + 250);
  ada.Tap("Districts/Title");
  // The map has to be there first, or the missing button below would prove nothing.
  ada.WaitFor(At("PVP_map_info/pvp9_road66", "pvp9_road66"));
  tour.Wait(2);
  EXPECT_FALSE(ada.Sees(At("collect cash", "pvp9_road66")));

  ada.Tap("Works");
  tour.Wait(1);
  ada.Picture("ways");
  ada.Tap("Lanterns");
  tour.Wait(1);
  // Choosing another district has to take away the buttons of the one chosen before.
  EXPECT_FALSE(ada.Sees(At("alone", "pvp9_road66")));
  ada.Tap(At("alone", "pvp4_china"));
  ada.WaitForSpawn();
  ada.Tap("open map");
  tour.Wait(1);
  ada.Picture("marks");
  ada.Tap("hide districts");
  EXPECT_FALSE(ada.Sees("PVP_map_info/pvp9_road66"));
  ada.Tap("show districts");
  EXPECT_TRUE(ada.Sees("PVP_map_info/pvp9_road66"));
}

TOUR(DistrictWays) {
  Player ada = tour.Veteran({.language = "ru"});
  ada.GoToLobby();
  ada.WaitUntil("she is connected", Network::IsReady);
  ada.Tap("Districts/Title");
  tour.Wait(1);
  ada.Picture("all");
  ada.Tap("Lanterns");
  tour.Wait(1);
  EXPECT_TRUE(ada.Sees(At("online", "pvp4_china")));
  EXPECT_FALSE(ada.Sees(At("battle", "pvp4_china"))) << "it has no arena";
  ada.Picture("no arena");

  ada.CutLink();
  tour.Wait(6);
  ada.Picture("offline");
  ada.Tap(At("online", "pvp4_china"));
  ada.WaitFor("Districts/NoInternet", 1);
  ada.RestoreLink();
  ada.WaitUntil("she is connected", Network::IsReady);
  tour.Wait(6);

  // The first pair sets the type of the list, so the second can do with bare braces.
  for (const auto& [district, arena] : {std::pair("Hospital", "pvp8_hospital"), {"OldTown", "pvp11_Zombie"}}) {
    ada.Tap(district);
    tour.Wait(1);
    ada.Tap(At("battle", arena));
    ada.WaitUntil("she is in its arena", [=] { return Scenes::Active() == arena; });
    ada.Restart();
    ada.GoToLobby();
    ada.WaitUntil("she is connected", Network::IsReady);
    // Leaves the map open, as the next pass begins with a tap on its district.
    ada.Tap("Districts/Title");
  }
}
