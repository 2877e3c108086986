#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Vector.h"
#include "engine/widgets/controls/ActionList.h"
#include "foundation/ExecuteOn.h"
#include "foundation/TypeGame.h"

class Anchors;
class Button;
class Renderer;
class Sprite;

/// Passes the touches of its object on to whoever listens.
class WidgetButtonEvents : public Component {
 public:
  Event<> onClick;
  Event<bool> onPress;
  Event<Vector2> onDrag;
  Event<const Ref<SceneObject>&> onDrop;
  Event<const Ref<SceneObject>&> onDragOver;

  void OnClick() { onClick(); }
  void OnPress(bool isPressed) { onPress(isPressed); }
  void OnDrag(Vector2 movement) { onDrag(movement); }
  void OnDrop(Ref<SceneObject> dragged) { onDrop(dragged); }
  void OnDragOver(Ref<SceneObject> dragged) { onDragOver(dragged); }
};

/// Shows all direct children when it is time.
class ContentEnabler : public Component {
 public:
  ExecuteOn executeOn = ExecuteOn::Never;

  void EnableContent();
  void DisableContent();

  void Wake() override;
  void OnEnable() override;
  void Start() override;
  void Update() override;
};

/// One of two buttons is shown, and each press of it runs what belongs to the new state.
class ToggleButton : public Component {
 public:
  Ref<Button> buttonOn, buttonOff;
  ActionList onActivate, onDeactivate;

  bool IsActive() const { return _isActive; }
  /// Runs nothing.
  void SetIsActive(bool isActive);
  void SetActiveButton(bool isActive);
  void Activate() { SetActiveButton(true); }
  void Deactivate() { SetActiveButton(false); }
  void OnPress(bool isPressed);

 protected:
  bool _isActive = false;
};

/// A click changes the state, shows its object and runs what belongs to it.
class ToggleBetter : public Component {
 public:
  Ref<SceneObject> buttonOn, buttonOff;
  ActionList onActivate, onDeactivate;

  bool IsActive() const { return _isActive; }
  /// These two run nothing.
  void SetIsActive(bool isActive);
  void SetActiveButton(bool isActive) { SetIsActive(isActive); }
  void OnClick();

 protected:
  bool _isActive = false;
};

/// Takes one click each time it is enabled.
class OneClick : public Component {
 public:
  void OnEnable() override;
  void OnClick();
};

/// Shows and hides an object; meanwhile the lobby's character does not turn.
class ButtonToggleGameObject : public Component {
 public:
  Ref<SceneObject> goToToggle;
  void OnClick();
};

class UpdateAnchorsOnEnableGameObject : public Component {
 public:
  Ref<Anchors> objectWithAnchors;
  void OnEnable() override;
};

/// Two pictures that others refer to as one.
class SpriteWithBackground : public Component {
 public:
  Ref<Sprite> _background, _mainTexture;
};

/// Hides its object in all matches but those named.
class ObjectDisabler : public Component {
 public:
  std::vector<TypeGame> notDisableIn;
  void OnEnable() override;
};

/// Keeps touches away while something loads, but for ten seconds at most.
class BlockPanel : public Component {
 public:
  void OnEnable() override { CallLater("Hide", 10); }
  void OnDisable() override { CancelCalls("Hide"); }
  void Hide();
};

/// A click hides the object above.
class BlockPanelOnClick : public Component {
 public:
  void OnClick();
};

/// Keeps an effect between the widgets: it is drawn together with the sprite that it belongs to.
class FollowWidgetDepth : public Component {
 public:
  bool keepSharedMaterial = true;  // it rises for all who share it, and never sinks
  Ref<Sprite> sprite;
  Ref<Renderer> ps;  // else the one on its object

  void LateUpdate() override;
};
