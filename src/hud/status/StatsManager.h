#pragma once

#include <optional>
#include <vector>

#include "engine/core/Component.h"

class HealthBarAnim;
class Label;
class Sprite;
class Widget;

/// The local player's bars: health on foot, in a vehicle and as a zombie, armour, experience, and his vehicle's health.
class StatsManager : public Component {
 public:
  Ref<SceneObject> healthgameObject, armorGameObject, entityGameObject;
  Ref<Sprite> healthBar, healthBarInCar, healthBarZombie;  // one of them is shown
  Ref<HealthBarAnim> healthBarAnim, healthBarAnimInCar, healthBarAnimZombie;
  Ref<Label> healthLabel, lvlLabel, entityHealthLabel;
  Ref<Sprite> armorBar, entityHealthBar;
  Ref<Sprite> experienceBar;
  Ref<Widget> experienceWidget;  // only seen while the bar moves
  Ref<Widget> experienceBarBG;
  float experienceWidgetFadeTime = 3;

  void SetHealth(int value, int maximum);
  /// The hits of one batch are shown one after the other, in ten steps at most.
  void AddToBarDecreaseQueue(float damage, int damagesCount, int maxHealth);
  void SetArmor(int value, int maximum);
  void SetEntityHealth(int value, int maximum);
  void SetExperience(int value, int maximum);
  void SetLvl(int level);

  void SwitchHealthBarToEntity(bool isInVehicle);
  void SwithHealthBarToZombie(bool isZombie);
  void DisableAllHealthBars();

  void Wake() override;
  void OnEnable() override;

 private:
  std::vector<Ref<HealthBarAnim>> BarsOfHisForm() const;
  void AnimateExperience(float share, bool isNewLevel);
  void FillExperience(float share, float seconds);

  std::optional<int> _lastExperience;
  int _lastLvL = 0;
  bool _hasArmor = false;
};
