#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

/// Whether a loss of power right afterwards must not undo a write. Waiting for the disk takes many milliseconds.
enum class Durable : bool { No, Yes };

/// The old content stands until the new one lies whole beside it. Throws what the system says when it cannot be
/// written.
void ReplaceFile(const std::filesystem::path& file, std::string_view content, Durable durable = Durable::Yes);
/// Renames a damaged file, under a name that is free, so that nothing set aside earlier is lost. Gives the new name.
std::filesystem::path SetAside(const std::filesystem::path& file);
/// None where there is no such file; throws when it cannot be read.
std::optional<std::string> ReadFile(const std::filesystem::path& file);
