#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>

#include "engine/store/Files.h"

/// The configuration and content that games download. What is asked for is looked up here, never used as a file name.
/// Files may come and change while it runs. Any thread may ask.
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
  int ReadCount(std::string_view path);

 private:
  struct File {
    std::filesystem::path place;
    bool isTable = false;
    int reads = 0;
    std::string hash;  // of what was written then
    std::filesystem::file_time_type written = {};
  };
  /// With the lock. The first whose path fits; none where there is no such file.
  File* Find(const std::function<bool(std::string_view path)>& fits);
  void LookThroughFolder();
  static const std::string& Hash(File& file);

  const std::filesystem::path _folder;
  const std::string _tableKey;
  std::mutex _mutex;
  std::map<std::string, File, std::less<>> _files;
  double _nextLook = 0;
};
