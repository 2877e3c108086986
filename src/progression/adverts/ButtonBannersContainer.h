#pragma once

#include "engine/core/Component.h"

/// The lobby's button to money that costs nothing: a banner that pays, or videos. The pile of gold comes and goes with
/// it.
class ButtonBannersContainer : public Component {
 public:
  Ref<SceneObject> Button, objImage;
  bool deactivateWhenPromoDisable = false;  // only for banners

  void CheckStateButton();
  void ButtonClick();

  void Start() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  void Show(bool isShown);

  bool _dailyCoinsAvailable = true;
};
