/*
 * Opens the market in windows of several shapes, in English and Russian, and takes pictures of its
 * screens while checking a few facts about them. The first tour goes mostly by taps, as a shopper
 * would; the other two reach through MarketControllerUI::instance to raise panels and template
 * parts directly. Code handed to Read or Ask runs in the player's own game, which is where such
 * statics have their meaning. Each round starts a new player and ends with Quit.
 */
#include <string>
#include <tuple>

#include "catalogue/ownership/DurabilityManager.h"
#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductVehicle.h"
#include "catalogue/products/ProductWeapon.h"
#include "catalogue/sales/MarketSaleController.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/ScrollView.h"
#include "foundation/storage/settings.h"
#include "foundation/widgets/RAVLOColors.h"
#include "inventory/screens/InfoElementHandler.h"
#include "lobby/controllerMenu.h"
#include "market/previews/MarketPreviewController.h"
#include "market/previews/RotationObject.h"
#include "market/previews/SkinExport.h"
#include "market/rentals/TemporalProductEndTimeWindow.h"
#include "market/shop/MarketControllerUI.h"
#include "market/shop/MarketPanel.h"
#include "market/shop/MarketProductButton.h"
#include "market/shop/MarketProductsPanel.h"
#include "market/shop/ShopEntries.h"
#include "market/stats/AdditionalInfoPanels.h"
#include "market/stats/InfoPanelChoice.h"
#include "market/stats/MarketProductInfo.h"
#include "market/stats/UIDiagram.h"
#include "market/stats/VehiclePanels.h"
#include "support/OnScreen.h"
#include "support/Tour.h"
#include "support/TourPlayer.h"
#include "support/TourShopping.h"

// Each row joins a window and a language with the number of tiles expected side by side: 2 at 1024
// by 768, 3 at 1280 by 720, 4 at 2400 by 1080. The steps of a round build on one another, so
// moving one may leave the next without the screen it taps on.
TOUR(ShopLooks) {
  for (const auto& [width, height, language, columns] :
       {std::tuple{1280, 720, "en", 3}, {2400, 1080, "en", 4}, {1024, 768, "ru", 2}}) {
    Player player = tour.Veteran({.width = width, .height = height, .language = language, .stored = StoreShopper});
    const auto look = [&](const std::string& name) {
      // Waits before the picture, so that a panel just opened has 0.8 seconds to settle. Width and
      // language go into the name and keep the rounds apart.
      tour.Wait(0.8);
      player.Picture(Join(width, " ", language, " ", name));
    };
    player.GoToLobby();
    player.Tap("Market/Title");
    EXPECT_EQ(player.Ask([] { return ShopTiles().buttonsGrid->cellsPerLine; }), columns);
    for (const std::string& category : IdsOn(player, ShopCategories)) {
      player.Tap(ShopButton(category, ShopCategories));
      // The second tile, not the first, so the picture follows a real change of choice. A category
      // needs at least two products for this.
      ChooseProduct(player, IdsOn(player, ShopTiles).at(1));
      look(category);
      // Some products offer no details; their category gets one picture instead of two.
      if (!player.CanTap("more")) continue;
      player.Tap("more");
      look(category + " details");
      player.Tap("close details");
    }
    // Here "more" is tapped without asking first: the product that is chosen when one of these
    // folders opens must have details.
    for (const auto& [category, folder] : {std::pair{"Weapons", "Melee"}, {"Supplies", "MedKits"}, {"Armor", "Hats"}}) {
      OpenShopFolder(player, category, folder);
      player.Tap("more");
      look(Join(folder, " details"));
      player.Tap("close details");
    }
    OpenShopFolder(player, "Supplies", "Chests");
    for (int i = 0; i < 2; ++i) {
      player.Tap("buy");
      look("Chests");
    }
    player.Tap("leave shop");
    // A rental of length 1 runs out while the tour looks on, unlike the 3600 in ShopSparePanels.
    // Its notice may take up to 90 to appear.
    player.Read([] { MarketController::RentProduct(*ProductConfig::GetProduct("Weapon_Lmg01"), 1); });
    player.WaitFor("Market/RentEnded", 90);
    look("end of rent");
    // The search is narrowed to the notice, since the same title can stand elsewhere on the
    // screen. The tap must lead back into the shop with that very gun chosen.
    player.Tap(OnScreen("Market/Weapon_Lmg01_title").In("end of rent"));
    EXPECT_EQ(ChosenProduct(player), "Weapon_Lmg01");
    player.Tap("leave shop");
    EXPECT_FALSE(player.Sees("Market/RentEnded"));
    // Raises the window directly, so that no trial has to run out first.
    player.Read([] {
      TemporalProductEndTimeWindow::NeedShowWindow();
      TemporalProductEndTimeWindow::TryShowWindow();
    });
    look("end of trial");
    player.Press("Escape");
    player.Tap("chest button");
    look("chests");
    // Several chests have an "open" button, hence the narrowing to one. The shopper cannot pay for
    // this one and lands in the bank, which has to be closed before the wooden chest can be
    // tapped.
    player.Tap(OnScreen("open").In("Chest_Bronze"));
    look("chest too dear");
    player.Tap(closeBank);
    // Closing the bank must not switch rotatePlayer on, because the chests are still in front.
    EXPECT_FALSE(player.Ask([] { return controllerMenu::thisScript->rotatePlayer->IsEnabled(); }));
    player.Tap(openWoodenChest);
    player.WaitFor("Chests/YouWon");
    tour.Wait(1);
    look("prize");
    player.Quit();
  }
}

