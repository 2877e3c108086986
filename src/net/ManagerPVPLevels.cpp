/*
 * Registers the level list and its records under the names of their fields, and makes the
 * component reachable through a static instance. The list itself is only held here, as waking does
 * nothing but publish the component.
 */
#include "net/ManagerPVPLevels.h"

#include "engine/core/Describe.h"

DESCRIBE_RECORD(SceneInfo) {
  field("type", &SceneInfo::type);
  field("weight", &SceneInfo::weight);
  field("settings", &SceneInfo::settings);
}
DESCRIBE_RECORD(LevelsInfo) {
  field("nameLevel", &LevelsInfo::nameLevel);
  field("nameScene", &LevelsInfo::nameScene);
  field("nameTextureForButton", &LevelsInfo::nameTextureForButton);
  field("placeInScroll", &LevelsInfo::placeInScroll);
  field("modeGame", &LevelsInfo::modeGame);
}
DESCRIBE_RECORD(MapPopularitySetting) {
  field("maxPercent", &MapPopularitySetting::maxPercent);
  field("message", &MapPopularitySetting::message);
  field("popularity", &MapPopularitySetting::popularity);
}
DESCRIBE(ManagerPVPLevels, Component) {
  field("listSceneName", &ManagerPVPLevels::listSceneName);
  field("levels", &ManagerPVPLevels::levels);
  field("mapPopularitySettings", &ManagerPVPLevels::mapPopularitySettings);
}

// Each thread has its own, so what Wake sets on one is not seen on another.
thread_local Ref<ManagerPVPLevels> ManagerPVPLevels::instance;

void ManagerPVPLevels::Wake() { instance = this; }
void ManagerPVPLevels::Start() {}
