#include "world/city/ParametersLevel.h"

#include "engine/core/content/Describe.h"

DESCRIBE(ParametersLevel, Component) {
  FIELD(currentMapType);
  FIELD(_havePreloadSectors);
  wakeOrder(-10);  // the match reads it as it wakes
}

thread_local Ref<ParametersLevel> ParametersLevel::instance;
