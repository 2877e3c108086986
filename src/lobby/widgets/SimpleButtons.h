#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/widgets/controls/ActionList.h"

class Collider;
class Label;
class Sprite;
class Widget;

/// A box that is ticked or not.
class CheckboxButton : public Component {
 public:
  Ref<SceneObject> checkMark;
  ActionList onActivate, onDeactivate;  // they still see the old state

  bool IsActive() const { return _isActive; }
  /// Runs no actions.
  void SetIsActive(bool isActive);
  /// Runs the actions, whatever the state was.
  void ChangeValueForced(bool value);
  void OnClick() { ChangeValueForced(!_isActive); }

 private:
  bool _isActive = false;
};

/// A button that can be greyed out.
class ActivatableButton : public Component {
 public:
  Ref<Collider> btnCollider;  // else those on its object
  Ref<Widget> widget;

  void SetActiveButton(bool val);
  void SwitchCollider(bool val);
};

/// A tab that opens a page.
class ButtonInset : public Component {
 public:
  Ref<Sprite> choosedInsetSprite, insetSprite;  // while it is open, and closed
  Ref<SceneObject> window;
  Ref<Label> label;

  void ActivateInset(bool val);
  void SetName(const std::string& nameInset);
  void SetWindow(const Ref<SceneObject>& page) { window = page; }
  void OnClick();
};

/// The tabs below it, of which one is open: the first at first.
class ButtonInsetController : public Component {
 public:
  static thread_local Ref<ButtonInsetController> instance;

  std::vector<Ref<ButtonInset>> buttons;

  void OpenInset(const ButtonInset& button);

  void Wake() override;
  void Start() override;
};

/// A tap shows an object, or hides it.
class ShowPanel : public Component {
 public:
  Ref<SceneObject> obj;
  bool show = true;

  void OnClick();
};

/// Tells its owner when a finger comes down on it and goes up again.
class ClickCallback : public Component {
 public:
  std::function<void(bool isDown)> click;

  void OnPress(bool isDown);
};
