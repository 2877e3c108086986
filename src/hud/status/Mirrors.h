#pragma once

#include "engine/core/Component.h"

class Camera;
class Label;
class Widget;

// Widgets that keep in step with something else.

/// Stays over an object of the world.
class FloatingGold : public Component {
 public:
  Ref<SceneObject> _target;
  Ref<Camera> worldCamera, guiCamera;
  bool isFloating = true;

  void LateUpdate() override;
};

/// Takes the colour of another widget, and keeps its own alpha.
class CopyColor : public Component {
 public:
  Ref<Widget> copyFrom;

  void Update() override;
};

class CopyLabelText : public Component {
 public:
  Ref<Label> baseLabel;
  bool autoCopy = true;  // else only when it wakes

  void Wake() override;
  void Update() override;
};
