/*
 * Lists the achievements that the manager holds and lets one be picked and its progress rewritten.
 * Enabling the list builds an entry for each of them; a click on an entry finds the selector above
 * it in the scene and hands it the achievement, then the entry's own object. The selector keeps
 * both, so after a change it can refresh its own fields and the colours of the selected entry
 * together.
 */
#include "devtools/console/DevConsoleAchievements.h"

#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/InputField.h"
#include "engine/widgets/layout/Grid.h"
#include "hud/Showing.h"
#include "missions/achievements/AchievementsManager.h"

DESCRIBE(DevConsoleAchievement, Component) {
  FIELD(name).Required();
  FIELD(goal).Required();
  FIELD(icon).Required();
  FIELD(background).Required();
  OPERATION(OnClick);
}

DESCRIBE(DevConsoleAchievementsScroll, Component) {
  FIELD(example).Required();
  FIELD(grid).Required();
}

DESCRIBE(DevConsoleSelectAchievement, Component) {
  FIELD(icon).Required();
  FIELD(name).Required();
  FIELD(goal).Required();
  FIELD(progressLeft).Required();
  FIELD(progressRight).Required();
  OPERATION(ApplyProgress);
  OPERATION(RevertAchievement);
}

// --- The list ---

void DevConsoleAchievementsScroll::OnEnable() {
  // The old entries go before the check for a manager, so without one the list is left empty
  // rather than out of date.
  for (const Ref<SceneObject>& entry : grid->object.Children()) Destroy(entry);
  if (!AchievementsManager::instanse) return;
  for (const Ref<Achievement>& achievement : AchievementsManager::instanse->allAchievements)
    CopyBelow(*example, grid->object).Init(achievement);
  grid->LayOut();
}

void DevConsoleAchievement::Init(const Ref<Achievement>& _achievement) {
  achievement = _achievement;
  name->text = achievement->Title();
  goal->text = achievement->Description();
  icon->sprite = achievement->achievementIcon;
  Refresh();
}

void DevConsoleAchievement::Refresh() {
  const bool isAchieved = achievement && achievement->achieved;
  icon->color = isAchieved ? Color{1, 1, 1} : Color{0.5f, 0.5f, 0.5f};
  background->color = isAchieved ? Color{0.1f, 0.5f, 0.1f} : Color{0.25f, 0.25f, 0.25f};
}

void DevConsoleAchievement::OnClick() {
  DevConsoleSelectAchievement& selector = *object.FindAbove<DevConsoleSelectAchievement>();
  selector.Select(achievement);
  selector.PlaySelect(object);
}

// --- The one that is looked at ---

void DevConsoleSelectAchievement::Select(const Ref<Achievement>& ach) {
  achievement = ach;
  icon->sprite = achievement->achievementIcon;
  name->text = achievement->Title();
  goal->text = achievement->Description();
  ShowProgress();
}

void DevConsoleSelectAchievement::PlaySelect(SceneObject& newItem) {
  constexpr float seconds = 0.3f, larger = 1.5f;
  // The callback runs after this call has returned, so it captures a Ref of its own instead of the
  // parameter.
  if (selected)
    Tweens::Scale(*selected, Vector3::One, seconds).OnComplete(this, [this, item = Ref(newItem)] { selected = item; });
  else selected = newItem;
  Tweens::Scale(newItem, Vector3::One * larger, seconds);
}

void DevConsoleSelectAchievement::ApplyProgress() {
  // The field is read before anything is reverted, because RevertAchievement ends in ShowProgress,
  // which writes the reset count over what was typed. The revert then makes the number a new
  // total: 3 done and 5 typed adds 5 to the reset count, not to 3.
  const std::optional<int> count = ReadInt(progressLeft->Value());
  if (!achievement || !count) return;
  RevertAchievement();
  achievement->AddProgress(*count);
  achievement->Init();  // which unlocks it
  ShowProgress();
}

void DevConsoleSelectAchievement::RevertAchievement() {
  if (!achievement) return;
  achievement->Unset();
  achievement->Init();
  ShowProgress();
}

// Needs an achievement: Select has just used it, and the other callers return early without one.
void DevConsoleSelectAchievement::ShowProgress() {
  progressLeft->SetValue(ToText(achievement->currentCount));
  progressRight->text = Join(" / ", achievement->neededCount);
  if (selected) selected->Find<DevConsoleAchievement>()->Refresh();
}
