#include "missions/story/MissionBase.h"

DESCRIBE(MissionBase, Component) {
  FIELD(title);
  FIELD(msgManualStart);
  FIELD(msgManualEnd);
}
