#pragma once

#include "inventory/generation/SettingsChest.h"

/// What a group of about four chests of that grade, LOW to HIGH, shares.
TemplateChest LootTemplate(TypeChest grade);
