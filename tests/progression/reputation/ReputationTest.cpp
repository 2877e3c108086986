/*
 * Covers the reputation that districts gain from matches and the money they yield while held.
 * Districts are authored as a resource, and a JSON text adds their figures by position; the
 * manager takes such a text once and then keeps it. District states are set through static calls
 * on ReputationManager, so a test can bring one into any phase and read it back as info. Payment
 * goes by the server's time, which the tests provide through a local web server, and not by the
 * device's clock.
 */
#include "engine/core/Clock.h"
#include "engine/http/Http.h"
#include "engine/localisation/Localisation.h"
#include "engine/outside/LocalNotifications.h"
#include "engine/widgets/Label.h"
#include "foundation/storage/settings.h"
#include "progression/reputation/MapDistrict.h"
#include "progression/reputation/ReputationManager.h"
#include "support/GameTest.h"
#include "support/TestWeb.h"
#include "world/city/CityDistricSettings.h"

namespace {

using Reputation = ReputationManager;
constexpr int noon = 1'700'000'000, hour = 3600;

/// Three districts, of which the second is an elite one.
constexpr const char* threeDistricts = R"({"PDR":60,"RFK":10,"RDFK":3,"MRFK":2,"ARC":1.5,"MPFA":6,"PFM":[60,40,20,2],
  "GSP":0,"DR":50,"D":[{"E":false,"L":false,"TD":24,"R":400,"TSC":3,"LA":26,"CC":250,"N":"ignored"},
  {"E":true,"L":false,"TD":24,"R":500,"TSC":4,"LC":2,"N":[1,2],"CCL":[10]},
  {"E":false,"L":true,"TD":24.5,"R":400,"TSC":3,"LA":25,"CC":200}]})";

// The authored list has to be there before the text is parsed, because the text carries no scene
// names: its third entry becomes "scene2". Passing "[]" gives a manager whose settings are still
// unread.
Reputation& WithDistricts(int count, const std::string& json) {
  CityDistricSettings& authored = Resources::Create<CityDistricSettings>("Districts/CityDistricSettings");
  for (int i = 0; i < count; ++i) authored.list.push_back({.name = Join("name", i), .sceneName = Join("scene", i)});
  Reputation::Instance().ParseSettingFromJSON(json);
  return Reputation::Instance();
}

// Works on a copy and replaces the first match. If the searched text is missing, replace throws,
// so a mistyped pattern cannot pass unnoticed.
std::string Changed(std::string json, std::string_view what, std::string_view by) {
  return json.replace(json.find(what), what.size(), by);
}

// Puts a district into the state where its money is growing, counted from the given server time in
// seconds.
void Hold(const SaveCityDistrict& district, int since) {
  Reputation::SetDistrictConquered(district, true);
  Reputation::SetDistrictCashState(district, Reputation::cacheSpawns);
  Reputation::SetStartSpawnTime(district, since);
}

}  // namespace

GAME_TEST(ReputationSettings, AreReadOnceAndAsAWhole) {
  Reputation& reputation = WithDistricts(3, "[]");
  EXPECT_FALSE(reputation.JsonIsLoad());
  reputation.ParseSettingFromJSON(threeDistricts);
  ASSERT_TRUE(reputation.JsonIsLoad());
  // A second valid text is ignored, so the minimum of 6 players stays.
  reputation.ParseSettingFromJSON(Changed(threeDistricts, "\"MPFA\":6", "\"MPFA\":9"));

  EXPECT_EQ(reputation.saveMinPlayersForAddReputation, 6);
  EXPECT_EQ(reputation.saveGoldSpawnCount, 10);
  EXPECT_FLOAT_EQ(reputation.saveDecreaseReputationForCollectingCache, 0.5f);
  ASSERT_EQ(reputation.saveCityDistricSettings.size(), 3u);
  const SaveCityDistrict& last = *reputation.GetSettingsDistrictForScene("scene2");
  EXPECT_EQ(last.name, "name2");
  // The text says 24.5, and the fraction is cut off. The loss per tick below is reckoned from this
  // whole number.
  EXPECT_FLOAT_EQ(last.timeDescendingReputation, 24);
  EXPECT_FLOAT_EQ(last.timeSpawnCash, 3 * hour);
  EXPECT_FLOAT_EQ(last.decreasesReputationPerTick, 400 / 24.0f);
}

