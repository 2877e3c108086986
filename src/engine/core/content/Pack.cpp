#include "engine/core/content/Pack.h"

#include "engine/core/content/Archive.h"
#include "engine/store/Files.h"

namespace {
constexpr uint32_t packMark = 0x31504754;  // "TGP1"
}

std::string Pack::Write(const std::vector<Entry>& entries) {
  ByteWriter writer;
  writer.Number(packMark);
  writer.Count(entries.size());
  for (const Entry& entry : entries) {
    writer.Text(entry.path);
    writer.Text(entry.kind);
    writer.Text(entry.bytes);
  }
  return writer.Take();
}

std::shared_ptr<const Pack> Pack::FromBytes(std::string bytes) {
  const auto pack = std::make_shared<Pack>();
  pack->_bytes = std::move(bytes);
  ByteReader reader(pack->_bytes);
  if (reader.Number<uint32_t>() != packMark) throw DamagedContent("this is no pack of the game");
  for (std::size_t left = reader.Count(); left > 0; --left) {
    Entry& entry = pack->_entries.emplace_back();
    entry.path = reader.Text();
    entry.kind = reader.Text();
    entry.bytes = reader.Text();
  }
  return pack;
}

std::shared_ptr<const Pack> Pack::FromFile(const std::string& file) {
  std::optional<std::string> bytes = ReadFile(file);
  if (!bytes) throw DamagedContent("the pack " + file + " cannot be opened");
  return FromBytes(*std::move(bytes));
}

const Pack::Entry* Pack::Find(std::string_view path, std::string_view kind) const {
  for (const Entry& entry : _entries)
    if (entry.path == path && (kind.empty() || entry.kind == kind)) return &entry;
  return nullptr;
}
