/*
 * A shopper buys and equips one mech, then equips another without buying it, and the stored choice
 * has to follow each time.
 */
#include "foundation/storage/settings.h"
#include "support/Tour.h"
#include "support/TourShopping.h"

TOUR(MechShop) {
  Player ada = tour.Veteran({.stored = StoreShopper});
  ada.GoToLobby();
  ada.Tap("Market/Title");
  OpenShopFolder(ada, "Rides", "Titans");
  ChooseProduct(ada, "Titanic_01");
  tour.Wait(0.5);
  ada.Picture("a mech for sale");
  ada.Tap("buy");
  tour.Wait(1);
  ada.Tap("Market/itemEquip");
  EXPECT_EQ(ada.Ask(settings::SelectedTitanName), "Titanic_01");
  ChooseProduct(ada, "Titanic_02");
  ada.Tap("Market/itemEquip");
  EXPECT_EQ(ada.Ask(settings::SelectedTitanName), "Titanic_02");
}
