#pragma once

#include "engine/core/Ref.h"

class SettingsChest;

/// What a match needs for its chests. AddMatch brings it.
void AddChests(const Ref<SettingsChest>& rehearsedLoot, bool isEndless);