GAME_TEST(ReputationSettings, FallBackToTheBuiltInOnesWhereTheTextHasFaults) {
  WithDistricts(3, "[]");
  // One value is missing, one has the wrong type, and one elite district lacks its list. Whichever
  // it is, the whole text is dropped: the coefficient is the built-in 1 even where 1.5 was
  // readable. Unlike "[]", such a text still counts as loaded.
  for (const auto& [what, by] : {std::pair("\"ARC\":1.5,", ""), {"\"E\":true", "\"E\":1"}, {"\"N\":[1,2],", ""}}) {
    // A fresh manager for each text, since one that has loaded its settings ignores further ones.
    Reputation& reputation = SceneObject::Create("another").Add<Reputation>();
    reputation.ParseSettingFromJSON(Changed(threeDistricts, what, by));
    EXPECT_TRUE(reputation.JsonIsLoad()) << what;
    EXPECT_FLOAT_EQ(reputation.saveAddRepCoef, 1) << what;
  }
}

GAME_TEST(Reputation, OfAMatchGoesByPlaceAndKills) {
  Reputation& reputation = WithDistricts(3, threeDistricts);
  // Places take their points from the list 60, 40, 20, 2, and those beyond its end get the last
  // figure, as the seventh does. Fewer than 6 players, or a place of 0, bring nothing.
  for (const auto& [place, players, points] : {std::tuple(1, 6, 60), {2, 6, 40}, {7, 8, 2}, {1, 5, 0}, {0, 6, 0}})
    EXPECT_EQ(reputation.GetReputationForGame(place, players), points) << place << " of " << players;
  const std::vector kills{4, 0, 2};
  // A player's first kill brings 10 and each further one 3 less, but at least 2: four kills give
  // 10 + 7 + 4 + 2, none gives 0, and two give 10 + 7, together 40.
  EXPECT_EQ(reputation.CalculateRepForKill(kills), 10 + 7 + 4 + 2 + 10 + 7);
  EXPECT_EQ(reputation.AddReputationForGameEnded("scene2", 1, kills, 6), 100);
  Reputation::SetDistrictConquered(reputation.saveCityDistricSettings[2], true);
  // 60 for the place and 40 for the kills make 100; in a conquered district they are multiplied by
  // 1.5.
  EXPECT_EQ(reputation.AddReputationForGameEnded("scene2", 1, kills, 6), 150);
  EXPECT_EQ(reputation.AddReputationForGameEnded("elsewhere", 1, kills, 6), 0);
}

GAME_TEST(Reputation, OpensEliteDistrictsByTheConqueredOnes) {
  const auto level = [](std::vector<int> needed, int conquered) {
    return Reputation::GetEliteLevel({.elite = true, .numberToUnlockList = std::move(needed)}, conquered);
  };
  // The result is the index of the highest threshold reached, or -1 if none is. With {3, 6}, five
  // districts give 0 and six give 1; an empty list has nothing to reach.
  EXPECT_EQ(level({3}, 2), -1);
  EXPECT_EQ(level({3}, 10), 0);
  EXPECT_EQ(level({3, 6}, 5), 0);
  EXPECT_EQ(level({3, 6}, 6), 1);
  EXPECT_EQ(level({}, 6), -1);
}

GAME_TEST(Reputation, TellsOnceWhatHasChanged) {
  Reputation& reputation = WithDistricts(3, threeDistricts);
  const SaveCityDistrict &elite = reputation.saveCityDistricSettings[1], &last = reputation.saveCityDistricSettings[2];
  EXPECT_EQ(reputation.GetInfo(true)["scene0"].state, DistrictState::Locked) << "it needs more than level 25";
  EXPECT_EQ(reputation.GetInfo(true)["scene1"].needCaptureToUnlock, 1);

  Reputation::SetDistrictConquered(last, true);
  Reputation::SetHaveBeenLosted(elite, true);
  Reputation::SetHaveBeenCaptured(last, true);
  Reputation::SetRepChangedAmount(last, 30);
  // Asking for a single district does not use up the news, so the full query after it still
  // reports the change.
  EXPECT_TRUE(reputation.GetSingleInfo("scene1").wasUnlocked);
  Reputation::Infos infos = reputation.GetInfo(true);
  EXPECT_TRUE(infos["scene1"].wasUnlocked);
  EXPECT_TRUE(infos["scene1"].wasLosted);
  EXPECT_TRUE(infos["scene2"].wasCaptured);
  EXPECT_EQ(infos["scene2"].reputationChangedAmount, 30);
  // The query with true has cleared the marks, so the same question now finds nothing new.
  infos = reputation.GetInfo(true);
  EXPECT_FALSE(infos["scene1"].wasUnlocked || infos["scene1"].wasLosted || infos["scene2"].wasCaptured);
  EXPECT_EQ(infos["scene2"].reputationChangedAmount, 0);
}

