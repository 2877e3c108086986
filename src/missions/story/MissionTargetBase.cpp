#include "missions/story/MissionTargetBase.h"

#include "engine/core/content/Describe.h"

DESCRIBE(MissionTargetBase, Component) { FIELD(startMessageTerm); }
