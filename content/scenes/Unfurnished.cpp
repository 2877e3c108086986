#include "content/Builder.h"

/// Scenes that the game loads by name.
// STAND-IN: these scenes are empty
SCENE("Generics") {}
SCENE("Level1_OfflineAdditive") {}
