#include "missions/hud/MissionHUD.h"

#include "engine/core/content/Describe.h"
#include "missions/hud/MissionNote.h"

DESCRIBE(MissionHUD, Component) { FIELD(missionNote).Required(); }

void MissionHUD::ShowNewMissionWindow(MissionBase&) {}
void MissionHUD::HideMissionWindow() {}
void MissionHUD::ShowMissionFaled(MissionBase&) {}
void MissionHUD::HideMissionFaled() {}
void MissionHUD::ShowMissionCompleate(MissionBase&) {}
void MissionHUD::HideMissionCompleate() {}
