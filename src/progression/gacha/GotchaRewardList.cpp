/*
 * Draws the rewards as a strip of tiles and rolls it until the prize stands in the middle.
 * SetPreviewScroll builds the tiles with their chances, and Spin looks up the prize's tile and
 * works out how far to move. Roll then moves the strip frame by frame, while the rows of bulbs
 * follow a shared step time that grows as the strip runs. At the end the bulbs blink and the prize
 * panel is called.
 */
#include "progression/gacha/GotchaRewardList.h"

#include <algorithm>
#include <utility>

#include "catalogue/products/Product.h"
#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductVehicle.h"
#include "engine/core/Clock.h"
#include "engine/core/Component.h"
#include "engine/core/Destroy.h"
#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Color.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Random.h"
#include "engine/maths/Vector.h"
#include "engine/picture/Texture.h"
#include "engine/text/Enums.h"
#include "engine/text/Text.h"
#include "engine/tweens/Ease.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/layout/ScrollView.h"
#include "engine/widgets/layout/SpringMover.h"
#include "engine/widgets/layout/WrapLayout.h"
#include "foundation/ZAVExtensions.h"
#include "foundation/languages/ScriptLocalization.h"
#include "progression/gacha/GotchaChest.h"
#include "progression/gacha/GotchaManagerUI.h"
#include "world/audio/ZAVAudioResource.h"

// The background and its colours may be left out; Set then skips the colouring.
DESCRIBE(GotchaRewardUI, Component) {
  FIELD(image).Required();
  FIELD(name).Required();
  FIELD(count).Required();
  FIELD(chance).Required();
  FIELD(BG);
  FIELD(color1);
  FIELD(color2);
  FIELD(animateOnEnable);
}

DESCRIBE(GotchaRewardList, Component) {
  FIELD(rewardButton).Required();
  FIELD(scrollViewPanel).Required();
  FIELD(scrollView).Required();
  FIELD(wrapContent).Required();
  FIELD(iterationsCount);
  FIELD(rewardUIwidth);
  FIELD(flashbulbsHolder).Required();
  FIELD(flashbulbsRight);
  FIELD(flashbulbsLeft);
}

// --- A tile ---

void GotchaRewardUI::Set(const GotchaReward& shown, bool showsAmount, bool hasFirstColor) {
  // The tile keeps its own copy, which TileOf compares with the prize later.
  reward = shown;
  name->text = GetName(reward);
  count->text = ToText(reward.amount);
  count->object.SetActive(showsAmount && reward.amount >= 1);
  SetTexture();
  if (BG) BG->color = hasFirstColor ? color1 : color2;
}

// A share of 0.004 rounds to 0 but is shown as 1 %, so nothing on offer looks impossible.
void GotchaRewardUI::ShowChance(float share) { chance->text = Join(std::max(Rounded(100 * share), 1), " %"); }

std::string GotchaRewardUI::GetName(const GotchaReward& reward) {
  if (reward.type != GotchaRewardType::Product)
    return ScriptLocalization::Get(reward.type == GotchaRewardType::Cash ? "Marathon/Cash" : "Marathon/Coins");
  const Ref<Product> product = ProductConfig::GetProduct(reward.id);
  // The cast of an unknown product gives null as well, so that case ends at the empty name below.
  // A skin is named after the thing it belongs to.
  if (const auto* skin = dynamic_cast<const ProductVehicleSkin*>(product.Get()))
    return Join(ScriptLocalization::Get("Game_Common/CarM_gochaSkin"), " ",
                ScriptLocalization::Get(Join("Market/", skin->targetId, "_title")));
  return product ? product->GetLocalizationTitle() : "";
}

void GotchaRewardUI::SetTexture() {
  if (reward.type != GotchaRewardType::Product)
    ZAVExtensions::LoadTextureAndAlphaMask(image, "Money/", reward.type == GotchaRewardType::Cash ? "cash" : "gold");
  else if (const Ref<Texture> picture = ProductConfig::GetProductTexture(reward.id)) image->texture = picture;
}

void GotchaRewardUI::OnEnable() {
  if (!animateOnEnable) return;
  // Tweens left from an earlier showing would work against the start values set below.
  Tweens::KillAllOf(object);
  object.SetLocalScale(Vector3::One * 0.5f);
  image->color.a = 0;
  Tweens::Alpha(*image, 1, 0.6f).Ease(Ease::InOutExpo);
  Tweens::Scale(object, Vector3::One, 1.5f).Ease(Ease::InOutElastic);
}

// --- The strip ---

void GotchaRewardList::SetPreviewScroll(const GotchaRewards& rewards, float totalWeight) {
  HideScroll();
  // The member list is emptied before the loop, so TileOf below finds new tiles only.
  for (const Ref<GotchaRewardUI>& tile : std::exchange(rewardButtonList, {})) Destroy(tile->object);
  for (std::size_t i = 0; i < rewards.size(); ++i) {
    // Two rewards of the same money type share the tile of the first, and Spin finds it by the
    // same rule.
    if (TileOf(rewards[i])) continue;
    rewardButtonList.push_back(Copy(*rewardButton, {.parent = &wrapContent->object}));
    rewardButtonList.back()->Set(rewards[i], false, i % 2 == 1);
    rewardButtonList.back()->ShowChance(rewards[i].weight / totalWeight);
  }
  MoveTo(0);
  wrapContent->itemSize = static_cast<float>(rewardUIwidth);
  object.SetActive(true);
  scrollView->SetEnabled(true);
}

void GotchaRewardList::HideScroll() {
  StopBulbs();
  object.SetActive(false);
}

