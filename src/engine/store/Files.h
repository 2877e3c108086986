#pragma once

#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <variant>

/// Whether a loss of power right afterwards must not undo a write. Waiting for the disk takes many milliseconds.
enum class Durable : bool { No, Yes };

/// The old content stands until the new one lies whole beside it. Throws what the system says when it cannot be
/// written.
void ReplaceFile(const std::filesystem::path& file, std::string_view content, Durable durable = Durable::Yes);
/// Renames a damaged file, under a name that is free, so that nothing set aside earlier is lost. Gives the new name.
std::filesystem::path SetAside(const std::filesystem::path& file);
/// None where there is no such file; throws when it cannot be read.
std::optional<std::string> ReadFile(const std::filesystem::path& file);

/// The bytes of a file that is only ever replaced, never written into. They come from the disk when they are read.
class MappedFile {
 public:
  /// Throws what the system says when it cannot be opened.
  explicit MappedFile(const std::filesystem::path& file);
  std::string_view Bytes() const { return {_start.get(), _start.get_deleter().size}; }
  /// What was read takes no memory any more, until it is read again.
  void Forget() const;

 private:
  struct Unmap {
    std::size_t size;
    void operator()(const char* start) const;
  };
  std::unique_ptr<const char, Unmap> _start;
};

/// Bytes that were made, or those of a file as it lies on the disk.
class HeldBytes {
 public:
  explicit HeldBytes(std::string made = {}) : _source(std::move(made)) {}
  explicit HeldBytes(MappedFile file) : _source(std::move(file)) {}
  std::string_view View() const {
    const auto* file = std::get_if<MappedFile>(&_source);
    return file ? file->Bytes() : std::get<std::string>(_source);
  }
  /// As that of a file.
  void Forget() const {
    if (const auto* file = std::get_if<MappedFile>(&_source)) file->Forget();
  }

 private:
  std::variant<std::string, MappedFile> _source;
};
