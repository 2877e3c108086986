/*
 * Shows rewards on tiles, on the panel of an achievement and in the breakdown of a match's cash.
 * RewardUI::SetReward first puts every optional part into a known state, then fills in money or
 * experience itself and leaves products to ShowProduct, which may add a property through
 * ShowProperty. That order lets one tile show different rewards in turn. RewardUIPanel keeps its
 * reward, so that a later click can open the market at the product. Both load product pictures
 * through ShowShopPicture.
 */
#include "progression/rewards/RewardUI.h"

#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/Product.h"
#include "catalogue/products/ProductComsumable.h"
#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductWeapon.h"
#include "catalogue/products/ProductWearable.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Text.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "foundation/ZAVExtensions.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/widgets/RAVLOColors.h"
#include "foundation/widgets/UITextureMasked.h"
#include "hud/Showing.h"

DESCRIBE(RewardUI, Component) {
  FIELD(texture).Required();
  FIELD(cashSprite).Required();
  FIELD(goldSprite).Required();
  FIELD(xpSprite).Required();
  FIELD(count).Required();
  FIELD(titleLabel);
  FIELD(reasonLabel);
  FIELD(propertyLabel);
  FIELD(cashCountIcon);
  FIELD(goldCountIcon);
  FIELD(defaultBG);
  FIELD(rentProductBG);
  FIELD(keyEfficiency);
  FIELD(keyDurability);
}

DESCRIBE(RewardUIPanel, Component) {
  FIELD(titleLabel).Required();
  FIELD(amountLabel).Required();
  FIELD(cashSprite).Required();
  FIELD(coinsSprite).Required();
  FIELD(productTexture).Required();
  OPERATION(ShowProductInMarket);
}

DESCRIBE(RewardCalculatetUI, Component) {
  FIELD(_rankPoints).Required();
  FIELD(_killPoints).Required();
  FIELD(_hitPoints).Required();
}

namespace {

/// Says whether there is one of that name. The image may become another one, which takes a mask.
bool ShowShopPicture(Ref<Image>& image, const std::string& name) {
  // The image is taken by reference so that the caller's field follows when another one takes its
  // place.
  image = ZAVExtensions::ReplaceForCurrentPlatform(image);
  ZAVExtensions::LoadTextureAndAlphaMask(image, "AtlasShopGuns/", name);
  image->object.SetActive(true);
  // The image is switched on even when no texture was found; the result lets the caller try
  // another name.
  return bool(image->texture);
}

// "Weapon_X" becomes "Subject_X".
std::string SubjectPictureOf(std::string id) { return "Subject_" + Without(std::move(id), "Weapon_"); }

}  // namespace

// --- A tile ---

void RewardUI::SetReward(const Reward& reward) {
  const RewardGroups group = reward.rewardGroup;
  const bool isCash = group == RewardGroups::Cash, isGold = group == RewardGroups::Coins;
  const bool isExperience = group == RewardGroups::Expiriance;
  SetShown(rentProductBG, group == RewardGroups::ProductRent);
  SetShown(defaultBG, group != RewardGroups::ProductRent);
  for (const Ref<Sprite>& sprite : {cashSprite, cashCountIcon}) SetShown(sprite, isCash);
  for (const Ref<Sprite>& sprite : {goldSprite, goldCountIcon}) SetShown(sprite, isGold);
  SetShown(xpSprite, isExperience);
  // The picture and the property start hidden, and ShowProduct turns them on where they apply.
  // Otherwise those of an earlier product would stay beside money.
  SetShown(texture, false);
  SetShown(propertyLabel, false);

  // Experience gets no title below, so without a reason of its own this term tells what the number
  // is.
  const std::string reason = reward.reason.empty() && isExperience ? "Hud/Experience" : reward.reason;
  if (reasonLabel) reasonLabel->text = reason.empty() ? "" : ScriptLocalization::Get(reason);

  // Taken once, before the colour is first changed. Taken later, it could be the cash or gold
  // colour of the previous reward.
  if (!_defaultColor) _defaultColor = count->color;
  count->text = ToText(reward.rewardAmount);
  count->color = isCash ? RAVLOColors::Get("CashColor") : isGold ? RAVLOColors::Get("GoldColor") : *_defaultColor;
  // For products this is not final: ShowProduct decides again whether the count is seen.
  SetShown(count, isCash || isGold || isExperience);

  if (isCash || isGold) SetTitle(ScriptLocalization::Get(isCash ? "Bank/lb_Cash" : "Bank/lb_Gold"));
  else if (isExperience || group == RewardGroups::Non) SetTitle("");
  else ShowProduct(reward);
  object.SetActive(true);
}