Ref<GotchaRewardUI> GotchaRewardList::TileOf(const GotchaReward& reward) const {
  // Money is matched by its type alone, whatever the amount; products need the same id.
  for (const Ref<GotchaRewardUI>& tile : rewardButtonList)
    if (tile->reward.type == reward.type && (reward.type != GotchaRewardType::Product || tile->reward.id == reward.id))
      return tile;
  return nullptr;
}

void GotchaRewardList::MoveTo(float x) {
  scrollView->object.SetLocalPosition({x, scrollView->object.LocalPosition().y, 0});
  // The clip window moves against the content and so stays in place on the screen: at x = 300 its
  // offset is -300.
  scrollViewPanel->clipOffset = {-x, 0};
}

void GotchaRewardList::Spin(const GotchaReward& prize) {
  // Dragging and a glide still under way would both move the strip while Roll does.
  scrollView->SetEnabled(false);
  if (const Ref<SpringMover> glide = scrollView->object.Find<SpringMover>()) glide->SetEnabled(false);
  const Ref<GotchaRewardUI> tile = TileOf(prize);
  if (!tile) return Log::Error("Can't find result!!!");

  const int tiles = static_cast<int>(rewardButtonList.size());
  const float width = static_cast<float>(rewardUIwidth), now = scrollView->object.LocalPosition().x;
  const float fromMiddle = now + tile->object.LocalPosition().x;
  // Whole rounds bring the same tile back to the middle. With 4 tiles and an iterationsCount of
  // 30, 28 tiles pass, or 32 if the prize is at or left of the middle. TileOf has found a tile, so
  // the divisor is not 0.
  const int passed = iterationsCount - iterationsCount % tiles + (fromMiddle > 0 ? 0 : tiles);
  // Taking fromMiddle off centres the prize. The random shift stays under half a width, so the
  // middle still falls on the right tile.
  StartRoutine(Roll(now + width * passed - fromMiddle + Random::Shared().Range(-0.3f * width, 0.3f * width)));
}

Routine GotchaRewardList::Roll(float target) {
  StopBulbs();
  flashbulbsHolder->SetActive(true);
  anumarionTime = 0.02f;
  // The right row gets its bulbs in reverse order.
  _rightChase = StartRoutine(Chase({flashbulbsRight.rbegin(), flashbulbsRight.rend()}));
  _leftChase = StartRoutine(Chase(flashbulbsLeft));

  float x = scrollView->object.LocalPosition().x, lerpMiltiplayer = 0;
  // Each step covers only a part of the remaining way, so the target is never quite reached; about
  // 7 units away counts as there.
  while ((target - x) * (target - x) >= 50) {
    co_await NextFrame();
    const float time = Clock::FrameTime();
    anumarionTime = Lerp(anumarionTime, 0.75f, time * 0.06f);
    MoveTo(x = Lerp(x, target, time * lerpMiltiplayer));
    // Starting from 0, this share grows towards 1: the strip gathers speed at first, then slows as
    // the way left shrinks.
    lerpMiltiplayer = Lerp(lerpMiltiplayer, 1.0f, time * 0.75f);
  }
  StartRoutine(Blink());
  co_await Seconds(1);
  GotchaManagerUI::instance->ShowRewardPanel();
}

// --- The bulbs ---

void GotchaRewardList::StopBulbs() {
  // The chases stop first, or they would start new tweens after the old ones were killed.
  _rightChase.Stop();
  _leftChase.Stop();
  for (const Ref<Sprite>& bulb : flashbulbsHolder->FindAllBelow<Sprite>(Among::All)) {
    Tweens::KillAllOf(*bulb);
    bulb->color.a = 0;
  }
  flashbulbsHolder->SetActive(false);
}

// The bulbs are taken by value, because the routine goes on after the caller's temporary list is
// gone.
Routine GotchaRewardList::Chase(std::vector<Ref<Sprite>> bulbs) {
  for (int pass = 0; pass < 9; ++pass)
    for (const Ref<Sprite>& bulb : bulbs) {
      // Fading out takes twice the step, so several bulbs glow at once like a tail. The step time
      // is read anew for each bulb, which slows the chase along with the roll.
      Tweens::Alpha(*bulb, 1, anumarionTime).Ease(Ease::InOutBack).Target(bulb).OnComplete(this, [this, bulb] {
        ZAVAudioResource::Instance().PlaySound("SpinBlinkClip", false);
        Tweens::Alpha(*bulb, 0, 2 * anumarionTime).Ease(Ease::InExpo).Target(bulb);
      });
      co_await Seconds(anumarionTime);
    }
}

Routine GotchaRewardList::Blink() {
  StopBulbs();
  // StopBulbs has just switched the holder off.
  flashbulbsHolder->SetActive(true);
  for (int round = 0; round < 3; ++round) {
    FadeBulbs(1, 0.1f, Ease::InOutBack);
    ZAVAudioResource::Instance().PlaySound("SpinFinalClip", false);
    // Slightly longer than the fade, so the bulbs stay lit for a moment. Three rounds of 0.35
    // seconds last about as long as Roll waits before the prize panel.
    co_await Seconds(0.15);
    FadeBulbs(0, 0.2f, Ease::InExpo);
    co_await Seconds(0.2);
  }
}

void GotchaRewardList::FadeBulbs(float alpha, float seconds, Ease ease) {
  for (const auto* row : {&flashbulbsRight, &flashbulbsLeft})
    for (const Ref<Sprite>& bulb : *row) Tweens::Alpha(*bulb, alpha, seconds).Ease(ease).Target(bulb);
}
