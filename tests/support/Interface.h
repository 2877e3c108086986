#pragma once

#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetRoot.h"

/// An interface for tests: a root, its camera, one panel, and ways to fill and touch it. The screen is 1280 x 720.
struct Interface {
  static constexpr int layer = 8;

  WidgetRoot& root = MakeRoot();
  Camera& camera = MakeCamera();
  Panel& panel = root.object.Add<Panel>();

  /// A widget with a collider, at a place in widget units from the screen's centre.
  template <typename T = Widget>
  T& Add(const std::string& name, Vector2 place = {}, int width = 100, int height = 100,
         SceneObject* parent = nullptr) {
    SceneObject& object = SceneObject::Create(name, parent ? parent : &root.object);
    object.SetLocalPosition({place.x, place.y, 0});
    T& widget = object.Add<T>();
    widget.width = width;
    widget.height = height;
    widget.FitCollider();
    return widget;
  }

  /// Where that place lies on the screen.
  Vector2 Pixel(Vector2 place) const;

  // Each takes effect in a frame of its own.
  void Press(Vector2 place, int finger = 0);
  void Move(Vector2 place, int finger = 0);
  void Lift(Vector2 place, int finger = 0);
  void Tap(Vector2 place, int finger = 0);

 private:
  static WidgetRoot& MakeRoot();
  static Camera& MakeCamera();
  static void Touch(int finger, TouchPhase phase, Vector2 pixel);
};