GAME_TEST(Reputation, PaysByTheServersClockAndOnce) {
  TestWeb web;
  Http::SetServer(web.Address());
  Reputation& reputation = WithDistricts(3, threeDistricts);
  const SaveCityDistrict& district = reputation.saveCityDistricSettings[2];
  const auto collected = [&](const char* scene) {
    const int before = settings::CashCount();
    reputation.CollectMoneyFromDistrict(scene);
    return settings::CashCount() - before;
  };
  Hold(district, noon - 3 * hour);
  // The device's clock is far past the due time, which must not count for anything.
  Clock::SetDeviceTime(noon + 100 * hour);
  EXPECT_EQ(collected("scene2"), 0) << "while the time is unknown";

  ComeBackAt(web, noon);
  EXPECT_EQ(collected("scene2"), 0) << "three hours are not over yet";
  EXPECT_GT(reputation.GetSingleInfo("scene2").timeToSpawnMoney, 0) << "the map would offer what is not paid";
  // Exactly three hours were not enough; one second more is.
  ComeBackAt(web, noon + 1);
  Reputation::SetAddCashValueForDistrict(district, 7.9f);
  EXPECT_TRUE(reputation.HaveCurrencyForCollection());
  // 200 from the settings plus 7.9 added by hand, with the fraction cut off.
  EXPECT_EQ(collected("scene2"), 207);
  EXPECT_EQ(collected("scene2"), 0);
  EXPECT_FALSE(reputation.HaveCurrencyForCollection());
  EXPECT_NEAR(reputation.GetSingleInfo("scene2").timeToSpawnMoney, 3 * hour, 1);

  // A start that lies in the future is replaced by the present, so three hours remain and not 103.
  Hold(district, noon + 100 * hour);
  EXPECT_NEAR(reputation.GetSingleInfo("scene2").timeToSpawnMoney, 3 * hour, 1) << "the clock was ahead";

  Reputation::SetDistrictConquered(district, false);
  ComeBackAt(web, noon + 4 * hour);
  EXPECT_EQ(collected("scene2"), 200) << "what was earned stays his when the district is lost";
  // Collecting from a lost district does not start another round of money.
  EXPECT_FALSE(reputation.GetSingleInfo("scene2").spawnCash);
}

GAME_TEST(Reputation, EliteDistrictsPayGoldAlsoWhereTheListIsShort) {
  TestWeb web;
  Http::SetServer(web.Address());
  Reputation& reputation = WithDistricts(3, threeDistricts);
  ComeBackAt(web, noon);
  // With both ordinary districts conquered, the elite one reaches its second threshold, 2, while
  // its list of payments has a single figure. Five hours also exceed the longest wait, which is 4.
  for (const SaveCityDistrict& district : reputation.saveCityDistricSettings) Hold(district, noon - 5 * hour);
  const int before = settings::MonetBCount();
  Reputation::SetNextSpawnGold(reputation.saveCityDistricSettings[1], true);
  EXPECT_FALSE(reputation.GetSingleInfo("scene1").nextSpawnGold) << "that is for ordinary ones, which else pay cash";
  EXPECT_EQ(reputation.GetSingleInfo("scene1").cashCount, 10) << "the second level has no figure of its own";
  // What comes back is the length of the next wait in seconds, not the amount; the gold shows in
  // the balance.
  EXPECT_EQ(reputation.CollectMoneyFromDistrict("scene1"), 4 * hour);
  EXPECT_EQ(settings::MonetBCount() - before, 10);
}

GAME_TEST(Reputation, RemindsOfItsMoneyAtMostEveryThreeHours) {
  TestWeb web;
  Http::SetServer(web.Address());
  Reputation& reputation = WithDistricts(3, threeDistricts);
  EXPECT_TRUE(reputation.ReminderTimes().empty());
  ComeBackAt(web, noon);
  Hold(reputation.saveCityDistricSettings[0], noon - 2 * hour);
  Hold(reputation.saveCityDistricSettings[2], noon + 2 * hour);
  // The first district is due in one hour, yet its reminder waits until the third, and the next
  // comes three hours after that. The district not held adds none. The extra parentheses keep the
  // comma inside the braces from splitting the macro's arguments.
  EXPECT_EQ(reputation.ReminderTimes(), (std::vector{10800, 21600}));
  // Reminders are handed to the system when the game goes to the background and withdrawn when it
  // returns.
  Frame::Pause();
  EXPECT_EQ(LocalNotifications::Waiting().size(), 2u);
  Frame::Resume();
  EXPECT_TRUE(LocalNotifications::Waiting().empty());
}

GAME_TEST(Reputation, ADistrictsNameFollowsTheLanguage) {
  MountContent();
  // A copy, so that the changes below do not reach the loaded resource.
  MapDistrict& district = Copy(*Resources::Load<MapDistrict>("ReputationMap/DistrictExample"));
  district.nameScene = "pvp6_port";
  district.InitDistrict();
  for (const char* language : {"Russian", "English (United States)"}) {
    // InitDistrict is not called again, so the label has to follow the change of language by
    // itself.
    Localisation::SetLanguage(language);
    EXPECT_EQ(district.lbName->text, Localisation::Translate("PVP_map_info/pvp6_port")) << language;
  }
}
