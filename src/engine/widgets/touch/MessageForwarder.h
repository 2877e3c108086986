/*
 * Nine handlers pass their own name and arguments to one shared template, which repeats them
 * unchanged on the target, provided the component is enabled, the message is wanted and there is a
 * target.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/maths/Vector.h"

/// Passes the touch messages of its object on to another one.
class MessageForwarder : public Component {
 public:
  Ref<SceneObject> target;
  std::vector<std::string> messages;  // such as "OnClick"; none stands for all

  void OnPress(bool isPressed) { Forward("OnPress", isPressed); }
  void OnHover(bool isOver) { Forward("OnHover", isOver); }
  void OnClick() { Forward("OnClick"); }
  void OnDrag(Vector2 movement) { Forward("OnDrag", movement); }
  void OnDragOver(Ref<SceneObject> pressed) { Forward("OnDragOver", pressed); }
  void OnDragOut(Ref<SceneObject> pressed) { Forward("OnDragOut", pressed); }
  void OnDrop(Ref<SceneObject> pressed) { Forward("OnDrop", pressed); }
  void OnWheel(int32_t notches) { Forward("OnWheel", notches); }
  void OnSelect(bool isSelected) { Forward("OnSelect", isSelected); }

 private:
  template <typename... Arguments>
  void Forward(std::string_view message, const Arguments&... arguments) {
    // With only "OnClick" in the list, OnPress(true) ends here and OnClick goes on. The names must
    // match the handlers' exactly.
    const bool isWanted = messages.empty() || std::ranges::find(messages, message) != messages.end();
    if (IsEnabled() && isWanted && target) target->Send(message, arguments...);
  }
};
