#include "content/Builder.h"

/// Scenes that the game loads by name.
// STAND-IN: these four scenes are empty
SCENE("Generics") {}
SCENE("Connected") {}
SCENE("Level1_OfflineAdditive") {}
SCENE("Lods_Level_1") {}
