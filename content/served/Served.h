#pragma once

#include <filesystem>

/// Where players get a newer version. A release names its page in the store here.
inline constexpr const char* storeAddress = "";

/// Writes the files that the configuration server hands out: versions, settings and the product tables.
void WriteServedFiles(const std::filesystem::path& folder);
