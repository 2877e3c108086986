/*
 * Walks real clients through the lobby's shop, chests, repairs and rentals, and checks what is
 * chosen, owned and paid. The Shop tour is one chain in which the order matters: the rifle that is
 * bought and improved is then worn before another player, worn down by firing and at last
 * repaired. The other tours start with a player of their own and set up wear, money or rentals
 * directly where a purchase would take too long. Payments are checked as differences between
 * balances, so the sums a shopper starts with do not matter.
 */
#include <algorithm>
#include <cmath>
#include <string>

#include "catalogue/ownership/DurabilityManager.h"
#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/ProductConfig.h"
#include "combatants/looks/WearableGraphicManager.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/maths/Vector.h"
#include "foundation/storage/settings.h"
#include "inventory/carrying/InventoryController.h"
#include "market/previews/CarInShopManager.h"
#include "market/previews/MarketPreviewController.h"
#include "market/rentals/TemporalProductEndTimeWindow.h"
#include "market/shop/MarketControllerUI.h"
#include "market/shop/MarketPanel.h"
#include "market/shop/MarketTexts.h"
#include "progression/gacha/GotchaChest.h"
#include "progression/gacha/GotchaManager.h"
#include "progression/gacha/GotchaManagerUI.h"
#include "progression/gacha/GotchaRewardList.h"
#include "progression/gacha/GotchaShowButton.h"
#include "support/OnScreen.h"
#include "support/Tour.h"
#include "support/TourPlayer.h"
#include "support/TourShopping.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

bool Owns(const Player& player, const std::string& id) {
  return player.Ask([&] { return ProductConfig::IsPurchaseProduct(id); });
}

/// Only what is above his level refuses to be selected.
void SelectEveryProduct(Player player) {
  for (const std::string& category : IdsOn(player, ShopCategories)) {
    player.Tap(ShopButton(category, ShopCategories));
    // The folders are listed only after the category has been tapped, and the tiles after the
    // folder, because the lists hold what is on the screen at that moment.
    for (const std::string& folder : IdsOn(player, ShopFolders)) {
      player.Tap(ShopButton(folder, ShopFolders));
      EXPECT_FALSE(IdsOn(player, ShopTiles).empty()) << folder;
      for (const std::string& id : IdsOn(player, ShopTiles)) {
        ChooseProduct(player, id);
        const bool isLocked = player.Ask([&] { return IsLockedByLevel(*ProductConfig::GetProduct(id)); });
        // Works both ways: a locked product that gets chosen fails just like a free one that does
        // not.
        EXPECT_EQ(ChosenProduct(player) == id, !isLocked) << id;
      }
    }
  }
}

GotchaReward InTheMiddleOfTheReel() {
  // The middle of the reel lies at x = 0, so the tile with the smallest distance from it wins: of
  // -3, 0.2 and 2 it is the one at 0.2. The reel must already hold tiles.
  const auto& tiles = GotchaManagerUI::instance->rewardListUI->rewardButtonList;
  return (*std::ranges::min_element(tiles, {}, [](const auto& tile) { return std::abs(tile->object.Position().x); }))
      ->reward;
}

// The shop has a buy button outside this window too, so the search is limited to the one inside.
const OnScreen buyInWindow = OnScreen("buy").In("details window");

void IsRefusedWhatIsTooDear(Player ada) {
  OpenShopFolder(ada, "Weapons", "SniperRifles");
  ChooseProduct(ada, "Weapon_Crossbow01");
  const int gold = ada.Ask(settings::MonetBCount);
  ada.Tap("buy");
  // With too little gold the purchase leads to the bank instead. Afterwards neither ownership nor
  // gold may have changed.
  ada.WaitFor("Bank/GoldComes");
  ada.Picture("too dear");
  ada.Tap(closeBank);
  EXPECT_FALSE(Owns(ada, "Weapon_Crossbow01"));
  EXPECT_EQ(ada.Ask(settings::MonetBCount), gold);
}

