#pragma once

#include <string>

/// The lists of all levels' coins.
inline constexpr const char* hiddenPackages = "HiddenPackages";

/// For the scene of a level that has a list in HiddenPackages.cpp.
void AddHiddenPackages(const std::string& level);
