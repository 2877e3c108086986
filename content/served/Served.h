#pragma once

#include <filesystem>
#include <map>
#include <string>

/// Writes the files that the configuration server hands out: versions, settings and the product tables.
void WriteServedFiles(const std::filesystem::path& folder);

/// Writes the release folder of the content server: the bundles, by name, and what the game asks about them.
void WriteRelease(const std::filesystem::path& folder, const std::map<std::string, std::string>& bundles);
