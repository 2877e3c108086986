#pragma once

#include <atomic>
#include <filesystem>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>

#include "engine/store/Files.h"

/// The configuration and content that games download. What is asked for is looked up here, never used as a file name.
/// Any thread may ask: which files there are is settled at the start.
class ServedFiles {
 public:
  /// The product tables lie there as they were written, and are served enciphered with that key.
  ServedFiles(const std::filesystem::path& folder, std::string tableKey);
  /// Where the build has put them.
  static std::filesystem::path BakedFolder();

  /// None where there is no such file.
  std::shared_ptr<const HeldBytes> Read(std::string_view path);
  /// Answers the form post of the file list: a JSON object with a hash for each name that was asked for.
  std::optional<std::string> List(std::string_view form);
  /// How often it was read: a game that has a file does not ask again.
  int ReadCount(std::string_view path) const;

 private:
  struct File {
    std::filesystem::path place;
    bool isTable;
    std::atomic<int> reads = 0;
    std::mutex mutex;  // of the hash
    std::string hash;
  };
  static const std::string& Hash(File& file);

  std::map<std::string, File, std::less<>> _files;
  const std::string _tableKey;
};
