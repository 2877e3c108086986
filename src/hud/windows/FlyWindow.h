/*
 * Declares a window whose anchors follow the show and hide hooks of BaseWindow, and whose health
 * slider follows `vehicle` for as long as that is set.
 */
#pragma once

#include "hud/windows/BaseWindow.h"

class EntityBehavior;
class Label;
class ReloadingUI;
class Slider;
class UIJoystick;

/// The controls of a helicopter.
class FlyWindow : public BaseWindow {
 public:
  /// None outside of a match.
  static thread_local Ref<FlyWindow> instance;

  Ref<UIJoystick> joystick;
  Ref<SceneObject> anchorLeft, anchorRight, anchorCenter;
  Ref<SceneObject> interfaceForHelicopterWithWeapon, labelBullet, buttonShoot;
  Ref<Slider> healthBar;
  Ref<Label> lbCountHelicopterBullets;
  Ref<ReloadingUI> reloadingUI;

  Ref<EntityBehavior> vehicle;  // none on foot

  void Wake() override { instance = this; }
  void Update() override;
  void OnPreShow(const Value&) override { ShowAnchors(true); }
  void OnHide() override { ShowAnchors(false); }

  // Unlike the counters of the boat and car windows this isn't static, so the caller needs the
  // window itself.
  void SetCountHelicopterBullets(int count);
  void SetWeaponVisible(bool value);

 private:
  void ShowAnchors(bool areShown);
};