void TurnsAndBuysAGun(Tour& tour, Player ada) {
  OpenShopFolder(ada, "Weapons", "Rifles");
  ChooseProduct(ada, "Weapon_Rifle02");
  tour.Wait(0.3);
  const auto turn = [] {
    return MarketControllerUI::instance->previewController->shopPreviewObject->LocalEulerAngles();
  };

  const float yaw = ada.Ask(turn).y;
  ada.DragAt({250, 400}, {100, 0});  // more than a fifth of the stage
  // The remainder brings the difference into -180 to 180, so passing through zero does no harm.
  // From 10 to 293 degrees the plain difference is -283, which becomes 77.
  EXPECT_NEAR(std::remainder(yaw - ada.Ask(turn).y, 360), 77, 5);

  ada.Tap("buy");
  ada.WaitFor("Market/term_success_buy_product");
  tour.Wait(0.6);
  ada.Picture("bought");
}

/// However many quick taps buy one level.
void UpgradesIt(Tour& tour, Player ada) {
  // For a gun she already owns this opens the details window, and the purchase itself is made
  // there.
  ada.Tap("buy");
  tour.Wait(2);
  ada.Picture("upgrade");
  const int before = ada.Ask(settings::CashCount);
  // The place is taken once, while the button is on the screen. The taps then hit the same spot
  // whatever the window shows after the first.
  const Vector2 button = ada.Ask([] { return *buyInWindow.Point(); });
  for (int taps = 0; taps < 5; ++taps) {
    ada.TapAt(button);
    tour.Wait(0.15);
  }
  EXPECT_EQ(ChosenProduct(ada), "Weapon_Rifle02_UP1");
  // The balance may fall by the price of a single level, even after five taps within a second.
  EXPECT_EQ(before - ada.Ask(settings::CashCount),
            ada.Ask([] { return ProductConfig::GetProduct("Weapon_Rifle02_UP1")->Price(); }));
  ada.Tap("close details");
}

/// Quick taps buy one pack, and steady ones several.
void BuysGrenades(Tour& tour, Player ada) {
  OpenShopFolder(ada, "Supplies", "Grenades");
  ChooseProduct(ada, "Weapon_Frag01");
  const int price = ada.Ask([] { return ProductConfig::GetProduct("Weapon_Frag01")->Price(); });
  const Vector2 button = ada.Ask([] { return *OnScreen("buy").Point(); });
  // Six taps 0.1 seconds apart buy one pack, and six taps 0.3 apart buy three, as every second one
  // counts. Both fit a lock of more than 0.5 and at most 0.6 seconds after a purchase.
  for (const auto& [pause, packs] : {std::pair(0.1, 1), {0.3, 3}}) {
    // Lets the lock left by earlier taps run out, or the first tap of this round could be lost.
    tour.Wait(1);
    const int before = ada.Ask(settings::CashCount);
    for (int taps = 0; taps < 6; ++taps) {
      ada.TapAt(button);
      tour.Wait(pause);
    }
    EXPECT_EQ(before - ada.Ask(settings::CashCount), packs * price);
  }
}

void BuysAHat(Tour& tour, Player ada) {
  OpenShopFolder(ada, "Clothes", "ClothesHead");
  ChooseProduct(ada, "Clothes_Head02");
  tour.Wait(0.6);
  ada.Tap("buy");
  tour.Wait(0.6);
  // Unequip is on offer right after the purchase, so the hat is put on by itself. It has to be on
  // again at the end, because Bob looks for it later.
  ada.Tap("Market/itemUnequip");
  ada.Tap("Market/itemEquip");
  ada.Press("Escape");
  ada.WaitFor("Market/Title");
  ada.Picture("lobby");
}

