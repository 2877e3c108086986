#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"

class Label;
class Sprite;

/// A ring that fills while a weapon reloads or cools down, and blinks when a shot is refused. It is off between uses.
class ReloadingUI : public Component {
 public:
  Ref<Label> noAmmo;
  std::vector<Ref<Sprite>> reloadingSpritrs;  // filled together

  /// 0 clears it.
  void ReloadAnimation(float duration);
  void NoAmmo(float duration);

 private:
  void Begin(float duration);

  RoutineHandle _switchOff;
};

/// A bar that fades in while it is wanted, and switches itself off once it has faded out.
class WeaponStrengthIndicator : public Component {
 public:
  Ref<Sprite> fillSprite;
  float fadeInSpeed = 2, fadeOutSpeed = 5;
  float minAlpha = 0.2f, maxAlpha = 0.9f;  // while it is wanted; the least where it is empty

  void Show();
  void Hide() { _show = false; }
  void SetValue(float value);

  void Update() override;

 private:
  bool _show = false;
};
