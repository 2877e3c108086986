#pragma once

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"

class Animator;
class Label;
class Product;

/// Tells for some seconds what was bought.
class BuyMessagePanel : public Component {
 public:
  Ref<Label> message;
  float showDurationSec = 2;

  void ShowSuccesedBuy(const Product& product);

 private:
  Routine HideLater();

  RoutineHandle _hiding;
};

/// Fades the label on its object in and out once, and switches it off.
class DieMessageInShop : public Component {
 public:
  void OnEnable() override;
  void OnDisable() override;
};

/// Lets a figure and its weapon show off now and then.
class AnimationPlayDemo : public Component {
 public:
  float playTime = 10;
  float dispersion = 0;  // up to so many seconds more
  Ref<Animator> animator, animatorWeapon;

  void Start() override;

 private:
  Routine PlayDemoAnimation();
};
