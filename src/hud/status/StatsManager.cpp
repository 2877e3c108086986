/*
 * Turns the numbers it is given into bars and labels, and decides which blocks are switched on.
 * Health goes to the bars of the player's current form, while armour is remembered in a flag so
 * that leaving a vehicle can bring its block back. Experience compares each value with the last
 * one and plays a chain of tweens, all targeted at the experience widget so that a new change can
 * stop the whole chain at once.
 */
#include "hud/status/StatsManager.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "foundation/TypeGame.h"
#include "foundation/ZAVDebug.h"
#include "hud/Showing.h"
#include "hud/status/HealthBarAnim.h"
#include "match/GameController.h"

DESCRIBE(StatsManager, Component) {
  FIELD(healthgameObject).Required();
  FIELD(armorGameObject).Required();
  FIELD(entityGameObject).Required();
  FIELD(healthBar).Required();
  FIELD(healthBarInCar).Required();
  FIELD(healthBarZombie).Required();
  FIELD(healthBarAnim).Required();
  FIELD(healthBarAnimInCar).Required();
  FIELD(healthBarAnimZombie).Required();
  // The fields from here on that aren't required may be unset, and each is tested before it is
  // used.
  FIELD(healthLabel);
  FIELD(lvlLabel);
  FIELD(entityHealthLabel);
  FIELD(armorBar);
  FIELD(entityHealthBar);
  FIELD(experienceBar).Required();
  FIELD(experienceWidget).Required();
  FIELD(experienceBarBG);
  FIELD(experienceWidgetFadeTime);
}

void StatsManager::Wake() {
  SwitchHealthBarToEntity(false);
  experienceWidget->color.a = 0;
  if (lvlLabel) lvlLabel->text.clear();
}

// Being enabled again in this mode only switches the object off again.
void StatsManager::OnEnable() {
  if (GameController::IsPlaying(TypeGame::Boostball)) object.SetActive(false);
}

// --- Health and armour ---

std::vector<Ref<HealthBarAnim>> StatsManager::BarsOfHisForm() const {
  // On foot and in a car both bars are fed, so the one that is hidden is already right when the
  // player gets in or out.
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (player && player->isZombie) return {healthBarAnimZombie};
  return {healthBarAnim, healthBarAnimInCar};
}

void StatsManager::SetHealth(int value, int maximum) {
  for (const Ref<HealthBarAnim>& bar : BarsOfHisForm()) bar->SetBar(Share(value, maximum));
  if (healthLabel) healthLabel->text = ToText(value);
}

void StatsManager::AddToBarDecreaseQueue(float damage, int damagesCount, int maxHealth) {
  // Written this way round, the test turns away NaN as well as zero and negative damage.
  if (!(damage > 0)) return;
  // The damage is split evenly: 30 in 3 hits gives 3 steps of 10, and 50 in 25 hits gives 10 steps
  // of 5. With a count of zero the loop below doesn't run, so nothing is divided by zero.
  const int steps = std::min(damagesCount, 10);
  if (steps < damagesCount) ZAVDebug::LogWarning(Join(" ********* TooMany damages!!!  gamagesCount = ", damagesCount));
  for (const Ref<HealthBarAnim>& bar : BarsOfHisForm())
    for (int i = 0; i < steps; ++i) bar->AddToBarDecreaseQueue(damage / steps, maxHealth);
}

void StatsManager::SetArmor(int value, int maximum) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (armorBar) armorBar->SetFillAmount(Share(value, maximum));
  // Kept for SwitchHealthBarToEntity, which has no armour value of its own to go by.
  _hasArmor = value > 0;
  armorGameObject->SetActive(_hasArmor && !(player && player->inCar));
}

void StatsManager::SetEntityHealth(int value, int maximum) {
  if (entityHealthLabel) entityHealthLabel->text = ToText(value);
  if (entityHealthBar) entityHealthBar->SetFillAmount(Share(value, maximum));
}

// --- Level and experience ---

void StatsManager::SetLvl(int level) {
  if (level == _lastLvL) return;
  // Zero stands for no level shown yet, so the first level appears without the animation.
  if (const Ref<Animator> animator = experienceWidget->object.Find<Animator>(); animator && _lastLvL != 0)
    animator->SetTrigger("LevelUp");
  if (lvlLabel) lvlLabel->text = ToText(level);
  _lastLvL = level;
}

void StatsManager::SetExperience(int value, int maximum) {
  // A first value of 0 also returns here and leaves the optional empty, so the next value still
  // counts as the first and sets the bar without animation.
  if (value == _lastExperience.value_or(0)) return;
  // A drop is taken for a new level: going from 90 to 20 of 100 fills the bar to the end, empties
  // it and fills it to 0.2.
  if (_lastExperience) AnimateExperience(Share(value, maximum), value < *_lastExperience);
  else experienceBar->SetFillAmount(Share(value, maximum));
  _lastExperience = value;
}

void StatsManager::AnimateExperience(float share, bool isNewLevel) {
  // Stops the fades and fills of an earlier change, which would otherwise go on moving the same
  // bar.
  Tweens::KillAllOf(*experienceWidget);
  experienceWidget->color.a = 0.4f;
  if (experienceBarBG)
    Tweens::Alpha(*experienceBarBG, 1, 0.5f).Target(experienceWidget).OnComplete(this, [this] {
      Tweens::Alpha(*experienceBarBG, 0, 0.2f).Target(experienceWidget);
    });

  // With 3 seconds, the fade in takes 0.5, the fill 0.75 and the fade out 1.5. A new level splits
  // the fill into two halves of 0.375, so both ways last equally long.
  const float time = experienceWidgetFadeTime;
  Tweens::Alpha(*experienceWidget, 1, time / 6).Target(experienceWidget).OnComplete(this, [=, this] {
    if (!isNewLevel) return FillExperience(share, time / 4);
    TweenFill(*experienceBar, 1, time / 8).Target(experienceWidget).OnComplete(this, [=, this] {
      experienceBar->SetFillAmount(0);
      FillExperience(share, time / 8);
    });
  });
}

void StatsManager::FillExperience(float share, float seconds) {
  TweenFill(*experienceBar, share, seconds).Target(experienceWidget).OnComplete(this, [this] {
    Tweens::Alpha(*experienceWidget, 0, experienceWidgetFadeTime / 2).Target(experienceWidget);
  });
}

// --- Which bars are seen ---

void StatsManager::SwitchHealthBarToEntity(bool isInVehicle) {
  entityGameObject->SetActive(isInVehicle);
  armorGameObject->SetActive(_hasArmor && !isInVehicle);  // the two share a place
  healthBarInCar->object.SetActive(isInVehicle);
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  // A zombie's ordinary bar is left as it is, since SwithHealthBarToZombie has charge of it.
  if (!player || !player->isZombie) healthBar->object.SetActive(!isInVehicle);
}

void StatsManager::SwithHealthBarToZombie(bool isZombie) {
  healthBar->object.SetActive(!isZombie);
  healthBarZombie->object.SetActive(isZombie);
}

void StatsManager::DisableAllHealthBars() {
  for (const Ref<SceneObject>& block : {healthgameObject, armorGameObject, entityGameObject}) block->SetActive(false);
}
