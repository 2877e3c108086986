#include <algorithm>
#include <cmath>
#include <string>
#include <tuple>
#include <vector>

#include "catalogue/ownership/DurabilityManager.h"
#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/ProductComsumable.h"
#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductVehicle.h"
#include "combatants/looks/WearableGraphicManager.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/maths/Vector.h"
#include "engine/text/Text.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "foundation/widgets/RAVLOColors.h"
#include "inventory/screens/InfoElementHandler.h"
#include "market/previews/MarketPreviewController.h"
#include "market/rentals/TemporalProductEndTimeWindow.h"
#include "market/shop/MarketCategories.h"
#include "market/shop/MarketControllerUI.h"
#include "market/shop/MarketPanel.h"
#include "market/shop/MarketProductsPanel.h"
#include "market/shop/MarketTexts.h"
#include "market/stats/MarketProductInfo.h"
#include "market/stats/VehiclePanels.h"
#include "progression/gacha/GotchaChest.h"
#include "progression/gacha/GotchaManager.h"
#include "progression/gacha/GotchaManagerUI.h"
#include "progression/gacha/GotchaRewardList.h"
#include "support/OnScreen.h"
#include "support/Tour.h"
#include "support/TourPlayer.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

void StoreShopper(const std::string&) {
  ZAVStorage::Set<int>("CerrentLevel_RAVLO", 12, true);
  ZAVStorage::Set<int>(settings::keyKolCoins, 30'000, true);
  ZAVStorage::Set<int>(settings::keyMonetBCount, 10, true);
}

OnScreen ShopButton(const std::string& id, MarketPanel& (*panel)()) {
  return {id, [=]() -> Ref<SceneObject> {
            for (const Ref<MarketButton>& button : panel().panelButtons)
              if (button->id == id) return button->object;
            return nullptr;
          }};
}

MarketPanel& ShopCategories() { return *MarketControllerUI::instance->categoriesPanel; }
MarketPanel& ShopFolders() { return *MarketControllerUI::instance->subcategoriesPanel; }
MarketPanel& ShopTiles() { return *MarketControllerUI::instance->productsPanel; }

std::vector<std::string> IdsOn(const Player& player, MarketPanel& (*panel)()) {
  return player.Ask([=] {
    std::vector<std::string> ids;
    for (const Ref<MarketButton>& button : panel().panelButtons) ids.push_back(button->id);
    return ids;
  });
}

std::string SelectedId(const Player& player) {
  return player.Ask([] { return ShopTiles().selected; });
}

void Choose(Player player, const std::string& id) {
  if (SelectedId(player) == id) return;
  player.ScrollTo(ShopButton(id, ShopTiles));
  player.Tap(ShopButton(id, ShopTiles));
}

void OpenFolder(Player player, const char* category, const char* folder) {
  player.Tap(ShopButton(category, ShopCategories));
  player.Tap(ShopButton(folder, ShopFolders));
}

bool Owns(const Player& player, const std::string& id) {
  return player.Ask([&] { return ProductConfig::IsPurchaseProduct(id); });
}

/// Only what is above his level refuses to be selected.
void SelectEveryProduct(Player player) {
  for (const std::string& category : IdsOn(player, ShopCategories)) {
    player.Tap(ShopButton(category, ShopCategories));
    for (const std::string& folder : IdsOn(player, ShopFolders)) {
      player.Tap(ShopButton(folder, ShopFolders));
      for (const std::string& id : IdsOn(player, ShopTiles)) {
        Choose(player, id);
        const bool isLocked = player.Ask([&] { return IsLockedByLevel(*ProductConfig::GetProduct(id)); });
        EXPECT_EQ(SelectedId(player) == id, !isLocked) << id;
      }
    }
  }
}

/// How much of it the player has.
int StockOf(const GotchaReward& reward) {
  if (reward.type == GotchaRewardType::Cash) return settings::CashCount();
  if (reward.type == GotchaRewardType::Gold) return settings::MonetBCount();
  const auto supply = ProductConfig::GetProduct<ProductComsumable>(reward.id);
  return supply ? supply->Count() : ProductConfig::IsPurchaseProduct(reward.id);
}

GotchaReward InTheMiddleOfTheReel() {
  const auto& tiles = GotchaManagerUI::instance->rewardListUI->rewardButtonList;
  return (*std::ranges::min_element(tiles, {}, [](const auto& tile) { return std::abs(tile->object.Position().x); }))
      ->reward;
}

const OnScreen openWoodenChest = OnScreen("open").In("Chest_Wooden"),
               buyInWindow = OnScreen("buy").In("details window");

}  // namespace

