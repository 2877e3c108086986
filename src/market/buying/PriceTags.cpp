/*
 * Shows prices with the icon of their currency. MarketPriceTag remembers its product and chooses
 * between a plain price and an old and new pair; OnEnable makes that choice again, so a sale that
 * began or ended while the tag was away is noticed. SimplePriceTag just shows the number handed to
 * it, or hides its whole object.
 */
#include "market/buying/PriceTags.h"

#include "catalogue/products/Product.h"
#include "catalogue/sales/MarketSaleController.h"
#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Enums.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "foundation/storage/settings.h"

DESCRIBE(MarketPriceTag, Component) {
  FIELD(holder);
  FIELD(priceLabel).Required();
  FIELD(cashIcon).Required();
  FIELD(goldIcon).Required();
  FIELD(saleHolder);
  FIELD(saleOldPriceLabel);
  FIELD(saleNewPriceLabel);
  FIELD(RedLineSprite);
  FIELD(saleNewCashIcon);
  FIELD(saleNewGoldIcon);
  FIELD(forceShowOldStylePrice);
  FIELD(freeLabel);
}

DESCRIBE(SimplePriceTag, Component) {
  FIELD(priceLabel).Required();
  FIELD(cashIcon).Required();
  FIELD(goldIcon).Required();
}

void MarketPriceTag::OnEnable() {
  if (currentProduct) SetPrice(*currentProduct);
}

void MarketPriceTag::SetPrice(Product& product) {
  currentProduct = product;
  if (freeLabel) freeLabel->SetActive(false);
  // Both branches show Price(), so a tag forced to the plain style names the same amount as the
  // sale's new price.
  if (saleHolder && !forceShowOldStylePrice && product.sale && product.SalePercent() > 0) SetDiscountPrice(product);
  else SetPrice(product.PriceIn(), product.Price());
}

void MarketPriceTag::SetPrice(MoneyType moneyType, int price) {
  cashIcon->object.SetActive(moneyType == MoneyType::Cash);
  goldIcon->object.SetActive(moneyType == MoneyType::Gold);
  priceLabel->text = ToText(price);
  ShowSale(false);
}

void MarketPriceTag::SetDiscountPrice(const Product& product) {
  RedLineSprite->object.SetActive(true);
  // The sale's own old price wins if it is at least 1. With an oldPrice of 0 and a market price of
  // 500, the label reads 500.
  saleOldPriceLabel->text = ToText(product.sale->oldPrice >= 1 ? product.sale->oldPrice : product.MarketPrice());
  saleNewCashIcon->object.SetActive(product.PriceIn() == MoneyType::Cash);
  // Whatever is not cash gets the gold icon here.
  saleNewGoldIcon->object.SetActive(product.PriceIn() != MoneyType::Cash);
  saleNewPriceLabel->text = ToText(product.Price());
  ShowSale(true);
}

void MarketPriceTag::ShowSale(bool isSale) {
  if (saleHolder) saleHolder->SetActive(isSale);
  if (holder) holder->SetActive(!isSale);
}

void SimplePriceTag::SetPticeTag(int ptice, MoneyType moneyType) {
  priceLabel->text = ToText(ptice);
  cashIcon->SetActive(moneyType == MoneyType::Cash);
  goldIcon->SetActive(moneyType == MoneyType::Gold);
  // Undoes Hide, so setting a price is enough to bring the tag back.
  object.SetActive(true);
}

void SimplePriceTag::Hide() { object.SetActive(false); }
