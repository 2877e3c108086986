/*
 * Writes and reads a binary container of entries: a mark, a count, then path, kind and bytes of
 * each entry, so Write and Read must keep the same order. Both ways of opening end in Read, which
 * throws DamagedContent where the mark differs.
 */
#include "engine/core/content/Pack.h"

#include "engine/core/content/Archive.h"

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

std::shared_ptr<const Pack> Pack::FromBytes(std::string bytes) { return Read(HeldBytes(std::move(bytes))); }

std::shared_ptr<const Pack> Pack::FromFile(MappedFile file) {
  std::shared_ptr<const Pack> pack = Read(HeldBytes(std::move(file)));
  pack->Forget();
  return pack;
}

std::shared_ptr<const Pack> Pack::Read(HeldBytes source) {
  const auto pack = std::make_shared<Pack>();
  // Moved in before parsing, because each entry's bytes are a view into _source and must point at
  // its final place.
  pack->_source = std::move(source);
  ByteReader reader(pack->_source.View());
  if (reader.Number<uint32_t>() != packMark) throw DamagedContent("this is no pack of the game");
  for (std::size_t left = reader.Count(); left > 0; --left) {
    Entry& entry = pack->_entries.emplace_back();
    entry.path = reader.Text();
    entry.kind = reader.Text();
    entry.bytes = reader.Text();
  }
  return pack;
}

const Pack::Entry* Pack::Find(std::string_view path, std::string_view kind) const {
  // An empty kind fits every entry; of several matches the first in file order wins.
  for (const Entry& entry : _entries)
    if (entry.path == path && (kind.empty() || entry.kind == kind)) return &entry;
  return nullptr;
}
