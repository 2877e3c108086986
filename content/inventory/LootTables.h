#pragma once

#include <string>
#include <vector>

#include "inventory/generation/SettingsChest.h"

/// What a group of about four chests of that grade, LOW to HIGH, shares.
TemplateChest LootTemplate(TypeChest grade);

/// One more chest, which always holds just these.
void AddFixedChest(SettingsChest& loot, Vector3 place, const std::vector<std::string>& ids);