void WearsThemBeforeAnother(Tour& tour, Player ada) {
  Player bob = tour.Veteran({.room = "shop"});
  // The start is only read again on a restart, which then brings her into Bob's room with what she
  // has bought.
  ada.Start().room = "shop";
  ada.Restart();
  ada.WaitForSpawn();
  bob.WaitUntil("he sees her gun and her hat", [] {
    for (const Ref<PlayerBehavior>& player : Scenes::FindAll<PlayerBehavior>()) {
      // Bob's game also holds his own character, which must not be mistaken for hers.
      if (player == PlayerBehavior::MyPlayer()) continue;
      const auto gun = player->object.FindBelow<BaseWeapon>();
      // Only the beginning of the name is compared, and the hat has to be there exactly once, so a
      // doubled one fails too.
      return gun && gun->object.name.starts_with("Weapon_Rifle02_UP1") &&
             std::ranges::count(player->wearableGraphicManager->config, "Clothes_Head02", &WearableGraphicConfig::id) ==
                 1;
    }
    return false;
  });
  ada.WalkTo({6, 0, -3});
  bob.WalkTo({6, 0, 3});
  ada.TurnTo(bob);
  bob.TurnTo(ada);
  bob.Picture("in a match");
  // These shots also wear the gun, which the repair that follows relies on.
  ada.HoldOn("fire", 1);
  bob.Quit();
}

void RepairsTheWornGun(Tour& tour, Player ada) {
  const auto wear = [] {
    return ProductConfig::GetProduct("Weapon_Rifle02_UP1")->GetCurrentTakeAwayDurabilityPercent();
  };
  ada.Start().room = "";
  ada.Restart();
  ada.GoToLobby();
  EXPECT_GT(ada.Ask(wear), 0);
  ada.Tap("Market/Title");
  tour.Wait(0.5);
  ada.Picture("worn");
  ada.Tap("repair");
  EXPECT_EQ(ada.Ask(wear), 0);
  // Nothing else of hers may be worn by now, or there would still be something to repair.
  EXPECT_FALSE(ada.CanTap("repair all"));
  ada.Tap("leave shop");
}

void SeesARentalEnd(Tour& tour, Player ada) {
  ada.Read([] { MarketController::RentProduct(*ProductConfig::GetProduct("Weapon_Lmg01"), 5); });
  ada.Tap("Market/Title");
  // The rented gun is a product with an id of its own. When the time is up, the choice has to move
  // to the ordinary gun by itself.
  ChooseProduct(ada, "Weapon_Lmg01_Rented");
  tour.Wait(0.5);
  ada.Picture("rented");
  ada.WaitFor("Market/RentEnded", 90);
  ada.Picture("end of rent");
  ada.Tap("Lobby/Ok");
  EXPECT_EQ(ChosenProduct(ada), "Weapon_Lmg01");
  ada.Tap("leave shop");
}

void BuysWhatWasOnTrial(Tour& tour, Player ada) {
  ada.Read([] {
    TemporalProductEndTimeWindow::NeedShowWindow();
    TemporalProductEndTimeWindow::TryShowWindow();
  });
  ada.Tap("1100");
  tour.Wait(0.6);
  ada.Picture("end of trial");
  EXPECT_TRUE(Owns(ada, "Armor_Body01"));
  ada.Press("Escape");
}

void OpensAChest(Tour& tour, Player ada) {
  ada.Tap("chest button");
  ada.WaitFor(openWoodenChest);
  ada.Picture("chests");
  ada.Tap(openWoodenChest);
  // The prize is settled as soon as the chest is opened, and the reel merely has to stop at it.
  // Her stock is read now, before the prize is added.
  const GotchaReward prize = ada.Ask(GotchaManager::lastSpinReward);
  const int stock = ada.Ask([&] { return StockOf(prize); });
  tour.Wait(4);
  ada.Picture("reel");
  ada.WaitFor("Chests/YouWon");
  EXPECT_EQ(ada.Ask(InTheMiddleOfTheReel).id, prize.id);
  EXPECT_EQ(ada.Ask([&] { return StockOf(prize); }), stock + prize.amount);
  tour.Wait(1.5);
  ada.Picture("prize");
  ada.Tap("Hud/Take");
}

// Reads the main texture of the first material on the first renderer, and gives an empty name if
// there is none.
std::string PaintOnShow() {
  const auto& textures =
      MarketPreviewController::upgradePreviewer->vehicleRenderers.front()->materials.front()->textures;
  const auto found = textures.find("_MainTex");
  return found == textures.end() ? "" : found->second->name;
}

}  // namespace

