#include "missions/story/MissionBase.h"

DESCRIBE(MissionBase, Component) {
  field("title", &MissionBase::title);
  field("msgManualStart", &MissionBase::msgManualStart);
  field("msgManualEnd", &MissionBase::msgManualEnd);
}
