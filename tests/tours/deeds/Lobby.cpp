/*
 * Compares the deed tables as a whole with what the game counts, and plays the deeds that are done
 * in the lobby. The tour first looks for names that only one side knows, then checks in the game's
 * data that day tasks suit somebody alone and that nothing is asked for more often than it can be
 * had. Last it runs the lobby's own rows with the same player, whose purchases build on each
 * other.
 */
#include <algorithm>
#include <iterator>
#include <map>

#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductVehicle.h"
#include "catalogue/products/ProductWeapon.h"
#include "missions/achievements/AchievementsManager.h"
#include "missions/weekly/WeeklyQuestController.h"
#include "progression/rewards/PakageSettingsList.h"
#include "support/TourShopping.h"
#include "tours/deeds/Deeds.h"

namespace {

// The pause before the tap gives the chosen product time to show, so that "buy" belongs to it; the
// longer one after it lets the purchase finish before the next row touches the shop.
void Buy(DeedsDay& day, const char* category, const char* folder, const char* product) {
  OpenShopFolder(day.ada, category, folder);
  ChooseProduct(day.ada, product);
  day.tour.Wait(0.5);
  day.ada.Tap("buy");
  day.tour.Wait(2);
}

const DeedTable inTheLobby{
    {{"opens the free chest", "Quests/FreeChest",
      [](DeedsDay& day) {
        day.ada.Tap("chest button");
        day.ada.Tap("free chest");
        day.ada.Tap("Hud/Take");
        day.ada.Press("Escape");
      }},
     {"goes into the shop", "", [](DeedsDay& day) { day.ada.Tap("Market/Title"); }},
     {"buys a car", "buyCars", [](DeedsDay& day) { Buy(day, "Rides", "Cars", "_car_van"); }},
     {"buys grenades", "Quests/Supplies*3", [](DeedsDay& day) { Buy(day, "Supplies", "Grenades", "Weapon_Frag01"); }},
     {"buys a gun", "", [](DeedsDay& day) { Buy(day, "Weapons", "Rifles", "Weapon_Rifle02"); }},
     {"improves it", "upgradeGuns", [](DeedsDay& day) {
        // Opens no folder, because the rifle of the row before is still chosen; the two rows must
        // stay together in this order. The second "buy" is looked for in the details window only,
        // as the first button may still be on the screen.
        day.ada.Tap("buy");
        day.tour.Wait(2);
        day.ada.Tap(OnScreen("buy").In("details window"));
      }}}};

}  // namespace

/// What achievements and the tasks of a day ask for counts exactly so.
TOUR(Deeds) {
  const Player ada = tour.Veteran({.stored = StoreShopper});
  // Called on a copy, because ada is const here; the copy stands for the same player.
  Player(ada).GoToLobby();
  std::vector<std::string> untried, unknown;
  // The tables have registered their rows before any tour runs, so Tried needs no game, while
  // Promised is asked inside Ada's. Both are sorted sets, as set_difference needs. If the game has
  // jump and loops, and the tables jump and rounds, then loops is untried and rounds unknown.
  const std::set<std::string> promised = ada.Ask(DeedTable::Promised), tried = DeedTable::Tried();
  std::ranges::set_difference(promised, tried, std::back_inserter(untried));
  std::ranges::set_difference(tried, promised, std::back_inserter(unknown));
  EXPECT_TRUE(untried.empty()) << "nobody tries " << testing::PrintToString(untried);
  EXPECT_TRUE(unknown.empty()) << "nothing counts " << testing::PrintToString(unknown);

  // Whoever is alone can do all of a day's tasks.
  ada.Read([] {
    for (const WeeklyQuestBoilerConfig& line : WeeklyQuestController::instance->_weeklyConfigQuests)
      for (const WeeklyQuestConfig& week : line.weeklyBoilerConfigList)
        for (const WeeklyDayQuestConfig& day : week.dayQuests)
          for (const WeeklyDayTaskConfig& task : day.tasks)
            EXPECT_EQ(task.taskSettings.matchResult, TDMResult::None) << task.localizationKey;
  });

  // There is enough of what can be had only once.
  ada.Read([] {
    // Holds the supply of each deed that runs out: coins from the list of the city, and below it
    // cars and upgrades counted from the products. Deeds that can be repeated have no entry and
    // are not checked.
    std::map<Deed, std::size_t> all{
        {Deed::CollectHiddenCoin,
         Resources::Load<PakageSettingsList>("HiddenPackages/Level1")->packageSettingsList.size()}};
    for (const Ref<Product>& product : ProductConfig::instance->products) {
      // What cannot be bought adds nothing to the supply. With 12 cars for sale, an achievement
      // for 12 passes and one for 13 fails.
      if (!product->availableForBuy) continue;
      if (dynamic_cast<const ProductCar*>(product.Get())) ++all[Deed::BuyCar];
      if (dynamic_cast<const ProductWeapon*>(product.Get()) && product->prevProduct) ++all[Deed::UpgradeGun];
    }
    for (const Ref<Achievement>& achievement : AchievementsManager::instanse->allAchievements)
      if (const auto found = all.find(achievement->deed); found != all.end())
        EXPECT_LE(achievement->neededCount, found->second) << achievement->achievementNameID;
  });
  inTheLobby.Try({tour, ada});
}
