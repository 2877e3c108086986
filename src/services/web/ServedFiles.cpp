#include "services/web/ServedFiles.h"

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

ServedFiles::ServedFiles(const std::filesystem::path& folder, std::string tableKey) : _tableKey(std::move(tableKey)) {
  if (!std::filesystem::is_directory(folder)) return;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
    if (!entry.is_regular_file()) continue;
    const std::string path = entry.path().lexically_relative(folder).generic_string();
    const bool isTable = path.starts_with("ravlo-config/settings_tables/") && !path.ends_with(".json");
    _files.try_emplace(path, entry.path(), isTable);
  }
}

std::filesystem::path ServedFiles::BakedFolder() {
  return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content/served";
}

std::shared_ptr<const HeldBytes> ServedFiles::Read(std::string_view path) {
  const auto found = _files.find(Plain(path));
  if (found == _files.end()) return nullptr;
  File& file = found->second;
  ++file.reads;
  if (!std::filesystem::exists(file.place)) return nullptr;
  MappedFile bytes(file.place);
  if (file.isTable) return std::make_shared<HeldBytes>(CipherUnits(bytes.Bytes(), _tableKey));
  return std::make_shared<HeldBytes>(std::move(bytes));
}

std::optional<std::string> ServedFiles::List(std::string_view form) {
  std::optional<Json> names;
  for (const auto& [name, value] : HttpForm::Read(form).value_or(HttpForm::Fields()))
    if (name == "names") names = ReadJson(value);
  if (!names || !names->is_array() || names->size() > mostNames) return std::nullopt;

  Json hashes = Json::object();
  for (const Json& name : *names) {
    if (!name.is_string()) return std::nullopt;
    const std::string& end = name.get_ref<const std::string&>();  // the game cuts the beginnings off
    const auto file = std::ranges::find_if(_files, [&](const auto& entry) { return entry.first.ends_with(end); });
    hashes[end] = file == _files.end() ? "" : Hash(file->second);
  }
  return WriteJson(hashes);
}

int ServedFiles::ReadCount(std::string_view path) const {
  const auto found = _files.find(path);
  return found == _files.end() ? 0 : found->second.reads.load();
}

/// Each is read for it once: a short question may name many.
const std::string& ServedFiles::Hash(File& file) {
  const std::lock_guard lock(file.mutex);
  if (file.hash.empty()) file.hash = ToHex(Sha1(ReadFile(file.place).value_or("")));
  return file.hash;
}
