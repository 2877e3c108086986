#pragma once

#include <string>

#include "engine/core/Component.h"

class BoxCollider;
class Widget;
struct ButtonPositionInfo;

/// A control of the match that takes the place and size that the player gave it, or stays away if he switched it off.
class ButtonPositionLoader : public Component {
 public:
  std::string keyButton;                              // "Shot" and "Shot2" also follow the option of auto fire
  Ref<Widget> leftButtonsWidget, rightButtonsWidget;  // the lower corners of the screen
  bool center = false;                                // it stays in its place
  bool isInventoryPanel = false;                      // so does that, and it grows less
  bool takesOnlyThePlace = false;                     // of a control that the player may have switched off
  Ref<SceneObject> _objectToDisable;
  Ref<BoxCollider> _collider;

  /// While the game fires by itself fingers need no button. A mouse has one, which fires as well.
  static bool NeedsFireButton();
  void TurnOnButton(bool isOn);

  void Wake() override;
  void OnEnable() override;

 private:
  void Place(const ButtonPositionInfo& info);
  void FollowWeapons();
  void ShowFireButton();
};
