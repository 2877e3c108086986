#include "foundation/animations/BaldEngine.h"

DESCRIBE(BaldEngine, Component) {
  field("target", &BaldEngine::target);
  field("offset", &BaldEngine::offset);
}

void BaldEngine::LateUpdate() {
  if (target) object.SetPosition(target->Position() + offset);
}
