/*
 * Holds a map from keys to numbers and texts in memory and writes it whole to one file. Open reads
 * that file; getters and setters touch only the map, and a setter that changes something marks it
 * for the next Flush. Without a folder everything stays in memory. The state is thread_local, so
 * each thread has a store of its own and must open it itself. HeldFlush counts on its own thread
 * too, and puts the writing off until the last one ends.
 */
#include "engine/store/Preferences.h"

#include <cstdlib>
#include <filesystem>
#include <map>
#include <memory>
#include <system_error>
#include <utility>
#include <variant>

#include "engine/core/Log.h"
#include "engine/core/content/Archive.h"
#include "engine/store/Files.h"
#include "engine/store/HeldFlush.h"

namespace {

using Entry = std::variant<int, float, std::string>;
using Entries = std::map<std::string, Entry, std::less<>>;

struct TemporaryFolder {
  TemporaryFolder() {
    std::string pattern = std::filesystem::temp_directory_path() / "tessergrad-XXXXXX";
    if (!mkdtemp(pattern.data())) throw std::system_error(errno, std::generic_category(), pattern);
    path = pattern;
  }
  ~TemporaryFolder() {
    std::error_code ignored;
    std::filesystem::remove_all(path, ignored);
  }
  std::filesystem::path path;
};

struct PreferencesState {
  std::filesystem::path file;  // empty: in memory only
  std::unique_ptr<TemporaryFolder> temporary;
  Entries entries;
  bool hasChanged = false;
  bool hasFailed = false;  // the last write did
};
thread_local PreferencesState preferences;
thread_local int heldFlushes = 0;

constexpr uint32_t storeMark = 0x31534754;  // "TGS1"

// Multiplying after each byte makes the order of the bytes count as well as their values. Both
// numbers belong to the form of the file: with others, stores written before would read as
// damaged.
uint64_t Checksum(std::string_view bytes) {
  uint64_t sum = 0xcbf29ce484222325;
  for (const unsigned char byte : bytes) sum = (sum ^ byte) * 0x100000001b3;
  return sum;
}

// --- The form of the file: mark, entries, checksum ---

std::string Encode(const Entries& entries) {
  ByteWriter writer;
  writer.Number(storeMark);
  writer.Count(entries.size());
  for (const auto& [key, entry] : entries) {
    writer.Text(key);
    // The index is the type's place in the variant: 0 for int, 1 for float, 2 for text. It lies in
    // files, so the order in Entry must stay; a new kind goes to the end and needs a case in
    // Decode.
    writer.Number(static_cast<uint8_t>(entry.index()));
    if (const auto* text = std::get_if<std::string>(&entry)) writer.Text(*text);
    else if (const auto* number = std::get_if<float>(&entry)) writer.Number(*number);
    else writer.Number(std::get<int>(entry));
  }
  writer.Number(Checksum(writer.Bytes()));
  return writer.Take();
}

Entries Decode(std::string_view bytes) {
  ByteReader reader(bytes);
  if (reader.Number<uint32_t>() != storeMark) throw DamagedContent("it is no store of the game");
  Entries entries;
  for (std::size_t left = reader.Count(); left > 0; --left) {
    std::string key(reader.Text());
    Entry& entry = entries[std::move(key)];
    switch (reader.Number<uint8_t>()) {
      case 0:
        entry = reader.Number<int>();
        break;
      case 1:
        entry = reader.Number<float>();
        break;
      case 2:
        entry = std::string(reader.Text());
        break;
      default:
        throw DamagedContent("an entry is of an unknown kind");
    }
  }
  // What has been read so far, from the mark to the last entry: the same bytes over which Encode
  // worked out its sum.
  const std::string_view content = bytes.substr(0, bytes.size() - reader.Left());
  if (reader.Number<uint64_t>() != Checksum(content)) throw DamagedContent("its checksum is wrong");
  return entries;
}

// --- Entries ---

template <typename T>
const T* Find(std::string_view key) {
  const auto found = preferences.entries.find(key);
  // An entry of another kind counts as none: after SetInt with 3, Float still gives its otherwise,
  // though Has is true.
  return found == preferences.entries.end() ? nullptr : std::get_if<T>(&found->second);
}

template <typename T>
void Set(std::string_view key, T value) {
  // An equal value of the same kind marks nothing, which spares Flush a write. One of another kind
  // is not found here and is replaced.
  if (const T* old = Find<T>(key); old && *old == value) return;
  preferences.entries.insert_or_assign(std::string(key), std::move(value));
  preferences.hasChanged = true;
}

}  // namespace

