#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

/// Reads tables as text: a line of column names, then a line for each row, whose first cell is the row's key.
class TableParser {
 public:
  using Row = std::map<std::string, std::string, std::less<>>;  // cells by column, without the key
  using Table = std::map<std::string, Row, std::less<>>;

  /// Of rows with one key the first counts. No table at all comes of a text with more cells than columns.
  static Table ParsTableText(std::string_view text, char splitter);
  // --- The same of a file ---
  static Table ParsTable(const std::string& path, char splitter);
  /// Its cells by column, the keys among them.
  static std::map<std::string, std::vector<std::string>> ParseRow(const std::string& path, char splitter);
};
