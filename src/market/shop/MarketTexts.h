#pragma once

#include <string>
#include <string_view>

#include "engine/maths/Color.h"

class Product;

/// What the shop shows where a text is missing, on buttons and on panels.
inline constexpr const char *NoButtonText = "Нет локализации", *NoPanelText = "Нет локализации!";

/// "From level 12".
std::string LevelRequiredText(const Product& product);
/// Not owned, and for players of a higher level.
bool IsLockedByLevel(const Product& product);
/// Of the best rarity in its chain up to it.
Color RareColorOf(Product& product);
