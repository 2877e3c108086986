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
#include "catalogue/products/ProductWeapon.h"
#include "catalogue/sales/MarketSaleController.h"
#include "combatants/looks/WearableGraphicManager.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/localisation/Localisation.h"
#include "engine/maths/Vector.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/ScrollView.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "foundation/widgets/RAVLOColors.h"
#include "inventory/screens/InfoElementHandler.h"
#include "market/previews/MarketPreviewController.h"
#include "market/previews/SkinExport.h"
#include "market/rentals/TemporalProductEndTimeWindow.h"
#include "market/shop/MarketCategories.h"
#include "market/shop/MarketControllerUI.h"
#include "market/shop/MarketPanel.h"
#include "market/shop/MarketProductButton.h"
#include "market/shop/MarketProductsPanel.h"
#include "market/shop/MarketTexts.h"
#include "market/shop/ShopEntries.h"
#include "market/stats/AdditionalInfoPanels.h"
#include "market/stats/InfoPanelChoice.h"
#include "market/stats/MarketProductInfo.h"
#include "market/stats/UIDiagram.h"
#include "market/stats/VehiclePanels.h"
#include "progression/gacha/GotchaChest.h"
#include "progression/gacha/GotchaManager.h"
#include "progression/gacha/GotchaManagerUI.h"
#include "progression/gacha/GotchaRewardList.h"
#include "progression/gacha/GotchaShowButton.h"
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
  player.WaitUntil("the list stands still",  // a tap would only stop it
                   [] { return MarketControllerUI::instance->productsPanel->scrollView->momentum == Vector3(); });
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
      EXPECT_FALSE(IdsOn(player, ShopTiles).empty()) << folder;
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
  bob.TurnTo(ada);
  bob.Picture("in a match");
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

namespace {

/// Announced, or of a kind that the game does not have yet. It borrows the texts of a product that exists.
template <typename Kind>
Kind& AddToCatalogue(const char* category, const char* folder, const std::string& like) {
  const Product& model = *ProductConfig::GetProduct(like);
  Kind& product = Resources::Create<Kind>();
  product.id = like + "_Rented";
  product.categoryName = category;
  product.subCategoryName = folder;
  product.texture = model.texture;
  product.preview = model.preview;
  product.availableForBuy = true;
  ProductConfig::instance->AddProduct(product);
  return product;
}

MarketProductInfo& FullPanels() { return *MarketControllerUI::instance->productsPanel->productInfoPanel; }

/// In the place of the mini panel, which comes back with HideInfoPanels.
void ShowFullPanel(MarketProductInfoPanel& panel, Product& product) {
  MarketControllerUI::instance->miniInfoPanel->object.SetActive(false);
  panel.object.SetActive(true);
  panel.SetInfo(product, true, true);
}

}  // namespace

