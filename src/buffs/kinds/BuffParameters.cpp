#include "buffs/kinds/BuffParameters.h"

#include "engine/core/content/Describe.h"

DESCRIBE_RECORD(BuffParameters) {
  FIELD(buffType);
  FIELD(valueX);
  FIELD(valueY);
  FIELD(valueBool);
}
