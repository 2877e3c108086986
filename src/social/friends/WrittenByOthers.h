#pragma once

#include <string>

/// A name or message of another player, as it may be shown: one line of so many units, without markup and bad words.
std::string WrittenByOthers(std::string text, int longest);
