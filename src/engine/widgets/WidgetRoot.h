#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class Camera;

/// The top of an interface. It scales itself so that the screen is 2 world units and `ActiveHeight` widget units high;
/// the origin is in the screen's centre, x right, y up.
/// Look it up with Scenes::Find<WidgetRoot>() or object.FindAbove<WidgetRoot>().
class WidgetRoot : public Component {
 public:
  int manualWidth = 1366;
  int manualHeight = 768;

  int ActiveHeight() const;
  /// In widget units; the width follows the screen's shape.
  Vector2 ScreenSize() const;

  /// The first enabled camera that draws the interface.
  static Ref<Camera> MainCamera();
  /// While a touch message is handled, the camera that saw the touch; else the main one.
  static Ref<Camera> CurrentCamera();

  /// Every root takes the scale that its height asks for.
  static void FitAll();

  void OnEnable() override;
  void OnDisable() override;

 private:
  void Fit();
};
