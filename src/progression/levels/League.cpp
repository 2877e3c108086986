/*
 * Fills two small views of the leagues: a cup with its translated name, and a product card that
 * leads to the shop. Both swap their picture for the platform's own before they load a texture
 * into it. The card keeps its product, so that a later tap can hand it to the market.
 */
#include "progression/levels/League.h"

#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/Product.h"
#include "engine/core/content/Describe.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "foundation/ZAVExtensions.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "foundation/widgets/UITextureMasked.h"

DESCRIBE(LeagueElement, Component) {
  FIELD(iconCup).Required();
  FIELD(nameCup).Required();
  FIELD(backGround).Required();
  FIELD(curLeagueBackground).Required();
  OPERATION(Init);
}

DESCRIBE(LeagueAvailableProduct, Component) {
  FIELD(productName).Required();
  FIELD(productTexture).Required();
  OPERATION(ShowProduct);
}

void LeagueElement::Init(const std::string& name) {
  iconCup = ZAVExtensions::ReplaceForCurrentPlatform(iconCup);
  nameLeague = name;
  nameCup->text = ScriptLocalization::Get("Game_Common/" + name);
  ZAVExtensions::LoadTextureAndAlphaMask(iconCup, "LigasIcons/", name);
}

void LeagueElement::ShowIcon(bool isShown) {
  iconCup->object.SetActive(isShown);
  nameCup->object.SetActive(isShown);
  backGround->object.SetActive(isShown);
  // The mark goes off in both cases, so a caller that wants it has to switch it on after this
  // call.
  curLeagueBackground->object.SetActive(false);
}

void LeagueAvailableProduct::SetInfo(Product& product) {
  productTexture = ZAVExtensions::ReplaceForCurrentPlatform(productTexture);
  currentProduct = product;
  productName->text = product.GetLocalizationTitle();
  CoroutineRunner::Instance().StartRoutine(ZAVExtensions::LoadTextureAndAlphaMaskAsync(
      productTexture, ToText(settings::shopTextureFolderPath), product.texture));
  PopOn();
}

void LeagueAvailableProduct::PopOn() {
  // Grows by a tenth in 0.2 seconds and, once there, shrinks back in 0.15.
  Tweens::Scale(object, Vector3::One * 1.1f, 0.2f).OnComplete(this, [this] {
    Tweens::Scale(object, Vector3::One, 0.15f);
  });
}

void LeagueAvailableProduct::ShowProduct() {
  // A tap before SetInfo has set a product does nothing.
  if (currentProduct) MarketController::Instance().ShowMarket(currentProduct);
}