void Preferences::Open(const std::string& folder) {
  // What was not flushed is dropped, and a temporary folder of the old state is removed with all
  // that lies in it.
  preferences = {};
  if (folder.empty()) return;
  std::filesystem::create_directories(folder);
  // Made absolute, so that a later change of the working directory does not move the store.
  preferences.file = std::filesystem::absolute(folder) / "preferences";
  const std::optional<std::string> bytes = ReadFile(preferences.file);
  if (!bytes) return;
  try {
    preferences.entries = Decode(*bytes);
  } catch (const DamagedContent& damage) {
    // Decode threw before the assignment, so the entries are still empty. The damaged file must
    // move away, since the next write would replace it.
    const std::filesystem::path aside = SetAside(preferences.file);
    Log::Error("The player's store ", preferences.file.string(), " is damaged: ", damage.what(), ". It was kept as ",
               aside.string(), ", and a new one begins.");
  }
}

std::filesystem::path Preferences::Folder() {
  if (!preferences.file.empty()) return preferences.file.parent_path();
  // Made at the first call, then the same one until the next Open or the end of the thread.
  if (!preferences.temporary) preferences.temporary = std::make_unique<TemporaryFolder>();
  return preferences.temporary->path;
}

int Preferences::Int(std::string_view key, int otherwise) {
  const int* found = Find<int>(key);
  return found ? *found : otherwise;
}
float Preferences::Float(std::string_view key, float otherwise) {
  const float* found = Find<float>(key);
  return found ? *found : otherwise;
}
std::string Preferences::Text(std::string_view key, std::string_view otherwise) {
  const std::string* found = Find<std::string>(key);
  return found ? *found : std::string(otherwise);
}

void Preferences::SetInt(std::string_view key, int value) { Set(key, value); }
void Preferences::SetFloat(std::string_view key, float value) { Set(key, value); }
void Preferences::SetText(std::string_view key, std::string_view value) { Set(key, std::string(value)); }

bool Preferences::Has(std::string_view key) { return preferences.entries.contains(key); }

void Preferences::Delete(std::string_view key) {
  const auto found = preferences.entries.find(key);
  if (found == preferences.entries.end()) return;
  preferences.entries.erase(found);
  preferences.hasChanged = true;
}

void Preferences::DeleteAll() {
  // An earlier change that is not yet written must stay marked, even if the map is empty by now.
  preferences.hasChanged |= !preferences.entries.empty();
  preferences.entries.clear();
}

bool Preferences::Flush() {
  if (!preferences.hasChanged || preferences.file.empty()) return true;
  if (heldFlushes > 0) return false;
  try {
    ReplaceFile(preferences.file, Encode(preferences.entries));
    // Reached only when the write succeeded. After a failure hasChanged stays true, so the next
    // Flush tries again.
    preferences.hasChanged = preferences.hasFailed = false;
  } catch (const std::system_error& error) {
    // Said once, not at every flush of a full disk.
    if (!std::exchange(preferences.hasFailed, true))
      Log::Error("The player's store cannot be written, progress may be lost: ", error.what());
  }
  return !preferences.hasChanged;
}

bool Preferences::HasFailed() { return preferences.hasFailed; }

HeldFlush::HeldFlush() { ++heldFlushes; }

HeldFlush::~HeldFlush() {
  // Counted down first, or Flush would still find itself held. While another one lives, Flush
  // returns without writing.
  --heldFlushes;
  Preferences::Flush();
}
