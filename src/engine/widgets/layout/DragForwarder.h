#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class ScrollView;

/// Lets a finger on its object drag a scroll view, and the wheel above it turn it. Until it does, presses and clicks on
/// the object go on as ever.
class DragForwarder : public Component {
 public:
  Ref<ScrollView> view;  // else the nearest above

  void Start() override;
  void OnPress(bool isPressed);
  void OnDrag(Vector2 movement);
  void OnWheel(int32_t notches);
};
