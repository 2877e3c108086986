#pragma once

#include <string>

#include "content/Contribution.h"

class TextTable;

/// Texts of a group of terms, here "Common/TeamWin" and "Common/TeamLose". Any number of files may add to one group:
/// a subsystem keeps its terms in a file of its own in this folder.
///
///   TEXTS("Common") {
///     text("TeamWin", "Victory", "Победа");
///     text("TeamLose", "Defeat", "Поражение");
///   }
#define TEXTS(group) CONTRIBUTE(SomeTexts, group, const TextWriter& text)

struct TextWriter {
  TextTable& table;
  std::string group;

  void operator()(const std::string& term, std::string english, std::string russian) const;
};
using SomeTexts = Contribution<std::string_view, const TextWriter>;
