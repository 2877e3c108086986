/*
 * Gives other screens their ways into the shop: buttons that open the market or the bank, and a
 * box that offers a single product. The box buys the product last given to DrawTexture, kept in
 * `_item`, while a tap on it opens the market by the separate productID.
 */
#include "market/shop/ShopEntries.h"

#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/Product.h"
#include "catalogue/products/ProductConfig.h"
#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Color.h"
#include "engine/picture/Texture.h"
#include "engine/text/Enums.h"
#include "engine/text/Text.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/settings.h"
#include "lobby/controllerMenu.h"
#include "market/shop/MarketControllerUI.h"
#include "store/analytics/AnalyticsWrapper.h"

DESCRIBE(butShopFromGame, Component) { OPERATION(OnClick); }
DESCRIBE(butShowShopGunsFromHero, butShopFromGame) {}
DESCRIBE(butShowShopToMenu, Component) { OPERATION(OnClick); }
DESCRIBE(butDialogToShop, Component) { OPERATION(OnClick); }

DESCRIBE(WeaponBox, Component) {
  FIELD(productID);
  FIELD(Price).Required();
  FIELD(itemName).Required();
  FIELD(iconGold).Required();
  FIELD(iconDollar).Required();
  FIELD(buttonBuy).Required();
  FIELD(buttonEquiped).Required();
  FIELD(textureWeapon).Required();
  FIELD(lockedPriceColor);
  FIELD(normalColorPrice);
  OPERATION(OnClick);
  OPERATION(BuyCurrentWeapon);
}

void butShopFromGame::OnClick() { MarketController::Instance().ShowMarket(); }
void butDialogToShop::OnClick() { MarketControllerUI::OpenBank(MoneyType::Gold); }

void butShowShopToMenu::OnClick() {
  controllerMenu::ReportActionAfterTutorial("SHOP");
  MarketController::Instance().ShowMarket();
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_OPEN_SHOP_M);
}

// Nothing calls this yet.
void WeaponBox::DrawTexture(Product& item) {
  _item = item;
  if (item.Purchased()) ShowOwned();
  // A product without a picture leaves the texture as it was.
  if (const Ref<Texture> picture = ProductConfig::GetProductTexture(item)) textureWeapon->texture = picture;
  textureWeapon->keepsAspect = true;
  itemName->text = ScriptLocalization::Get(Join("Market/", item.id, "_title"));

  // Any currency other than gold is shown with the dollar icon and measured against the cash
  // balance.
  const bool isGold = item.PriceIn() == MoneyType::Gold;
  iconGold->SetActive(isGold);
  iconDollar->SetActive(!isGold);
  Price->text = ToText(item.Price());
  const int balance = isGold ? settings::monetBCountForLabels : settings::cashCountForLabels;
  // A balance equal to the price is enough: at a price of 100, 100 gives the normal colour and 99
  // the locked one.
  Price->color = balance < item.Price() ? lockedPriceColor : normalColorPrice;
}

void WeaponBox::OnClick() { MarketController::Instance().ShowMarket(productID); }

void WeaponBox::BuyCurrentWeapon() {
  // Until DrawTexture has been given a product there is nothing to buy, and the call does nothing.
  if (!_item) return;
  MarketController::BuyProduct(*_item);
  // Ownership is asked again instead of assumed, so a purchase that did not go through leaves the
  // buy button in place.
  if (_item->Purchased()) ShowOwned();
}

void WeaponBox::ShowOwned() {
  buttonBuy->SetActive(false);
  buttonEquiped->SetActive(true);
}
