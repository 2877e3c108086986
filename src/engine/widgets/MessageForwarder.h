#pragma once

#include <string>
#include <vector>

#include "engine/core/SceneObject.h"

/// Passes the touch messages of its object on to another one.
class MessageForwarder : public Component {
 public:
  Ref<SceneObject> target;
  std::vector<std::string> messages;  // such as "OnClick"; none means all

  void OnPress(bool isPressed);
  void OnHover(bool isOver);
  void OnClick();
  void OnDrag(Vector2 movement);
  void OnDragOver(Ref<SceneObject> pressed);
  void OnDragOut(Ref<SceneObject> pressed);
  void OnDrop(Ref<SceneObject> dropped);
  void OnSelect(bool isSelected);

 private:
  template <typename... Arguments>
  void Forward(std::string_view message, const Arguments&... arguments);
};
