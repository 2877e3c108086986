#include "engine/widgets/touch/MessageForwarder.h"

DESCRIBE(MessageForwarder, Component) {
  field("target", &MessageForwarder::target);
  field("messages", &MessageForwarder::messages);
  operation("OnPress", &MessageForwarder::OnPress);
  operation("OnHover", &MessageForwarder::OnHover);
  operation("OnClick", &MessageForwarder::OnClick);
  operation("OnDrag", &MessageForwarder::OnDrag);
  operation("OnDragOver", &MessageForwarder::OnDragOver);
  operation("OnDragOut", &MessageForwarder::OnDragOut);
  operation("OnDrop", &MessageForwarder::OnDrop);
  operation("OnSelect", &MessageForwarder::OnSelect);
}