namespace {

/// Announced, or of a kind that the game does not have yet. It borrows the texts of a product that exists.
template <typename Kind>
Kind& AddToCatalogue(const char* category, const char* folder, const std::string& like) {
  const Product& model = *ProductConfig::GetProduct(like);
  Kind& product = Resources::Create<Kind>();
  // "_car_sport" becomes "_car_sport_Rented", the same form of id that the rented Weapon_Beam01
  // has. ShopSparePanels chooses the new products by it.
  product.id = like + "_Rented";
  product.categoryName = category;
  product.subCategoryName = folder;
  product.texture = model.texture;
  product.preview = model.preview;
  product.availableForBuy = true;
  ProductConfig::instance->AddProduct(product);
  // Handed back by reference, so that the caller can go on to fill in fields of Kind, such as the
  // speed of a titan.
  return product;
}

// Goes through a static instance, so call it inside code that runs in the player's game, as the
// lambdas below do.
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
    // Products, tags, sales and the rental are put in place before the market is first opened, so
    // it opens with them already there.
    ada.Read([] {
      AddToCatalogue<ProductInDevelopment>("Rides", "Cars", "_car_sport");
      ProductTitan& titan = AddToCatalogue<ProductTitan>("Rides", "Cars", "_car_pickup");
      titan.speed = titan.strength = titan.mainWeaponDamage = 80;
      titan.onlyForTitans = true;
    });
    ada.Read([] {
      ProductConfig::GetProduct("Weapon_Smg01")->newProduct = true;
      ProductConfig::GetProduct("Weapon_Rifle03")->bestPrice = true;
      // The assignment replaces the whole list, so no earlier sale is left. Weapon_Rifle03 now has
      // both a best price and a sale, which puts two marks on one product.
      MarketSaleController::AllSales() = {
          std::make_shared<MarketSale>("Weapon_Rifle02", MoneyType::Gold, 2600, 30, 45),
          std::make_shared<MarketSale>("Weapon_Rifle03", MoneyType::Cash, 6500, 4900, 25)};
      // Renting comes first: it brings Weapon_Beam01_Rented into being, which the next line looks
      // up and wears down.
      MarketController::RentProduct(*ProductConfig::GetProduct("Weapon_Beam01"), 3600);
      DurabilityManager::Damage(*ProductConfig::GetProduct("Weapon_Beam01_Rented"), 1'000'000);
    });
    ada.Tap("Market/Title");
    ChooseProduct(ada, "Weapon_Rifle02");
    look("tags and a sale");
    ada.Read([] {
      MarketProductInfoPanel& levels = *FullPanels().gunInfoPanel;
      ShowFullPanel(levels, *ProductConfig::GetProduct("Weapon_Rifle02_UP1"));
      EXPECT_EQ(levels.upgradesGrid->object.ChildCount(), 3);
      // A cast to a reference throws std::bad_cast when the panel is of another type, so the
      // colour is never read from a wrong one.
      EXPECT_EQ(dynamic_cast<MarketGunInfoPanel&>(levels).efficiencyInfo->additionalBar->color,
                RAVLOColors::Get("CompareGreen"));
    });
    // Children count from 0, so Child(2) is the last of the three levels. The panel was showing
    // UP1; after the tap it must hold UP2.
    ada.Tap({"the last level", [] { return Ref(FullPanels().gunInfoPanel->upgradesGrid->object.Child(2)); }});
    EXPECT_EQ(ada.Ask([] { return FullPanels().gunInfoPanel->currentProduct->id; }), "Weapon_Rifle02_UP2");
    look("levels of a gun");
    ada.Read([] { FullPanels().HideInfoPanels(); });