TOUR(Shop) {
  Player ada = tour.Veteran({.stored = StoreShopper});
  ada.GoToLobby();
  ada.Tap("Market/Title");
  SelectEveryProduct(ada);

  // Too dear
  OpenFolder(ada, "Weapons", "SniperRifles");
  Choose(ada, "Weapon_Crossbow01");
  const int gold = ada.Ask(settings::MonetBCount);
  ada.Tap("buy");
  ada.WaitFor("Market/LacksGold");
  ada.Picture("too dear");
  ada.Tap("Lobby/Ok");
  EXPECT_FALSE(Owns(ada, "Weapon_Crossbow01"));
  EXPECT_EQ(ada.Ask(settings::MonetBCount), gold);

  // A gun, its next level, and a hat
  OpenFolder(ada, "Weapons", "Rifles");
  Choose(ada, "Weapon_Rifle02");
  ada.Tap("buy");
  ada.WaitFor("Market/term_success_buy_product");
  tour.Wait(0.6);
  ada.Picture("bought");
  ada.Tap("buy");
  tour.Wait(2);
  ada.Picture("upgrade");
  const int before = ada.Ask(settings::CashCount);
  const Vector2 button = ada.Ask([] { return *buyInWindow.Point(); });
  ada.TapAt(button);
  ada.TapAt(button);
  EXPECT_EQ(SelectedId(ada), "Weapon_Rifle02_UP1");
  EXPECT_EQ(before - ada.Ask(settings::CashCount),
            ada.Ask([] { return ProductConfig::GetProduct("Weapon_Rifle02_UP1")->Price(); }));
  ada.Tap("close details");
  OpenFolder(ada, "Clothes", "ClothesHead");
  Choose(ada, "Clothes_Head02");
  tour.Wait(0.6);
  ada.Tap("buy");
  tour.Wait(0.6);
  ada.Tap("Market/itemUnequip");
  ada.Tap("Market/itemEquip");
  ada.Press("Escape");
  ada.WaitFor("Market/Title");
  ada.Picture("lobby");

  // Another player sees both
  Player bob = tour.Veteran({.room = "shop"});
  ada.Start().room = "shop";
  ada.Restart();
  ada.WaitForSpawn();
  bob.WaitUntil("he sees her gun and her hat", [] {
    for (const Ref<PlayerBehavior>& player : Scenes::FindAll<PlayerBehavior>()) {
      if (player == PlayerBehavior::MyPlayer()) continue;
      const auto gun = player->object.FindBelow<BaseWeapon>();
      return gun && gun->object.name.starts_with("Weapon_Rifle02_UP1") &&
             std::ranges::count(player->wearableGraphicManager->config, "Clothes_Head02", &WearableGraphicConfig::id) ==
                 1;
    }
    return false;
  });
  ada.WalkTo({6, 0, -3});
  bob.WalkTo({6, 0, 3});
  ada.TurnTo(bob);
  ada.HoldOn("fire", 1);
  bob.Quit();

  // The worn gun is repaired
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
  EXPECT_FALSE(ada.CanTap("repair all"));
  ada.Tap("leave shop");

  // A rental ends while he looks at it
  ada.Read([] { MarketController::RentProduct(*ProductConfig::GetProduct("Weapon_Lmg01"), 5); });
  ada.Tap("Market/Title");
  Choose(ada, "Weapon_Lmg01_Rented");
  tour.Wait(0.5);
  ada.Picture("rented");
  ada.WaitFor("Market/RentEnded", 90);
  ada.Picture("end of rent");
  ada.Tap("Lobby/Ok");
  EXPECT_EQ(SelectedId(ada), "Weapon_Lmg01");
  ada.Tap("leave shop");

  // What he had on trial is offered for good
  ada.Read([] {
    TemporalProductEndTimeWindow::NeedShowWindow();
    TemporalProductEndTimeWindow::TryShowWindow();
  });
  ada.Tap("1100");
  tour.Wait(0.6);
  ada.Picture("end of trial");
  EXPECT_TRUE(Owns(ada, "Armor_Body01"));
  ada.Press("Escape");

  // A chest gives what the reel shows
  ada.Tap("chest button");
  ada.WaitFor(openWoodenChest);
  ada.Picture("chests");
  ada.Tap(openWoodenChest);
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

TOUR(RepairAll) {
  Player ada = tour.Veteran({.stored = StoreShopper});
  const auto wear = [] { return ProductConfig::GetProduct("Weapon_Lmg01")->GetCurrentTakeAwayDurabilityPercent(); };
  const auto money = [] { return std::pair(settings::CashCount(), settings::MonetBCount()); };
  ada.GoToLobby();
  ada.Read([] {
    for (const char* id : {"Weapon_Lmg01", "Weapon_Beam01"}) {
      Product& weapon = *ProductConfig::GetProduct(id);
      DurabilityManager::Damage(weapon, weapon.maxDurability / 2);
    }
    ProductConfig::GetProduct("Weapon_Beam01")->fixPriceMoneyType = MoneyType::Gold;
  });
  const auto [cash, gold] = ada.Ask(money);
  ada.Tap("Market/Title");
  ada.Tap("repair all");
  ada.WaitFor("Market/LacksGold");
  EXPECT_EQ(ada.Ask(money), std::pair(cash, gold));
  EXPECT_EQ(ada.Ask(wear), 0.5f);

  ada.Tap("Lobby/Ok");
  ada.Read([] { settings::GiveGold(300); });
  ada.Tap("repair all");
  EXPECT_EQ(ada.Ask(money), std::pair(cash - 300, gold));
  EXPECT_EQ(ada.Ask(wear), 0);
}

/// No button of the shop leads to these.
TOUR(ShopSparePanels) {
  Player ada = tour.Veteran({.stored = StoreShopper});
  ada.GoToLobby();
  ada.Tap("Market/Title");
  Choose(ada, "Weapon_Rifle02");
  const auto levels = []() -> MarketProductInfoPanel& {
    return *MarketControllerUI::instance->productsPanel->productInfoPanel->gunInfoPanel;
  };
  ada.Read([&] {
    levels().object.SetActive(true);
    levels().SetInfo(*ProductConfig::GetProduct("Weapon_Rifle02_UP1"), true, true);
    EXPECT_EQ(levels().upgradesGrid->object.ChildCount(), 3);
    EXPECT_EQ(dynamic_cast<MarketGunInfoPanel&>(levels()).efficiencyInfo->additionalBar->color,
              RAVLOColors::Get("CompareGreen"));
  });
  ada.Tap({"the last level", [&] { return Ref(levels().upgradesGrid->object.Child(2)); }});
  EXPECT_EQ(ada.Ask([&] { return levels().currentProduct->id; }), "Weapon_Rifle02_UP2");

  OpenFolder(ada, "Supplies", "Boosts");
  ada.Read([] {
    MarketSuppliesPanel& supplies = *MarketControllerUI::instance->suppliesPanel;
    supplies.object.SetActive(true);
    supplies.InitButtons();
    EXPECT_EQ(supplies.boostsGrid->object.ChildCount(), 3);
  });

  OpenFolder(ada, "Rides", "Cars");
  tour.Wait(0.5);
  ada.Read([] {
    MarketCarMiniInfoPanel& car = *MarketControllerUI::instance->previewController->carPanel;
    car.SetUpgradeInfo(*ProductConfig::GetProduct<ProductVehicleUpgrade>("EngineUp1__car_hatch"));
    EXPECT_EQ(car.speedCount->text, "48");
    EXPECT_EQ(car.strengthCount->text, "");
  });
}

TOUR(ChestCutShort) {
  Player ada = tour.Veteran({.stored = StoreShopper});
  ada.GoToLobby();
  ada.Tap("chest button");
  ada.Tap(openWoodenChest);
  ada.Tap("Hud/Take");
  const int gold = ada.Ask(settings::MonetBCount);
  ada.Tap(openWoodenChest);  // the next one has to be paid for
  const int paid = ada.Ask(settings::MonetBCount);
  EXPECT_LT(paid, gold);
  const GotchaReward prize = ada.Ask(GotchaManager::lastSpinReward);
  const int stock = ada.Ask([&] { return StockOf(prize); });

  ada.Kill();
  ada.Restart();
  ada.WaitFor("Chests/YouWon");
  ada.Kill();
  ada.Restart();
  ada.GoToLobby();
  tour.Wait(2);
  EXPECT_FALSE(ada.Sees("Chests/YouWon"));
  EXPECT_EQ(ada.Ask([&] { return StockOf(prize); }), stock + prize.amount);
  EXPECT_EQ(ada.Ask(settings::MonetBCount), paid + (prize.type == GotchaRewardType::Gold ? prize.amount : 0));
}

TOUR(ShopLooks) {
  for (const auto& [width, height, language, columns] :
       {std::tuple{1280, 720, "en", 3}, {2400, 1080, "en", 4}, {1024, 768, "ru", 2}}) {
    Player player = tour.Veteran({.width = width, .height = height, .language = language, .stored = StoreShopper});
    const auto look = [&](const std::string& name) {
      tour.Wait(0.8);
      player.Picture(Join(width, " ", language, " ", name));
    };
    player.GoToLobby();
    player.Tap("Market/Title");
    EXPECT_EQ(player.Ask([] { return ShopTiles().buttonsGrid->cellsPerLine; }), columns);
    for (const std::string& category : IdsOn(player, ShopCategories)) {
      player.Tap(ShopButton(category, ShopCategories));
      Choose(player, IdsOn(player, ShopTiles).at(1));
      look(category);
      if (!player.CanTap("more") || width > 2000) continue;
      player.Tap("more");
      look(category + " details");
      player.Tap("close details");
    }
    player.Tap("leave shop");
    player.Tap("chest button");
    look("chests");
    player.Quit();
  }
}
