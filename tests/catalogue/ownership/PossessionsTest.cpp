/*
 * Plays whole games with their servers and restarts them, to check that what a player owns
 * survives and that rentals end when they should. The state is condensed into one text inside the
 * game and compared before and after. One test kills the game while it is cut off, and the other
 * moves the clock while it is closed.
 */
#include <gtest/gtest.h>

#include "catalogue/ownership/MarketController.h"
#include "catalogue/ownership/RentProductManager.h"
#include "catalogue/products/ProductComsumable.h"
#include "progression/levels/LevelManager.h"
#include "support/TestCatalogue.h"
#include "support/Tour.h"

/// Whole games against their servers, as in a tour; but these call the shop's logic directly.
namespace {

// Lists the equipped weapons in the order of the slots, with a space after each. Every weapon slot
// must have something equipped, since the product is used unchecked.
std::string Weapons() {
  std::string ids;
  for (const SlotType slot : ProductConfig::SequenceWeapons()) ids += ProductConfig::GetEquipedProduct(slot)->id + " ";
  return ids;
}

// One line of what should survive: weapons, skin, both kinds of money, level, number of purchases,
// equipped looks and rides, and grenades. A difference in any of them makes the texts unequal.
std::string Belongings() {
  return Join(Weapons(), ProductConfig::GetEquipedProductByKey("skin")->id, " ", settings::CashCount(), " ",
              settings::MonetBCount(), " ", LevelManager::CurrentLevel(), " ",
              ProductConfig::GetPurchasedProducts().size(), " ",
              ProductConfig::GetListEquipedProducts({"Looks", "Rides"}).size(), " ",
              TheProduct<ProductComsumable>("Weapon_Frag01").Count());
}

TEST(Possessions, SurviveAKilledGameAndAStartWithoutNetwork) {
  Tour::Run("Possessions", [](Tour& tour) {
    Player ada = tour.Graduate();
    ada.GoToLobby();
    ada.Read([] {
      EXPECT_EQ(Weapons(), "Weapon_Rifle01 Weapon_Shotgun01 Weapon_Sniper01 Weapon_Pistol01 Weapon_knuckles ");
      EXPECT_GT(settings::CashCount(), 0);
      EXPECT_EQ(ProductConfig::GetListEquipedProducts({"Looks", "Rides"}).size(), 2) << "a skin and a car";
      settings::GiveCash(2000);
      EXPECT_TRUE(MarketController::BuyProduct("Weapon_Smg01"));
      MarketController::RentProduct(TheProduct("Weapon_Sniper03"), 3600);
      LevelManager::AddLevel();
      EXPECT_EQ(Weapons(), "Weapon_Smg01 Weapon_Shotgun01 Weapon_Sniper03_Rented Weapon_Pistol01 Weapon_knuckles ");
      EXPECT_EQ(LevelManager::CurrentLevel(), 2);
    });
    const std::string before = ada.Ask(Belongings);

    // The link goes first, so the killed game cannot send anything more, and the next start has to
    // manage without the servers.
    ada.CutLink();
    ada.Kill();
    ada.Restart();
    tour.Wait(3);
    ada.RestoreLink();
    ada.Restart();
    ada.GoToLobby();
    EXPECT_EQ(ada.Ask(Belongings), before);
  });
}

TEST(Possessions, ARentalGivesBackWhatItReplaced) {
  Tour::Run("Rentals", [](Tour& tour) {
    Player ada = tour.Veteran({.scene = "Lobby"});
    const auto waitForLobby = [&] { ada.WaitUntil("he is in the lobby", [] { return Scenes::Active() == "Lobby"; }); };
    const auto rifle = [&] { return ada.Ask([] { return MarketController::GetEquipedProduct("Rifles")->id; }); };
    const auto rent = [&](int seconds) {
      ada.Read([&] { MarketController::RentProduct(TheProduct("Weapon_Lmg01"), seconds); });
    };
    waitForLobby();
    ada.Read([] {
      // A gift is owned but not equipped, so it is put on by hand to be what the rental replaces.
      MarketController::BuyProduct("Weapon_Smg01", true);
      MarketController::Equip(TheProduct("Weapon_Smg01"));
    });

    // The later end holds: after 10 seconds the rental of 20 is still there, although the one of 5
    // would be over.
    rent(20);
    rent(5);
    tour.Pass(10);
    EXPECT_EQ(rifle(), "Weapon_Lmg01_Rented") << "renting again never shortens it";
    ada.Read([] {
      const Product& copy = TheProduct("Weapon_Lmg01_Rented");
      EXPECT_TRUE(copy.Purchased());
      EXPECT_EQ(copy.GetPrefabId(), "Weapon_Lmg01");
      EXPECT_EQ(copy.GetLocalizationTitle(), TheProduct("Weapon_Lmg01").GetLocalizationTitle());
      EXPECT_FALSE(TheProduct("Weapon_Lmg01").Purchased());
    });
    // Now 23 seconds have passed, so the rental is over. The replaced weapon is back and the
    // rented copy has left the catalogue.
    tour.Pass(13);
    EXPECT_EQ(rifle(), "Weapon_Smg01");
    EXPECT_FALSE(ada.Ask([] { return bool(ProductConfig::GetProduct("Weapon_Lmg01_Rented")); }));

    rent(3600);
    ada.Quit();
    tour.SkipHours(2);
    ada.Restart();
    waitForLobby();
    EXPECT_EQ(rifle(), "Weapon_Smg01") << "it ended while the game was closed";

    rent(3600);
    // The clock jumps three days ahead, far past the rented hour, and then back again, with a
    // start of the game after each jump.
    for (const int hours : {72, -72}) {
      ada.Quit();
      tour.SkipHours(hours);
      ada.Restart();
      waitForLobby();
    }
    EXPECT_TRUE(ada.Ask([] { return bool(ProductConfig::GetProduct("Weapon_Lmg01_Rented")); }))
        << "a clock that was ahead ended nothing";
  });
}

}  // namespace
