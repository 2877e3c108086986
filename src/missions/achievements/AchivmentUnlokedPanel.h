#pragma once

#include "engine/core/Component.h"

class Label;
class Panel;
class RewardUIPanel;
class Sprite;
struct Achievement;

/// Slides in from below, pays an achievement that was reached, and slides out again. All of a scene share it.
class AchivmentUnlokedPanel : public Component {
 public:
  Ref<Label> nameLabel1, nameLabel2, descriptionLabel;
  Ref<Sprite> iconSprite;
  Ref<Panel> panel;
  Ref<RewardUIPanel> rewardPanel;

  Ref<Achievement> currentAchievement;

  /// `liveTime` is not looked at.
  Routine Init(Ref<Achievement> achievement, float liveTime);

 private:
  void SlideIn();
  void Arrive();
  static Routine SlideOut(Ref<AchivmentUnlokedPanel> panel);
  static void SelfDestruct();
};
