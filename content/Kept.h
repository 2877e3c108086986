#pragma once

#include <filesystem>
#include <functional>
#include <string>

/// What takes long to make is taken from the last bake, as long as the hash of all that goes into it stays the same.
std::string KeptFromLastBake(const std::string& name, const std::string& hash,
                             const std::function<std::string()>& make);
/// Where it is kept.
void KeepIn(const std::filesystem::path& folder);
