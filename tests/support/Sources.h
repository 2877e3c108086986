#pragma once

#include <functional>
#include <string>
#include <string_view>

/// A line of the project's own code.
struct SourceLine {
  std::string file;  // as in "src/engine/Frame.cpp"
  int number;
  std::string text;

  std::string Place() const;
};

/// Calls back with each line of the headers and sources below a folder of the project, file by file.
void ForEachSourceLine(std::string_view folder, const std::function<void(const SourceLine&)>& visit);
