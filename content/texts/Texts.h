#pragma once

#include <string>

#include "content/Contribution.h"

class TextTable;

/// A text that belongs to something else, such as a product's name.
struct Words {
  std::string english, russian;
};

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
  void operator()(const std::string& term, const Words& words) const { (*this)(term, words.english, words.russian); }
};
using SomeTexts = Contribution<std::string_view, const TextWriter>;
