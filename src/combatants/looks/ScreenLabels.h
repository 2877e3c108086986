#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class Camera;
class Label;
class NetView;

/// A label of the interface that hangs over something in the world.
class ScreenLabel : public Component {
 public:
  Ref<SceneObject> target;
  bool clampToScreen = false;     // it stays in the picture, also where the target leaves it
  float clampBorderSize = 0.05f;  // shares of the screen

 protected:
  /// `offset` is in the camera's own space.
  Vector3 ClampedPlace(const Camera& camera, Vector3 offset) const;
  /// To a point of the viewport.
  void MoveTo(Vector3 place);
};

/// Shows a name above its target, and goes with it.
class NameLabel : public ScreenLabel {
 public:
  bool isVisible = true;
  std::string nick;

  void SetTarget(SceneObject& newTarget, const std::string& newNick);

  void Start() override;
  void Update() override;

 private:
  Ref<Camera> cam;
};

/// Hangs at the middle of what the local player owns: the object of the view above it, or of `netView`.
class ObjectLabel : public ScreenLabel {
 public:
  Ref<NetView> netView;

  void Start() override;
  void Update() override;
};

/// The local player's name above his figure in the lobby.
class FloatingPlayerName : public Component {
 public:
  /// None outside of the lobby.
  static thread_local Ref<FloatingPlayerName> instance;

  Ref<SceneObject> target;
  Ref<Camera> worldCamera;
  Ref<Label> _lableLevel;  // the child "lb_Level", if left empty
  bool isFloating = true;

  void DynamicNameChange(const std::string& name);
  void ActivateLevelLable();
  void DeactivateLevelLable();

  void Wake() override;
  void OnEnable() override { Update(); }
  void Update() override;
  void LateUpdate() override;

 private:
  Ref<Label> _lableName;
};
