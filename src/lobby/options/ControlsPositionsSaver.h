#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector.h"
#include "engine/widgets/layout/DragDropItem.h"

class CheckboxButton;
class SelectableButtonController;
class Slider;
class Sprite;
class Widget;

class ControlsPositionsSaver;

/// One control in the editor. It hangs on the lower corner of its side of the screen.
class ButtonPositionSaver : public DragDropItem {
 public:
  std::string keyButton;
  bool canBeDisabled = false;
  bool customAnchor = false;      // it keeps its own anchor, and is dragged without bounds
  bool isInventoryPanel = false;  // it is only scaled

  // Where it stands at first, for the right hand
  float xpos = 0, ypos = 0;
  bool right = false;
  float autoFireXpos = 0, autoFireYpos = 0;
  bool rightInAutoFire = false;
  bool hideInAutoFire = false;
  float leftHandShift = 0;  // beside the mirrored place: of two arrows the left one stays at the left
  float scale = 0.5f;

  Ref<Sprite> sprite;
  Ref<SceneObject> _buttonSelected;
  Ref<Widget> leftAnchor, rightAnchor;
  Ref<Widget> parentWidget;  // it is dragged within twice this width, and within this height
  float xCustomOffset = 0, yCustomOffset = 0;

  Ref<ControlsPositionsSaver> master;
  bool buttonDisabled = false;
  bool isLeftOrientation = false;

  float GetScale() const;
  void SetScale(float value);
  /// To its first place for that hand.
  void SetOrientation(bool isLeft);
  Vector3 ClampPosition(Vector3 position) const;
  void SaveSettings() const;
  /// As it is stored, else as at first.
  void CancelSettings();
  void DefaultSettings();
  void ShowColor();

  void OnDisable() override;
  void OnPress(bool isPressed) override;

 protected:
  void OnLift() override {}
  void OnCarry(Vector2 way) override;

 private:
  bool UsesAutoFireLayout() const;
  bool IsOnTheLeft() const;
  Vector3 DefaultPosition() const;
};

/// The knob of the switch between the hands.
class ButtonSwitcher : public Component {
 public:
  Ref<SceneObject> switcher;
  Vector3 localPosLeft, localPosRight;

  void SwitchLeft();
  void SwitchRight();
};

/// The editor in which a player moves the controls to where he likes them. There is none until it was first shown, and
/// it stores all controls whenever it is closed.
class ControlsPositionsSaver : public Component {
 public:
  static thread_local Ref<ControlsPositionsSaver> instance;

  Ref<Slider> sliderScale;
  Ref<CheckboxButton> _disableButtonCheckmark;
  Color disabledButtonColor;
  Ref<SelectableButtonController> _orientationButotns;  // the left hand's, then the right hand's
  Ref<ButtonSwitcher> buttonSwitcher;                   // may be missing, like the tabs
  Ref<SelectableButtonController> _tabSettings, _tabCarSettings;
  std::vector<Ref<SceneObject>> _settinsControls, _settinsCarControls;  // their pages

  bool dragButton = false;  // he has touched a control: until then they follow the option of auto fire

  void ShowThis();
  /// Back to the options.
  void HideThis();
  void SaveControls();
  /// After auto fire was switched.
  void SaveControlsAfterDisplacement();
  void CancelSettings();
  void DefaultSettings();

  void SetCurrentButton(const Ref<ButtonPositionSaver>& button);
  void EnableOrDisableCurrentButton();
  void OnScaleChange();

  void SwithLeftOrientantion() { ChooseHand(true); }
  void SwitchRightOrientantion() { ChooseHand(false); }
  void SwitchOrientation() { SetOrientation(!LeftHandControl); }

  void ShowSettingsControl(int count);
  void ShowSettingsCarControl(int count);
  void ShowWalkControls() { ShowSettingsControl(0); }
  void ShowCarControls() { ShowSettingsControl(1); }

  void Wake() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  void ChooseHand(bool isLeft);
  void SetOrientation(bool isLeft);
  void Store();

  std::vector<Ref<ButtonPositionSaver>> buttons;
  Ref<ButtonPositionSaver> curButton;
  bool LeftHandControl = false;
};