TOUR(TunedCar) {
  Player ada = tour.Veteran({.stored = StoreShopper});
  const auto look = [&](const char* name) {
    tour.Wait(1.2);
    ada.Picture(name);
  };
  ada.GoToLobby();
  ada.Tap("Market/Title");
  OpenShopFolder(ada, "Rides", "Cars");
  ChooseProduct(ada, "_car_hatch");
  look("car");
  ada.Tap("Market/Tune");
  EXPECT_EQ(ChosenProduct(ada).substr(0, 4), "Body");
  look("parts");
  ada.Tap("buy");
  look("first level");
  EXPECT_TRUE(ada.Sees("40")) << "what she has";
  EXPECT_TRUE(ada.Sees("46")) << "what the next level makes of it";
  ada.Tap("buy");
  tour.Wait(0.6);
  // Buying one level moves the choice on to the next.
  EXPECT_EQ(ChosenProduct(ada), "BodyUp2__car_hatch");
  const std::string paint = IdsOn(ada, ShopTiles).back();
  ChooseProduct(ada, paint);
  tour.Wait(0.6);
  ada.Tap("buy");
  look("paint");
  EXPECT_TRUE(ada.Ask([&] { return ProductConfig::GetProduct(paint)->Equipped(); }));
  // Both ids are copied before the loop begins, since the tiles change as she goes back and forth.
  // Neither is bought, so on leaving, the car must show her own paint again.
  for (const std::string& other : {IdsOn(ada, ShopTiles)[1], IdsOn(ada, ShopTiles)[4]}) {  // a part, a paint
    ChooseProduct(ada, other);
    ada.Tap("Lobby/Back");
    EXPECT_EQ(ChosenProduct(ada), "_car_hatch");
    EXPECT_EQ(ada.Ask(PaintOnShow), paint) << "after a look at " << other;
    // Back among the parts, where the next id can be chosen.
    ada.Tap("Market/Tune");
  }
  ada.Tap("Lobby/Back");
  look("back");
}

TOUR(Shop) {
  Player ada = tour.Veteran({.stored = StoreShopper});
  ada.GoToLobby();
  ada.Tap("Market/Title");
  SelectEveryProduct(ada);
  IsRefusedWhatIsTooDear(ada);
  TurnsAndBuysAGun(tour, ada);
  UpgradesIt(tour, ada);
  BuysGrenades(tour, ada);
  BuysAHat(tour, ada);
  WearsThemBeforeAnother(tour, ada);
  RepairsTheWornGun(tour, ada);
  SeesARentalEnd(tour, ada);
  BuysWhatWasOnTrial(tour, ada);
  OpensAChest(tour, ada);
}

TOUR(RepairAll) {
  Player ada = tour.Veteran({.stored = StoreShopper});
  const auto wear = [] { return ProductConfig::GetProduct("Weapon_Lmg01")->GetCurrentTakeAwayDurabilityPercent(); };
  // Cash and gold are read together, so one comparison covers both.
  const auto money = [] { return std::pair(settings::CashCount(), settings::MonetBCount()); };
  ada.GoToLobby();
  ada.Read([] {
    for (const char* id : {"Weapon_Lmg01", "Weapon_Beam01"}) {
      Product& weapon = *ProductConfig::GetProduct(id);
      weapon.SetPurchased(true);
      DurabilityManager::Damage(weapon, weapon.maxDurability / 2);
    }
    // One repair costs gold and the other cash, so a lack of gold alone has to stop both.
    ProductConfig::GetProduct("Weapon_Beam01")->fixPriceMoneyType = MoneyType::Gold;
    ProductConfig::GetProduct("Weapon_Rifle02_UP1")->SetPurchased(true);
    for (const char* id : {"Weapon_Rifle02", "Weapon_Sniper03"}) {  // improved, and lent until yesterday
      Product& weapon = *ProductConfig::GetProduct(id);
      // Compared as a string, because two plain pointers would be compared by address. Neither of
      // these guns may be charged for, the one because its improved version is owned and the other
      // because it is not hers.
      weapon.SetPurchased(id == std::string("Weapon_Rifle02"));
      DurabilityManager::Damage(weapon, weapon.maxDurability / 2);
    }
  });
  const auto [cash, gold] = ada.Ask(money);
  ada.Tap("Market/Title");
  ada.Tap("repair all");
  ada.WaitFor("Bank/GoldComes");
  // All or nothing: the part she could have paid in cash is neither charged nor repaired.
  EXPECT_EQ(ada.Ask(money), std::pair(cash, gold));
  EXPECT_EQ(ada.Ask(wear), 0.5f);

  ada.Tap(closeBank);
  ada.Read([] { settings::GiveGold(300); });
  ada.Tap("repair all");
  // The 300 gold just given is spent to the last piece, and 300 cash goes with it. A charge for
  // either of the other two guns would show here.
  EXPECT_EQ(ada.Ask(money), std::pair(cash - 300, gold));
  EXPECT_EQ(ada.Ask(wear), 0);
}

