#include "modes/zone/SphereInfo.h"

#include "engine/core/content/Describe.h"

DESCRIBE_RECORD(SphereInfo) {
  FIELD(position);
  FIELD(diameter);
  FIELD(waitTime);
  FIELD(startMoveTime);
  FIELD(damagePlayer);
  FIELD(miniMapZoom);
}
