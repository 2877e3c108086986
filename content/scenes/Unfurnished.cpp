#include "content/Builder.h"

/// Scenes that the game loads by name, with nothing in them yet.
SCENE("Generics") {}
SCENE("Connected") {}
SCENE("Level1_OfflineAdditive") {}
SCENE("Lods_Level_1") {}
