/*
 * Walks through a folder below SOURCE_DIR with all its subfolders and hands the lines of headers
 * and sources to a callback.
 */
#include "support/Sources.h"

#include <filesystem>
#include <fstream>

#include "engine/text/Text.h"

std::string SourceLine::Place() const { return Join(file, ":", number); }

void ForEachSourceLine(std::string_view folder, const std::function<void(const SourceLine&)>& visit) {
  const std::filesystem::path root = SOURCE_DIR;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(root / folder)) {
    if (entry.path().extension() != ".h" && entry.path().extension() != ".cpp") continue;
    std::ifstream file(entry.path());
    // Paths are relative to the root, and numbers start at 1 in each file.
    for (SourceLine line{entry.path().lexically_relative(root), 1}; std::getline(file, line.text); ++line.number)
      visit(line);
  }
}
