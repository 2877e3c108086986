#pragma once

#define CONTENT_PACK START_PACK  // texts are read once, before any bundle is there

#include "content/Builder.h"
#include "engine/localisation/TextTable.h"

/// The texts of a group of terms, here "Common/TeamWin" and "Common/TeamLose":
///
///   TEXTS("Common") {
///     text("TeamWin", "Victory", "Победа");
///     text("TeamLose", "Defeat", "Поражение");
///   }
#define TEXTS(group) TEXTS_AS(group, __COUNTER__)
#define TEXTS_AS(group, n)                                                              \
  static void CONTENT_NAME(WriteTexts, n)(const TextWriter& text);                      \
  ASSET(TextTable, "Texts/" group) { CONTENT_NAME(WriteTexts, n)({asset, group "/"}); } \
  static void CONTENT_NAME(WriteTexts, n)(const TextWriter& text)

class TextWriter {
 public:
  TextWriter(TextTable& table, std::string group) : _table(table), _group(std::move(group)) {
    _table.languages = {"English (United States)", "Russian"};
  }
  void operator()(const std::string& term, std::string english, std::string russian) const {
    const bool isNew =
        _table.terms.try_emplace(_group + term, std::vector{std::move(english), std::move(russian)}).second;
    if (!isNew) throw std::runtime_error("the term \"" + term + "\" stands there twice");
  }

 private:
  TextTable& _table;
  std::string _group;
};
