#pragma once

#include "engine/core/Component.h"
#include "engine/core/content/Value.h"

class CarSlot;
class Sprite;
class Tween;

/// The button that calls the player's own vehicle. It is there while he has one.
class butCallCar : public Component {
 public:
  Ref<SceneObject> button;  // a child
  Ref<Sprite> cooldown;     // fills until the next call

  void Start() override;
  void Update() override;
  void Call();

 private:
  void ShowCooldown(const Ref<Object>&, const ValueList& args);
  void EndCooldown(const Ref<Object>&, const ValueList&);

  Ref<CarSlot> _slot;
  Ref<Tween> _filling;
};
