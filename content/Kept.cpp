#include "content/Kept.h"

#include <mutex>
#include <optional>

#include "engine/store/Files.h"

namespace {
std::filesystem::path keptFolder;  // constant while clients bake
}

void KeepIn(const std::filesystem::path& folder) { keptFolder = folder; }

/// A kept file is the hash on a line, and the content.
std::string KeptFromLastBake(const std::string& name, const std::string& hash,
                             const std::function<std::string()>& make) {
  const std::string firstLine = hash + "\n";
  const std::filesystem::path kept = keptFolder / name;
  if (const std::optional<std::string> last = ReadFile(kept); last && last->starts_with(firstLine))
    return last->substr(firstLine.size());

  const std::string made = make();
  static std::mutex writing;  // two clients may have made the same
  const std::lock_guard lock(writing);
  std::filesystem::create_directories(kept.parent_path());
  ReplaceFile(kept, firstLine + made, Durable::No);
  return made;
}
