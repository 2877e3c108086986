/*
 * Describes the component to the engine: its two fields and the nine message handlers it can
 * receive.
 */
#include "engine/widgets/touch/MessageForwarder.h"

DESCRIBE(MessageForwarder, Component) {
  FIELD(target);
  FIELD(messages);
  OPERATION(OnPress);
  OPERATION(OnHover);
  OPERATION(OnClick);
  OPERATION(OnDrag);
  OPERATION(OnWheel);
  OPERATION(OnDragOver);
  OPERATION(OnDragOut);
  OPERATION(OnDrop);
  OPERATION(OnSelect);
}
