/*
 * Reads files whole or mapped into memory, and replaces them so that a reader finds either the old
 * content or the new. ReplaceFile writes beside the file and then renames, which leaves the old
 * bytes to whoever has them mapped; MappedFile counts on this. File owns the descriptor and turns
 * failed system calls into exceptions that carry errno and the path.
 */
#include "engine/store/Files.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <fstream>
#include <system_error>

namespace {

[[noreturn]] void ThrowError(const std::filesystem::path& path) {
  throw std::system_error(errno, std::generic_category(), path.string());
}

class File {
 public:
  File(const std::filesystem::path& path, int flags)
      : _path(path), _number(open(path.c_str(), flags | O_CLOEXEC, 0600)) {
    if (_number < 0) ThrowError(_path);
  }
  ~File() { close(_number); }
  File(const File&) = delete;
  File& operator=(const File&) = delete;

  void Write(std::string_view bytes) {
    // The system may take only a part of the bytes at once, so it goes on with what is left.
    while (!bytes.empty()) {
      const ssize_t written = write(_number, bytes.data(), bytes.size());
      if (written < 0) ThrowError(_path);
      bytes.remove_prefix(written);
    }
  }
  std::size_t Size() const {
    struct stat status{};
    if (fstat(_number, &status) != 0) ThrowError(_path);
    return static_cast<std::size_t>(status.st_size);
  }
  const char* Map(std::size_t size) const {
    void* start = mmap(nullptr, size, PROT_READ, MAP_PRIVATE, _number, 0);
    if (start == MAP_FAILED) ThrowError(_path);
    return static_cast<const char*>(start);
  }
  void Sync() {
    if (fsync(_number) != 0) ThrowError(_path);
  }

 private:
  std::filesystem::path _path;
  int _number;
};

}  // namespace

void ReplaceFile(const std::filesystem::path& path, std::string_view content, Durable durable) {
  const std::filesystem::path beside = path.string() + ".new";
  try {
    File file(beside, O_WRONLY | O_CREAT | O_TRUNC);
    file.Write(content);
    // The content must reach the disk before the rename, or a loss of power could leave the file's
    // name with incomplete content behind it.
    if (durable == Durable::Yes) file.Sync();
  } catch (...) {  // on a full disk the rest of it would be in the way
    std::error_code ignored;
    std::filesystem::remove(beside, ignored);
    throw;
  }
  std::filesystem::rename(beside, path);
  if (durable == Durable::No) return;
  const std::filesystem::path folder = path.parent_path();
  // The rename changes the folder, which has to reach the disk as well. A bare file name has no
  // parent path and lies in the current folder.
  File(folder.empty() ? "." : folder, O_RDONLY | O_DIRECTORY).Sync();
}

std::optional<std::string> ReadFile(const std::filesystem::path& path) {
  if (!std::filesystem::is_regular_file(path)) return std::nullopt;
  std::string bytes(std::filesystem::file_size(path), '\0');
  if (!std::ifstream(path, std::ios::binary).read(bytes.data(), std::ssize(bytes))) ThrowError(path);
  return bytes;
}

std::filesystem::path SetAside(const std::filesystem::path& file) {
  std::filesystem::path aside;
  // With save.broken-1 there already, save becomes save.broken-2.
  for (int number = 1; std::filesystem::exists(aside = file.string() + ".broken-" + std::to_string(number)); ++number)
    continue;
  std::filesystem::rename(file, aside);
  return aside;
}

MappedFile::MappedFile(const std::filesystem::path& path) {
  const File file(path, O_RDONLY);
  const std::size_t size = file.Size();
  // The mapping outlives the descriptor, which closes at the end of this constructor. Without a
  // mapping the deleter's size stays 0, so Bytes is empty.
  if (size > 0) _start = {file.Map(size), Unmap{size}};  // an empty file cannot be mapped
}

void MappedFile::Forget() const {
  // The pages are only read, never changed, so they can be dropped: the next read fetches them
  // from the file again.
  if (_start) madvise(const_cast<char*>(_start.get()), Bytes().size(), MADV_DONTNEED);
}

void MappedFile::Unmap::operator()(const char* start) const { munmap(const_cast<char*>(start), size); }
