#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <initializer_list>
#include <memory>
#include <optional>
#include <string>
#include <variant>
#include <vector>

struct sqlite3;

/// A database in one file. Values are bound to the ?1, ?2 … of a statement and never become part of it.
/// Throws std::runtime_error what the database says.
class Database {
 public:
  using Value = std::variant<std::nullptr_t, int64_t, std::string>;

  /// Without a file it lives in memory, and so it does where the file cannot be written, as on a full disk. A damaged
  /// file is set aside, and a new one begun.
  explicit Database(const std::filesystem::path& file);

  /// Gives how many rows it changed.
  int Run(const char* statement, std::initializer_list<Value> values = {});
  /// The first row, every value as text; none where there is no row.
  std::optional<std::vector<std::string>> Row(const char* statement, std::initializer_list<Value> values);
  int64_t LastId() const;
  int64_t Bytes();
  /// Moves what was written lately into the file itself, so that a copy of that alone is whole. What has lived in
  /// memory until now moves there, too, as soon as that works.
  void WriteBack();
  /// If the changes throw, none of them has happened; nor if the program ends in their middle.
  void AllOrNothing(const std::function<void()>& changes);

 private:
  void OpenWhole(const std::filesystem::path& file);
  /// Says whether all of it could be read.
  bool CopyIntoMemory(const std::filesystem::path& file);
  void MoveBackInto(const std::filesystem::path& file);
  /// Says whether the file is whole.
  bool Open(const std::filesystem::path& file);

  std::shared_ptr<sqlite3> _connection;
  std::filesystem::path _awaited;  // the file that could not be written, while the memory stands for it
};