/// No button of the shop leads to these.
TOUR(ShopSparePanels) {
  for (const auto& [width, height, language] : {std::tuple{1280, 720, "en"}, {1024, 768, "ru"}}) {
    Player ada = tour.Veteran({.width = width, .height = height, .language = language, .stored = StoreShopper});
    const auto look = [&](const std::string& name) {
      tour.Wait(0.8);
      ada.Picture(Join(width, " ", language, " ", name));
    };
    ada.GoToLobby();
    ada.Read([] {
      AddToCatalogue<ProductInDevelopment>("Rides", "Cars", "_car_sport");
      ProductTitan& titan = AddToCatalogue<ProductTitan>("Rides", "Cars", "_car_pickup");
      titan.speed = titan.strength = titan.mainWeaponDamage = 80;
      titan.onlyForTitans = true;
    });
    ada.Read([] {
      ProductConfig::GetProduct("Weapon_Smg01")->newProduct = true;
      ProductConfig::GetProduct("Weapon_Rifle03")->bestPrice = true;
      MarketSaleController::AllSales() = {
          std::make_shared<MarketSale>("Weapon_Rifle02", MoneyType::Gold, 2600, 30, 45),
          std::make_shared<MarketSale>("Weapon_Rifle03", MoneyType::Cash, 6500, 4900, 25)};
      MarketController::RentProduct(*ProductConfig::GetProduct("Weapon_Beam01"), 3600);
      DurabilityManager::Damage(*ProductConfig::GetProduct("Weapon_Beam01_Rented"), 1'000'000);
    });
    ada.Tap("Market/Title");
    Choose(ada, "Weapon_Rifle02");
    look("tags and a sale");
    ada.Read([] {
      MarketProductInfoPanel& levels = *FullPanels().gunInfoPanel;
      ShowFullPanel(levels, *ProductConfig::GetProduct("Weapon_Rifle02_UP1"));
      EXPECT_EQ(levels.upgradesGrid->object.ChildCount(), 3);
      EXPECT_EQ(dynamic_cast<MarketGunInfoPanel&>(levels).efficiencyInfo->additionalBar->color,
                RAVLOColors::Get("CompareGreen"));
    });
    ada.Tap({"the last level", [] { return Ref(FullPanels().gunInfoPanel->upgradesGrid->object.Child(2)); }});
    EXPECT_EQ(ada.Ask([] { return FullPanels().gunInfoPanel->currentProduct->id; }), "Weapon_Rifle02_UP2");
    look("levels of a gun");
    ada.Read([] { FullPanels().HideInfoPanels(); });

    const auto show = [&](const char* category, const char* folder,
                          Ref<MarketProductInfoPanel> MarketProductInfo::* panel) {
      OpenFolder(ada, category, folder);
      ada.Read([&] { ShowFullPanel(*(FullPanels().*panel), *MarketControllerUI::instance->selectedProduct()); });
      look(Join("full ", folder));
      ada.Read([] { FullPanels().HideInfoPanels(); });
    };
    show("Armor", "Body", &MarketProductInfo::armorInfoPanel);
    show("Supplies", "Grenades", &MarketProductInfo::comsumableInfoPanel);
    show("Supplies", "MedKits", &MarketProductInfo::comsumableTextInfoPanel);

    OpenFolder(ada, "Supplies", "Boosts");
    ada.Read([] {
      MarketSuppliesPanel& supplies = *MarketControllerUI::instance->suppliesPanel;
      MarketControllerUI::instance->productsPanel->scrollView->object.SetActive(false);
      supplies.object.SetActive(true);
      supplies.InitButtons();
      EXPECT_EQ(supplies.boostsGrid->object.ChildCount(), 3);
    });
    look("supplies");

    OpenFolder(ada, "Rides", "Cars");
    tour.Wait(0.5);
    ada.Read([] {
      MarketCarMiniInfoPanel& car = *MarketControllerUI::instance->previewController->carPanel;
      car.SetUpgradeInfo(*ProductConfig::GetProduct<ProductVehicleUpgrade>("EngineUp1__car_hatch"));
      EXPECT_EQ(car.speedCount->text, "48");
      EXPECT_EQ(car.strengthCount->text, "");
    });
    look("tuning");
    Choose(ada, "_car_sport_Rented");
    look("announced");
    Choose(ada, "_car_pickup_Rented");
    look("titan");
    ada.Read([] { MarketControllerUI::instance->notForRAVLO->SetActive(true); });
    look("not for the battle royale");
    ada.Tap("Lobby/Ok");
    ada.Quit();
  }
}

