#pragma once

#include <string>
#include <string_view>
#include <vector>

/// What stands between the separators, empty parts too: always one more than there are separators.
std::vector<std::string> Split(std::string_view text, char separator);
/// The same without the empty ones.
std::vector<std::string> SplitFilled(std::string_view text, char separator);
