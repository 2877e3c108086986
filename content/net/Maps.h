#pragma once

#include <string>
#include <vector>

#include "backend/config/GameSettings.h"

class SceneObject;

/// The list of the maps that are played online, for the whole run. It takes over the server's game settings when it
/// starts, so those should be there by then.
SceneObject& AddMaps();
/// The same list, as the server's game settings tell it.
std::vector<GameTypeAndSettings> ServedModes();
/// Who plays with whom.
inline std::vector<LevelInterval> LevelBands() { return {{1, 5}, {6, 15}, {16, 99}}; }
