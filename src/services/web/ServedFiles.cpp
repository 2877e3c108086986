#include "services/web/ServedFiles.h"

#include "engine/core/Clock.h"
#include "engine/crypto/Crypto.h"
#include "engine/http/HttpForm.h"
#include "engine/store/Files.h"
#include "engine/text/Json.h"

namespace {

constexpr std::size_t mostNames = 100;

/// Addresses are put together from parts, and may hold empty ones.
std::string Plain(std::string_view path) {
  std::string plain;
  for (const char c : path)
    if (c != '/' || (!plain.empty() && plain.back() != '/')) plain += c;
  return plain;
}

}  // namespace

ServedFiles::ServedFiles(const std::filesystem::path& folder, std::string tableKey)
    : _folder(folder), _tableKey(std::move(tableKey)) {}

std::filesystem::path ServedFiles::BakedFolder() {
  return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content/served";
}

/// Each is found again when it is missing: a release that brings new ones speaks of them at once.
ServedFiles::File* ServedFiles::Find(const std::function<bool(std::string_view)>& fits) {
  const auto find = [&] { return std::ranges::find_if(_files, [&](const auto& entry) { return fits(entry.first); }); };
  auto found = find();
  if (found == _files.end() && Clock::SteadyTime() >= _nextLook) {
    LookThroughFolder();
    found = find();
  }
  return found == _files.end() ? nullptr : &found->second;
}

void ServedFiles::LookThroughFolder() {
  constexpr double pause = 0.1;  // whoever asks for what never was costs nobody more
  _nextLook = Clock::SteadyTime() + pause;
  std::error_code isGone;  // files change places while a release is being put there
  for (auto entry = std::filesystem::recursive_directory_iterator(_folder, isGone);
       !isGone && entry != std::filesystem::recursive_directory_iterator(); entry.increment(isGone)) {
    std::error_code ignored;
    if (!entry->is_regular_file(ignored)) continue;
    const std::string path = entry->path().lexically_relative(_folder).generic_string();
    const bool isTable = path.starts_with("ravlo-config/settings_tables/") && !path.ends_with(".json");
    _files.try_emplace(path, entry->path(), isTable);
  }
}

std::shared_ptr<const HeldBytes> ServedFiles::Read(std::string_view path) {
  std::filesystem::path place;
  bool isTable = false;
  {
    const std::lock_guard lock(_mutex);
    File* file = Find([plain = Plain(path)](std::string_view known) { return known == plain; });
    if (!file) return nullptr;
    ++file->reads;
    place = file->place;
    isTable = file->isTable;
  }
  if (!std::filesystem::exists(place)) return nullptr;
  // Not mapped: whoever copies another table over this one would end the program in the middle of it.
  if (isTable) return std::make_shared<HeldBytes>(CipherUnits(ReadFile(place).value_or(""), _tableKey));
  return std::make_shared<HeldBytes>(MappedFile(place));
}

std::optional<std::string> ServedFiles::List(std::string_view form) {
  std::optional<Json> names;
  for (const auto& [name, value] : HttpForm::Read(form).value_or(HttpForm::Fields()))
    if (name == "names") names = ReadJson(value);
  if (!names || !names->is_array() || names->size() > mostNames) return std::nullopt;

  const std::lock_guard lock(_mutex);
  Json hashes = Json::object();
  for (const Json& name : *names) {
    if (!name.is_string()) return std::nullopt;
    const std::string& end = name.get_ref<const std::string&>();  // the game cuts the beginnings off
    File* file = Find([&](std::string_view path) { return path.ends_with(end); });
    hashes[end] = file ? Hash(*file) : "";
  }
  return WriteJson(hashes);
}

int ServedFiles::ReadCount(std::string_view path) {
  const std::lock_guard lock(_mutex);
  const auto found = _files.find(path);
  return found == _files.end() ? 0 : found->second.reads;
}

/// Each is read for it once, until it changes: a short question may name many.
const std::string& ServedFiles::Hash(File& file) {
  std::error_code isGone;
  const auto written = std::filesystem::last_write_time(file.place, isGone);
  if (file.hash.empty() || written != file.written) file.hash = ToHex(Sha1(ReadFile(file.place).value_or("")));
  file.written = written;
  return file.hash;
}
