/*
 * Declares a row that shows one achievement and remembers it, so that its progress can be redrawn
 * alone.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"

class Label;
class RewardUIPanel;
class Sprite;
struct Achievement;

/// A row in the profile's list of achievements.
class AchivmentProfilePanel : public Component {
 public:
  Ref<Achievement> achievement;

  // All of them get the same title.
  std::vector<Ref<Label>> achivmentName;
  Ref<Label> achivmentDescription, achivmentCount;
  Ref<Sprite> achivmentIcon, checkSprite, panel;
  std::vector<Ref<Sprite>> progressBar;  // two
  Ref<RewardUIPanel> rewardPanel;

  // With `initProgressOnly` set, `achivment` is ignored and the one from the last full call is
  // drawn.
  void Init(const Ref<Achievement>& achivment, bool initProgressOnly);

 private:
  static void SetLabels(const std::vector<Ref<Label>>& labels, const std::string& text);
  static void SetProgressBars(const std::vector<Ref<Sprite>>& sprites, float value);
};
