#include "missions/hud/MissionNote.h"

#include "engine/core/content/Describe.h"

DESCRIBE(MissionNote, Component) {}

void MissionNote::ShowNoteText(const std::string&) {}