void RewardUI::ShowProduct(const Reward& reward) {
  // May be null for an unknown id. The tile then still has its title from the id, and asks for a
  // picture with an empty name.
  const Ref<Product> product = ProductConfig::GetProduct(reward.rewerdID);
  const RewardGroups group = reward.rewardGroup;
  const bool isSubject = group == RewardGroups::ProductConsumable || group == RewardGroups::ProductChest;
  SetTitle(ScriptLocalization::Get(Join("Market/", reward.rewerdID, "_title")));
  // Consumables and chests try a picture named after their id and fall back to the product's
  // texture. The others go straight to the texture.
  if (!isSubject || !ShowShopPicture(texture, SubjectPictureOf(reward.rewerdID)))
    ShowShopPicture(texture, product ? product->texture : "");

  if (isSubject) {
    // Decided by the class of the product, not by the group, so a chest shows no number. A missing
    // product fails the cast and hides it too.
    SetShown(count, dynamic_cast<ProductComsumable*>(product.Get()));
  } else if (group == RewardGroups::ProductRent) {
    // Replaces the plain number from SetReward, as the amount of a rental is a time.
    count->text = ZAVExtensions::SecondsToHoursAndMinutes(reward.rewardAmount);
    SetShown(count, true);
  } else {
    SetShown(count, reward.rewardAmount >= 1);
    if (product && propertyLabel) ShowProperty(*product);
  }
}

void RewardUI::ShowProperty(const Product& product) {
  // A weapon shows its efficiency, armour and hats their durability in hundredths, so 250 becomes
  // 2.5. For other products the label stays hidden, as SetReward left it.
  if (const auto* weapon = dynamic_cast<const ProductWeapon*>(&product))
    propertyLabel->text = GetLocalization(keyEfficiency, ToText(weapon->efficiency));
  else if (dynamic_cast<const ProductArmor*>(&product) || dynamic_cast<const ProductHat*>(&product))
    propertyLabel->text = GetLocalization(keyDurability, ToText(product.GetMaxDurability() * 0.01f));
  else return;
  SetShown(propertyLabel, true);
}

void RewardUI::SetAlpha(float alpha) {
  if (const Ref<Widget> widget = object.Find<Widget>()) widget->color.a = alpha;
}

void RewardUI::SetTitle(const std::string& title) {
  if (titleLabel) titleLabel->text = title;
}

std::string RewardUI::GetLocalization(const std::string& key, const std::string& value) {
  // Gives the translated name and the value, such as "Efficiency: 40". The fallback text stands in
  // for a term that is not found.
  return Join(ScriptLocalization::GetOr(key, "Нет локализации! "), ": ", value);
}

// --- That of an achievement ---

void RewardUIPanel::Init(const Reward& shown) {
  // Kept before the early returns, since ShowProductInMarket reads it.
  reward = shown;
  const RewardGroups group = reward.rewardGroup;
  if (group == RewardGroups::Non) return object.SetActive(false);
  const bool isMoney = group == RewardGroups::Cash || group == RewardGroups::Coins;
  const bool isProduct = group == RewardGroups::Product || group == RewardGroups::ProductConsumable;
  const Ref<Product> product = isProduct ? ProductConfig::GetProduct(reward.rewerdID) : nullptr;
  // Only money and known products are drawn. Other groups, such as experience or a rental, leave
  // the widgets as they are.
  if (!isMoney && !product) return;

  titleLabel->text = product ? product->id : group == RewardGroups::Cash ? "Cash" : "Gold";
  amountLabel->text = ToText(reward.rewardAmount);
  // A plain product is a single thing, so its amount is hidden; consumables and money show theirs.
  SetShown(amountLabel, group != RewardGroups::Product);
  SetShown(cashSprite, group == RewardGroups::Cash);
  SetShown(coinsSprite, group == RewardGroups::Coins);
  // Hidden for money; for a product, ShowShopPicture switches it on again.
  SetShown(productTexture, false);
  if (product) ShowShopPicture(productTexture, product->texture);
}

void RewardUIPanel::ShowProductInMarket() {
  // Money has no page in the market, so a click on it does nothing.
  if (reward.rewardGroup == RewardGroups::Product || reward.rewardGroup == RewardGroups::ProductConsumable)
    MarketController::Instance().ShowMarket(reward.rewerdID);
}

void RewardCalculatetUI::InitResult(int rankPoints, int killsPoints, int hitPoints, int) {
  // A part that earned nothing reads "-" instead of 0.
  const auto text = [](int points) { return points == 0 ? "-" : ToText(points); };
  _rankPoints->text = text(rankPoints);
  _killPoints->text = text(killsPoints);
  _hitPoints->text = text(hitPoints);
}