    // The panel comes as a pointer to a member, because the panels themselves can be reached only
    // in the player's game. It is applied to FullPanels() there, and filled with whatever product
    // OpenShopFolder left chosen. HideInfoPanels then clears the way for the next folder.
    const auto show = [&](const char* category, const char* folder,
                          Ref<MarketProductInfoPanel> MarketProductInfo::* panel) {
      OpenShopFolder(ada, category, folder);
      ada.Read([&] { ShowFullPanel(*(FullPanels().*panel), *MarketControllerUI::instance->selectedProduct()); });
      look(Join("full ", folder));
      ada.Read([] { FullPanels().HideInfoPanels(); });
    };
    show("Armor", "Body", &MarketProductInfo::armorInfoPanel);
    show("Supplies", "Grenades", &MarketProductInfo::comsumableInfoPanel);
    show("Supplies", "MedKits", &MarketProductInfo::comsumableTextInfoPanel);

    OpenShopFolder(ada, "Supplies", "Boosts");
    ada.Read([] {
      MarketSuppliesPanel& supplies = *MarketControllerUI::instance->suppliesPanel;
      // The product list makes room for the supplies panel, which InitButtons then fills. The
      // check asks for three boosts or more, so that further boosts do not break it.
      MarketControllerUI::instance->productsPanel->scrollView->object.SetActive(false);
      supplies.object.SetActive(true);
      supplies.InitButtons();
      EXPECT_GE(supplies.boostsGrid->object.ChildCount(), 3);
    });
    look("supplies");

    OpenShopFolder(ada, "Rides", "Cars");
    ChooseProduct(ada, "_car_hatch");
    tour.Wait(0.5);
    ada.Read([] {
      MarketCarMiniInfoPanel& car = *MarketControllerUI::instance->previewController->carPanel;
      // The upgrade belongs to the car chosen just before. An engine changes speed alone, so the
      // strength field has to stay empty rather than show a zero.
      car.SetUpgradeInfo(*ProductConfig::GetProduct<ProductVehicleUpgrade>("EngineUp1__car_hatch"));
      EXPECT_EQ(car.speedCount->text, "47");
      EXPECT_EQ(car.strengthCount->text, "");
    });
    look("tuning");
    ChooseProduct(ada, "_car_sport_Rented");
    look("announced");
    ChooseProduct(ada, "_car_pickup_Rented");
    look("titan");
    ada.Read([] { MarketControllerUI::instance->notForRAVLO->SetActive(true); });
    look("not for the battle royale");
    ada.Quit();
  }
}

/// What stands on no screen, only in a template for developers.
TOUR(ShopSpareParts) {
  for (const char* language : {"en", "ru"}) {
    Player ada = tour.Veteran({.scene = "Lobby", .language = language, .stored = StoreShopper});
    ada.WaitFor("Market/Title");
    ada.Tap("Market/Title");
    OpenShopFolder(ada, "Rides", "Cars");
    tour.Wait(0.5);
    ada.Read([] {
      const MarketControllerUI& market = *MarketControllerUI::instance;
      SceneObject& parts = Copy(*Resources::Load<SceneObject>("Market/SpareParts"), {.parent = &*market.marketHolder});
      // The type travels as an argument, so that Kind can be deduced and calls stay short. The
      // result is dereferenced at once, so the template must contain a part of each type asked
      // for.
      const auto part = [&]<typename Kind>(std::type_identity<Kind>) -> Kind& {
        return *parts.FindBelow<Kind>(Among::All);
      };
      // Without the written return type the lambda would return a Product by value instead of the
      // one in the catalogue.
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
        // SetButton adds to panelButtons, so the size before the call is the next free place, 0, 1
        // and 2 from an empty list, and back() is the button just made.
        skins.SetButton(id, skins.panelButtons.size());
        skins.panelButtons.back()->LoadProductTexture(product(id));
      }
      // Index 1 is shablon_02, so the picture shows a chosen button between two others.
      skins.panelButtons[1]->OnClick();
    });
    tour.Wait(1);
    ada.Picture(language);
    ada.Quit();
  }
}
