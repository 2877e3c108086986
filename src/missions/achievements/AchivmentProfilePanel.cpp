/*
 * Fills a row with an achievement's texts, icon, reward and progress. A full Init stores the
 * achievement and draws everything; with initProgressOnly it redraws the count, bars and colours
 * of the stored one, so a full call has to come first.
 */
#include "missions/achievements/AchivmentProfilePanel.h"

#include "engine/core/content/Describe.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "hud/Showing.h"
#include "missions/achievements/Achievement.h"
#include "progression/rewards/RewardUI.h"

DESCRIBE(AchivmentProfilePanel, Component) {
  FIELD(achivmentName).Required();
  FIELD(achivmentDescription).Required();
  FIELD(achivmentCount).Required();
  FIELD(achivmentIcon).Required();
  FIELD(checkSprite).Required();
  FIELD(panel).Required();
  FIELD(progressBar).Required();
  FIELD(rewardPanel).Required();
}

void AchivmentProfilePanel::Init(const Ref<Achievement>& achivment, bool initProgressOnly) {
  if (!initProgressOnly) {
    achievement = achivment;
    SetLabels(achivmentName, achievement->Title());
    achivmentDescription->text = achievement->Description();
    achivmentIcon->sprite = achievement->achievementIcon;
    rewardPanel->Init(achievement->reward);
  }
  achivmentCount->text = Join(achievement->currentCount, "/", achievement->neededCount);
  SetShown(achivmentCount, !achievement->achieved);
  SetShown(checkSprite, achievement->achieved);
  // Not reached yet: the icon is grey and the bars show the share. The casts come before the
  // division, as whole numbers would give 0 until the very end; 3 of 12 fills 0.25.
  if (!achievement->achieved) {
    achivmentIcon->color = Color{0.5f, 0.5f, 0.5f};
    return SetProgressBars(
        progressBar, static_cast<float>(achievement->currentCount) / static_cast<float>(achievement->neededCount));
  }
  achivmentIcon->color = Color{1, 1, 1};
  // Only the second bar turns green, though both are filled. at() throws if content has wired
  // fewer than two.
  progressBar.at(1)->color = Color{0.114f, 0.725f, 0.106f};
  panel->color = Color{0.294f, 0.564f, 0};
  SetProgressBars(progressBar, 1);
}

void AchivmentProfilePanel::SetLabels(const std::vector<Ref<Label>>& labels, const std::string& text) {
  for (const Ref<Label>& label : labels) label->text = text;
}

void AchivmentProfilePanel::SetProgressBars(const std::vector<Ref<Sprite>>& sprites, float value) {
  for (const Ref<Sprite>& sprite : sprites) sprite->SetFillAmount(value);
}
