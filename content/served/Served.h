#pragma once

#include <filesystem>

/// Writes the files that the configuration server hands out: versions, settings and the product tables.
void WriteServedFiles(const std::filesystem::path& folder);
