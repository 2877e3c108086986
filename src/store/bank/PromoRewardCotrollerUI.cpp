/*
 * Fills a list of rewards from one template: each SetRewardUI call opens the holder, adds one line
 * and lays the grid out anew, so several rewards take several calls. Lines pile up in
 * promoRewardList until ClearRewards destroys them, which HidePromoRewardUI does before it closes
 * the holder.
 */
#include "store/bank/PromoRewardCotrollerUI.h"

#include "catalogue/products/Product.h"
#include "catalogue/products/ProductConfig.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/ScrollView.h"
#include "foundation/ZAVExtensions.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"

DESCRIBE(PromoRewardUI, Component) {
  FIELD(rewardName).Required();
  FIELD(rewardAmount).Required();
  FIELD(rewardTexture).Required();
}

DESCRIBE(PromoRewardCotrollerUI, Component) {
  FIELD(holder).Required();
  FIELD(backGround);
  FIELD(rewardGrid).Required();
  FIELD(rewardScroll).Required();
  FIELD(arrows);
  FIELD(promoReward).Required();
  OPERATION(HidePromoRewardUI);
}

void PromoRewardUI::SetUI(const std::string& id, int amount) {
  // An empty id hides the whole line and leaves its texts and picture as they were.
  object.SetActive(!id.empty());
  if (id.empty()) return;
  rewardName->text = ScriptLocalization::Get("Market/" + id + "_title");
  rewardAmount->text = "+" + ToText(amount);
  // An amount of 5 reads "+5"; 0 or less hides the label, for rewards that are not counted.
  rewardAmount->object.SetActive(amount > 0);
  // Money has its own folder, and other ids are looked up as products. An id that ProductConfig
  // does not know keeps the template's picture.
  if (id == "cash" || id == "gold") ZAVExtensions::LoadTextureAndAlphaMask(rewardTexture, "Money/", id);
  else if (const Ref<Product> product = ProductConfig::GetProduct(id))
    ZAVExtensions::LoadTextureAndAlphaMask(rewardTexture, std::string(settings::shopTextureFolderPath),
                                           product->texture);
}

void PromoRewardCotrollerUI::Wake() { promoReward->object.SetActive(false); }

SceneObject& PromoRewardCotrollerUI::SetRewardUI(const std::string& id, int amount) {
  constexpr std::size_t shownAtOnce = 4;
  holder->SetActive(true);
  SetShown(backGround, true);
  PromoRewardUI& row = CopyBelow(*promoReward, rewardGrid->object);
  promoRewardList.emplace_back(row);

  // The new line is already counted: with four the grid is still centred, and the fifth brings the
  // arrows and moves the pivot to the left edge.
  const bool scrolls = promoRewardList.size() > shownAtOnce;
  SetShown(arrows, scrolls);
  rewardGrid->pivot = scrolls ? Vector2{0, 0.5f} : Vector2{0.5f, 0.5f};
  // The copy comes from a template that Wake switched off. SetUI switches it on, and the layout
  // follows once the line has its content.
  row.SetUI(id, amount);
  rewardGrid->LayOut();
  rewardScroll->ResetPosition();
  return row.object;
}

void PromoRewardCotrollerUI::ClearRewards() {
  for (const Ref<PromoRewardUI>& row : promoRewardList)
    if (row) Destroy(row->object);
  promoRewardList.clear();
}

void PromoRewardCotrollerUI::HidePromoRewardUI() {
  ClearRewards();
  holder->SetActive(false);
}
