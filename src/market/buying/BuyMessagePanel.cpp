/*
 * Shows short-lived things in the shop: a message on what was bought, a label that fades in and
 * out, and a figure that repeats its demo animation. ShowSuccesedBuy chooses the text by the
 * product's type, shows the panel and leaves a routine to hide it. The label's fades are tweens
 * that end by switching off its object.
 */
#include "market/buying/BuyMessagePanel.h"

#include "catalogue/products/Product.h"
#include "catalogue/products/ProductVehicle.h"
#include "engine/animation/Animator.h"
#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "market/shop/MarketTexts.h"

DESCRIBE(BuyMessagePanel, Component) {
  FIELD(message).Required();
  FIELD(showDurationSec);
}

DESCRIBE(DieMessageInShop, Component) {}

DESCRIBE(AnimationPlayDemo, Component) {
  FIELD(playTime);
  FIELD(dispersion);
  FIELD(animator);
  FIELD(animatorWeapon);
}

namespace {

std::string PurchaseText(const Product& product) {
  if (dynamic_cast<const ProductVehicleSkin*>(&product))
    return ScriptLocalization::Get("Game_Common/CarM_skinPurchased");
  // An upgrade without a next product is the last stage and gets the text for the maximum.
  if (dynamic_cast<const ProductVehicleUpgrade*>(&product))
    return ScriptLocalization::Get(product.nextProductId.empty() ? "Game_Common/CarM_max_moduleUpgrade"
                                                                 : "Game_Common/CarM_moduleUpgrade");
  // A product that has a predecessor was reached by upgrading, so it is called an upgrade and not
  // a purchase.
  const char* deed = product.prevProduct ? "Market/term_success_upgrade_product" : "Market/term_success_buy_product";
  return Join(ScriptLocalization::GetOr(deed, "Вы купили"), "\n",
              ScriptLocalization::GetOr(Join("Market/", product.id, "_title"), NoPanelText));
}

}  // namespace

void BuyMessagePanel::ShowSuccesedBuy(const Product& product) {
  object.SetActive(true);
  message->text = PurchaseText(product);
  // A second purchase gets its full time. With 2 s to show, one made 1.5 s after the first would
  // otherwise vanish after 0.5 s.
  _hiding.Stop();
  _hiding = StartRoutine(HideLater());
}

Routine BuyMessagePanel::HideLater() {
  co_await CoroutineRunner::WaitForSeconds(showDurationSec);
  object.SetActive(false);
}

void DieMessageInShop::OnEnable() {
  Label& message = *object.Find<Label>();
  message.color.a = 0;
  // The tweens change the label but have this component as target, which is how KillAllOf in
  // OnDisable finds them. Left alone, the message is gone after 2 s.
  Tweens::Alpha(message, 1, 1).Target(this).OnComplete(this, [this, &message] {
    Tweens::Alpha(message, 0, 1).Target(this).OnComplete(this, [this] { object.SetActive(false); });
  });
}

void DieMessageInShop::OnDisable() {
  Tweens::KillAllOf(*this);
  object.SetActive(false);
}

void AnimationPlayDemo::Start() {
  if (animator) StartRoutine(PlayDemoAnimation());
}

Routine AnimationPlayDemo::PlayDemoAnimation() {
  co_await Seconds(2);
  while (true) {
    animator->SetTrigger("Demo");
    if (animatorWeapon) animatorWeapon->SetTrigger("WeaponDemo");
    // With a playTime of 10 and a dispersion of 3 the pauses last 10 to 13 s, so that several
    // figures do not keep in step.
    co_await Seconds(playTime + Random::Shared().Range(0.0f, dispersion));
  }
}
