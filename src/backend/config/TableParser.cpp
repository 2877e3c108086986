/*
 * Splits a text into lines and cells and arranges them either by row key or by column. Both ways
 * share Lines, which puts the column names first, and both treat a file that cannot be read as an
 * empty text.
 */
#include "backend/config/TableParser.h"

#include <algorithm>

#include "engine/store/Files.h"
#include "engine/text/Split.h"

namespace {

using Cells = std::vector<std::string>;

/// The columns, then all rows that have a key.
std::vector<Cells> Lines(std::string_view text, char splitter) {
  std::vector<Cells> lines;
  for (std::string& line : Split(text, '\n')) {
    // Otherwise the last column's name and cells would carry the "\r" of Windows line ends.
    if (line.ends_with('\r')) line.pop_back();
    Cells cells = Split(line, splitter);
    // The first line stays even if its first cell is empty, since it holds the column names.
    if (lines.empty() || !cells[0].empty()) lines.push_back(std::move(cells));
  }
  return lines;
}

}  // namespace

TableParser::Table TableParser::ParsTableText(std::string_view text, char splitter) {
  const std::vector<Cells> lines = Lines(text, splitter);
  const Cells& columns = lines[0];
  Table table;
  for (std::size_t line = 1; line < lines.size(); ++line) {
    const Cells& cells = lines[line];
    if (cells.size() > columns.size()) return {};
    Row row;
    // Cell 0 is the key. A short row simply lacks its last columns, but a column name met twice in
    // a row voids the table.
    for (std::size_t i = 1; i < cells.size(); ++i)
      if (!row.emplace(columns[i], cells[i]).second) return {};
    table.emplace(cells[0], std::move(row));
  }
  return table;
}

TableParser::Table TableParser::ParsTable(const std::string& path, char splitter) {
  return ParsTableText(ReadFile(path).value_or(""), splitter);
}

// Unlike ParsTableText, this drops surplus cells and keeps rows with equal keys. Short rows add
// nothing to the last columns, so columns can differ in length.
std::map<std::string, std::vector<std::string>> TableParser::ParseRow(const std::string& path, char splitter) {
  const std::string text = ReadFile(path).value_or("");
  const std::vector<Cells> lines = Lines(text, splitter);
  std::map<std::string, std::vector<std::string>> columns;
  for (std::size_t line = 1; line < lines.size(); ++line)
    for (std::size_t i = 0; i < std::min(lines[line].size(), lines[0].size()); ++i)
      columns[lines[0][i]].push_back(lines[line][i]);
  return columns;
}
