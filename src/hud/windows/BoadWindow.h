#pragma once

#include "hud/windows/BaseWindow.h"

class Label;

/// The controls of a boat.
class BoadWindow : public BaseWindow {
 public:
  /// None outside of a match.
  static thread_local Ref<BoadWindow> instance;

  Ref<SceneObject> anchorCenter, anchorRight;
  Ref<SceneObject> butOutBoat;  // nothing reads this yet
  Ref<SceneObject> interfaceForBoatWithWeapon;
  Ref<Label> lbCountBoatBullets;

  void Wake() override { instance = this; }
  void OnPreShow(const Value&) override { ShowAnchors(true); }
  void OnHide() override { ShowAnchors(false); }

  /// Without a window nothing happens.
  static void SetCountBoatBullets(int count);

 private:
  void ShowAnchors(bool areShown);
};