/// What stands on no screen, only in a template for developers.
TOUR(ShopSpareParts) {
  for (const char* language : {"en", "ru"}) {
    Player ada = tour.Veteran({.scene = "Lobby", .language = language, .stored = StoreShopper});
    ada.WaitFor("Market/Title");
    ada.Tap("Market/Title");
    OpenFolder(ada, "Rides", "Cars");
    tour.Wait(0.5);
    ada.Read([] {
      const MarketControllerUI& market = *MarketControllerUI::instance;
      SceneObject& parts = Copy(*Resources::Load<SceneObject>("Market/SpareParts"), {.parent = &*market.marketHolder});
      const auto part = [&]<typename Kind>(std::type_identity<Kind>) -> Kind& {
        return *parts.FindBelow<Kind>(Among::All);
      };
      const auto product = [](const char* id) -> Product& { return *ProductConfig::GetProduct(id); };
      part(std::type_identity<WeaponBox>()).DrawTexture(product("Weapon_Rifle02"));
      part(std::type_identity<MarketVehicleSkinButton>())
          .InitProductButton(*market.productsPanel, *ProductConfig::GetProducts("Hidden", "VehicleSkins").at(1));
      part(std::type_identity<MarketSkinInfoPanel>()).SetInfo(product("shablon_03"), true, false);
      part(std::type_identity<MarketWearableInfoPanel>()).SetInfo(product("Armor_Hat02"), true, false);
      part(std::type_identity<EffectiveDistanceDiagram>())
          .ShowDiagram(ProductConfig::GetProduct<ProductWeapon>("Weapon_Smg01"));
      part(std::type_identity<HealthPackAdditionaInfoPanel>()).SetInfo(product("Medkit_Kit"));
      SkinsExporterPanel& skins = part(std::type_identity<SkinsExporterPanel>());
      for (const char* id : {"shablon_01", "shablon_02", "shablon_07"}) {
        skins.SetButton(id, skins.panelButtons.size());
        skins.panelButtons.back()->LoadProductTexture(product(id));
      }
      skins.panelButtons[1]->OnClick();
    });
    tour.Wait(1);
    ada.Picture(language);
    ada.Quit();
  }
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

/// What both of them still load is for nobody then.
TOUR(LobbyLeftWhileShopAndChestsOpen) {
  Player ada = tour.Veteran();
  ada.GoToLobby();
  ada.Read([] {
    GotchaShowButton::instance->OnClick();
    MarketController::Instance().ShowMarket();
    Scenes::Load("Lobby");
  });
  tour.Wait(2);
  ada.GoToLobby();
}

TOUR(ChestButtonLeavesNothingBehind) {
  Player ada = tour.Veteran();
  ada.GoToLobby();
  const auto listeners = [] { return Localisation::OnChange().Count(); };
  const int before = ada.Ask(listeners);
  ada.Read([] {
    for (int i = 0; i < 3; ++i) GotchaShowButton::instance->SetUI();
    GotchaManager::instance().WoodenChest.Open();
    GotchaShowButton::instance->SetUI();
  });
  EXPECT_EQ(ada.Ask(listeners), before);

  // Its label outlives it here, and would show a countdown that went on.
  const auto time = [] { return Scenes::FindObject("countdown")->Find<Label>()->text; };
  ada.Read([] { GotchaShowButton::instance->timer->object.name = "countdown"; });
  const std::string first = ada.Ask(time);
  tour.Wait(2);
  const std::string last = ada.Ask(time);
  EXPECT_NE(last, first);
  ada.Read([] { DestroyNow(*GotchaShowButton::instance); });
  tour.Wait(2);
  EXPECT_EQ(ada.Ask(time), last);
  EXPECT_EQ(ada.Ask(listeners), before - 1);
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
      if (!player.CanTap("more")) continue;
      player.Tap("more");
      look(category + " details");
      player.Tap("close details");
    }
    for (const auto& [category, folder] : {std::pair{"Weapons", "Melee"}, {"Supplies", "MedKits"}, {"Armor", "Hats"}}) {
      OpenFolder(player, category, folder);
      player.Tap("more");
      look(Join(folder, " details"));
      player.Tap("close details");
    }
    OpenFolder(player, "Supplies", "Chests");
    for (int i = 0; i < 2; ++i) {
      player.Tap("buy");
      look("Chests");
    }
    player.Tap("leave shop");
    player.Read([] { MarketController::RentProduct(*ProductConfig::GetProduct("Weapon_Lmg01"), 1); });
    player.WaitFor("Market/RentEnded", 90);
    look("end of rent");
    player.Tap(OnScreen("Market/Weapon_Lmg01_title").In("end of rent"));
    EXPECT_EQ(SelectedId(player), "Weapon_Lmg01");
    player.Tap("leave shop");
    EXPECT_FALSE(player.Sees("Market/RentEnded"));
    player.Read([] {
      TemporalProductEndTimeWindow::NeedShowWindow();
      TemporalProductEndTimeWindow::TryShowWindow();
    });
    look("end of trial");
    player.Press("Escape");
    player.Tap("chest button");
    look("chests");
    player.Tap(openWoodenChest);
    player.WaitFor("Chests/YouWon");
    tour.Wait(1);
    look("prize");
    player.Quit();
  }
}
