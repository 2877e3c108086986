/*
 * Gives a shopper his stored level and money, and works the columns of the open shop by the ids of
 * their buttons. The columns are handed around as functions and not as references, so that each
 * lookup finds the panel of the moment, in the game whose thread runs it. Taps and scrolls go
 * through the screen like a player's, while ids, the selection and the stock are read straight
 * from the game's objects.
 */
#include "support/TourShopping.h"

#include <string>
#include <vector>

#include "catalogue/products/ProductComsumable.h"
#include "catalogue/products/ProductConfig.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Vector.h"
#include "engine/widgets/layout/ScrollView.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "market/shop/MarketCategories.h"
#include "market/shop/MarketControllerUI.h"
#include "market/shop/MarketPanel.h"
#include "market/shop/MarketProductsPanel.h"
#include "progression/gacha/GotchaChest.h"
#include "support/OnScreen.h"
#include "support/TourPlayer.h"

void StoreShopper(const std::string&) {
  ZAVStorage::Set<int>("CerrentLevel_RAVLO", 12, true);
  ZAVStorage::Set<int>(settings::keyKolCoins, 30'000, true);
  ZAVStorage::Set<int>(settings::keyMonetBCount, 10, true);
  ZAVStorage::Set<int>("Market_NotForRavloShows", 4, true);  // he has read the warning often enough
}

OnScreen ShopButton(const std::string& id, MarketPanel& (*panel)()) {
  // Id and function are captured by value, because the search runs long after this call has
  // returned. It gives null as long as the column has no such button.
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
  // The ids are copied while the game is being asked, so that the caller holds no reference to
  // buttons that may go.
  return player.Ask([=] {
    std::vector<std::string> ids;
    for (const Ref<MarketButton>& button : panel().panelButtons) ids.push_back(button->id);
    return ids;
  });
}

std::string ChosenProduct(const Player& player) {
  return player.Ask([] { return ShopTiles().selected; });
}

void ChooseProduct(Player player, const std::string& id) {
  if (ChosenProduct(player) == id) return;
  // Scrolling comes first, and the tap has to wait for the momentum that it leaves behind.
  player.ScrollTo(ShopButton(id, ShopTiles));
  player.WaitUntil("the list stands still",  // a tap would only stop it
                   [] { return MarketControllerUI::instance->productsPanel->scrollView->momentum == Vector3(); });
  player.Tap(ShopButton(id, ShopTiles));
}

void OpenShopFolder(Player player, const char* category, const char* folder) {
  player.Tap(ShopButton(category, ShopCategories));
  player.Tap(ShopButton(folder, ShopFolders));
}

const OnScreen closeBank = OnScreen("close").In("bank screen");
const OnScreen openWoodenChest = OnScreen("open").In("Chest_Wooden");

int StockOf(const GotchaReward& reward) {
  // Cash and gold are answered before the lookup, since they are kept in the settings and not as
  // products.
  if (reward.type == GotchaRewardType::Cash) return settings::CashCount();
  if (reward.type == GotchaRewardType::Gold) return settings::MonetBCount();
  const auto supply = ProductConfig::GetProduct<ProductComsumable>(reward.id);
  // What is no consumable has no count, so IsPurchaseProduct answers for it.
  return supply ? supply->Count() : ProductConfig::IsPurchaseProduct(reward.id);
}