// Repairs before it damages, so the wear is exactly the given share, whatever the gear had gone
// through before.
static void WearOut(const Player& player, const char* id, float share) {
  player.Read([&] {
    Product& gear = *ProductConfig::GetProduct(id);
    gear.SetPurchased(true);
    MarketController::Equip(gear);
    DurabilityManager::Fix(gear);
    DurabilityManager::Damage(gear, share * gear.maxDurability);
  });
}

TOUR(WornOutGear) {
  Player ada = tour.Veteran();
  ada.GoToLobby();
  for (const char* id : {"Armor_Body02", "Weapon_Lmg01"}) {
    EXPECT_FALSE(ada.Sees("Lobby/BrokenGear"));
    WearOut(ada, id, 1);
    ada.WaitFor("Lobby/BrokenGear");
    ada.Picture(Join("worn out ", id));
    // Brings the vest to a hair from breaking, which ends its warning and lets the first hits in
    // the match finish it. The machine gun stays broken, so the free rifle has to take its place.
    WearOut(ada, "Armor_Body02", 0.9999f);
    tour.Wait(1.5);
  }
  ada.GoIntoMatch();
  const auto first = [] { return InventoryController::Inventory()->GetFirstItem(StorageType::firstWeapon); };
  // Stops the tour if the slot is empty, as the next check reads the item in it.
  ASSERT_TRUE(ada.Ask([&] { return first() != nullptr; }));
  EXPECT_EQ(ada.Ask([&] { return first()->Id; }), "Weapon_Rifle01") << "the free one of its kind";
  ada.WaitFor("Broken: Patrol vest. The shop repairs it", 90);  // as soon as somebody hits her
  ada.Picture("her vest breaks");
}

TOUR(RentalThatEndsWhileTheGameIsClosed) {
  Player ada = tour.Veteran();
  ada.GoToLobby();
  ada.Read([] { MarketController::RentProduct(*ProductConfig::GetProduct("Weapon_Lmg01"), 3600); });
  ada.Quit();
  // The rental of 3600 seconds runs out while no game is there to notice, so the restart has to
  // find out.
  tour.SkipHours(2);
  ada.Restart();
  ada.WaitFor("Market/RentEnded");
  tour.Wait(1);
  ada.Picture("rental ended meanwhile");
  ada.Tap("Lobby/Ok");
  ada.GoToLobby();
}

/// What both of them still load is for nobody then.
TOUR(LobbyLeftWhileShopAndChestsOpen) {
  Player ada = tour.Veteran();
  ada.GoToLobby();
  // All three happen in one call, so the lobby is loaded anew while the chests and the shop are
  // still opening.
  ada.Read([] {
    GotchaShowButton::instance->OnClick();
    MarketController::Instance().ShowMarket();
    Scenes::Load("Lobby");
  });
  // Time for late results of that loading to arrive and do harm, if they can.
  tour.Wait(2);
  EXPECT_TRUE(ada.Sees("Start/Play"));
}
