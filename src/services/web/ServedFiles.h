#pragma once

#include <filesystem>
#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>

/// The configuration and content that games download. What is asked for is looked up here, never used as a file name.
class ServedFiles {
 public:
  /// The product tables lie there as they were written, and are served enciphered with that key.
  ServedFiles(const std::filesystem::path& folder, std::string tableKey);
  /// Where the build has put them.
  static std::filesystem::path BakedFolder();

  /// Any thread may ask.
  std::optional<std::string> Read(std::string_view path);
  /// Answers the form post of the file list: a JSON object with a hash for each name that was asked for.
  std::optional<std::string> List(std::string_view form);
  /// How often it was read: a game that has a file does not ask again.
  int ReadCount(std::string_view path);

 private:
  struct File {
    std::filesystem::path place;
    bool isTable;
    int reads = 0;
  };
  static std::string Hash(const File& file);

  std::mutex _mutex;
  std::map<std::string, File, std::less<>> _files;
  const std::string _tableKey;
};
