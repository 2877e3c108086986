/*
 * Reads the player's saved level and lifts anything below 1 to 1.
 */
#include "progression/LevelManager.h"

#include <algorithm>

#include "foundation/ZAVStorage.h"

int LevelManager::CurrentLevel() { return std::max(1, ZAVStorage::Get<int>("CerrentLevel_RAVLO")); }
