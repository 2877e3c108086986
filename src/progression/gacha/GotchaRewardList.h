#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "engine/maths/Color.h"
#include "engine/tweens/Ease.h"
#include "progression/gacha/GotchaChest.h"

class Image;
class Label;
class Panel;
class SceneObject;
class ScrollView;
class Sprite;
class WrapLayout;

/// One reward, on the reel or as the prize.
class GotchaRewardUI : public Component {
 public:
  Ref<Image> image;
  Ref<Label> name, count;
  Ref<Label> chance;  // on the reel
  Ref<Sprite> BG;
  Color color1, color2;
  bool animateOnEnable = false;

  GotchaReward reward;

  void Set(const GotchaReward& reward, bool showsAmount, bool hasFirstColor);
  void ShowChance(float share);
  /// Empty for an unknown product.
  static std::string GetName(const GotchaReward& reward);

  void OnEnable() override;

 private:
  void SetTexture();
};

/// The reel: an endless strip of a chest's rewards, which comes to rest with the prize in the middle.
class GotchaRewardList : public Component {
 public:
  Ref<GotchaRewardUI> rewardButton;
  Ref<Panel> scrollViewPanel;
  Ref<ScrollView> scrollView;   // on the same object
  Ref<WrapLayout> wrapContent;  // the tiles stand below it
  int iterationsCount = 50;     // tiles that a spin passes, cut to whole turns
  int rewardUIwidth = 200;
  Ref<SceneObject> flashbulbsHolder;
  std::vector<Ref<Sprite>> flashbulbsRight, flashbulbsLeft;

  std::vector<Ref<GotchaRewardUI>> rewardButtonList;

  /// All cash shares one tile, and so does all gold.
  void SetPreviewScroll(const GotchaRewards& rewards, float totalWeight);
  /// A second after it has stopped, the screen shows the prize.
  void Spin(const GotchaReward& prize);
  void HideScroll();

 private:
  Ref<GotchaRewardUI> TileOf(const GotchaReward& reward) const;
  void MoveTo(float x);
  Routine Roll(float target);

  void StopBulbs();
  Routine Chase(std::vector<Ref<Sprite>> bulbs);
  Routine Blink();
  void FadeBulbs(float alpha, float seconds, Ease ease);

  float anumarionTime = 0;  // from one bulb to the next
  RoutineHandle _rightChase, _leftChase;
};
