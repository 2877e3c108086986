#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/store/Files.h"

/// A file of content: entries by path, in a fixed order. Content that was baked, bundles that were downloaded.
class Pack {
 public:
  struct Entry {
    std::string path;
    std::string kind;  // the class of a data asset, "SceneObject" for a template, "Scene" for a scene
    std::string_view bytes;
  };

  /// Throws DamagedContent where the bytes are no whole pack.
  static std::shared_ptr<const Pack> FromBytes(std::string bytes);
  static std::shared_ptr<const Pack> FromFile(MappedFile file);
  static std::string Write(const std::vector<Entry>& entries);

  const std::vector<Entry>& Entries() const { return _entries; }
  /// None when absent.
  const Entry* Find(std::string_view path, std::string_view kind = {}) const;
  /// What was read of its file takes no memory any more, until it is read again.
  void Forget() const { _source.Forget(); }

 private:
  static std::shared_ptr<const Pack> Read(HeldBytes source);

  HeldBytes _source;  // the entries' bytes lie there
  std::vector<Entry> _entries;
};
