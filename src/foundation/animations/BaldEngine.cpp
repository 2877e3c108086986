/*
 * Follows its target in LateUpdate; the offset ignores the target's rotation.
 */
#include "foundation/animations/BaldEngine.h"

DESCRIBE(BaldEngine, Component) {
  FIELD(target);
  FIELD(offset);
}

void BaldEngine::LateUpdate() {
  if (target) object.SetPosition(target->Position() + offset);
}
