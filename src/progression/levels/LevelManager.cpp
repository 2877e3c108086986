#include "progression/levels/LevelManager.h"

#include <algorithm>

#include "foundation/storage/ZAVStorage.h"

int LevelManager::CurrentLevel() { return std::max(1, ZAVStorage::Get<int>("CerrentLevel_RAVLO")); }
