/*
 * Looks up named keys in memory first and then in a locked text file, where a key that is not
 * there yet is normally made up and appended. Get, GetShared and GetApart choose different files
 * but share one map by name, so a name once known is answered from memory whichever of them asks.
 * Open replaces the whole state and so has to come before OpenShared and Set.
 */
#include "engine/store/Secrets.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>
#include <map>
#include <optional>
#include <sstream>
#include <stdexcept>
#include <system_error>

#include "engine/crypto/Crypto.h"

namespace {

struct SecretsState {
  std::string file;
  std::string sharedFile;
  Secrets::Missing missingShared = Secrets::Missing::IsMadeUp;
  std::map<std::string, std::string> keys;
};
// Each thread has its own state: what Open or Set does on one is not seen on another.
thread_local SecretsState secrets;

/// Open and locked, so that two games that share it never make up the same key twice.
class SecretsFile {
 public:
  explicit SecretsFile(const std::string& name) : _file(open(name.c_str(), O_RDWR | O_CREAT | O_APPEND, 0600)) {
    // Reading and locking still work on such a descriptor; only Add fails, by throwing.
    if (_file < 0) _file = open(name.c_str(), O_RDONLY);  // a release may forbid to write
    if (_file < 0 || flock(_file, LOCK_EX) != 0)
      throw std::system_error(errno, std::generic_category(), "the keys in " + name + " cannot be opened");
  }
  // Closing gives up the lock, so one object has to live from Find through Add.
  ~SecretsFile() {
    if (_file >= 0) close(_file);
  }

  /// The text behind the name, or none.
  std::optional<std::string> Find(const std::string& name) const {
    std::istringstream lines(Content());
    for (std::string line; std::getline(lines, line);)
      if (line.starts_with(name + " = ")) return line.substr(name.size() + 3);
    return std::nullopt;
  }

  void Add(const std::string& name, const std::string& text) const {
    const std::string before = Content();
    // Without a newline first, the new key would run on into the last line and not be found.
    const bool isLineOpen = !before.empty() && before.back() != '\n';  // somebody has edited the file
    const std::string line = (isLineOpen ? "\n" : "") + name + " = " + text + "\n";
    if (write(_file, line.data(), line.size()) != std::ssize(line) || fsync(_file) != 0)
      throw std::system_error(errno, std::generic_category(), "the key \"" + name + "\" cannot be kept");
  }

 private:
  std::string Content() const {
    std::string text;
    char buffer[4096];
    for (ssize_t size; (size = pread(_file, buffer, sizeof buffer, static_cast<off_t>(text.size()))) > 0;)
      text.append(buffer, size);
    return text;
  }

  int _file;
};

std::string Read(const std::string& fileName, const std::string& name, int size) {
  if (fileName.empty()) return RandomBytes(size);
  const SecretsFile file(fileName);
  if (const std::optional<std::string> text = file.Find(name)) {
    // An unusable line throws and stays in place; Find takes the first line of a name and would
    // never reach a new one appended after it.
    std::optional<std::string> bytes = FromBase64(*text);
    if (!bytes || std::ssize(*bytes) != size)
      throw std::runtime_error("the key \"" + name + "\" in " + fileName + " is not " + std::to_string(size) +
                               " bytes in Base64; put the file back from a backup or from whoever gave it to you");
    return *std::move(bytes);
  }
  std::string made = RandomBytes(size);
  file.Add(name, ToBase64(made));
  return made;
}

std::string KnownOrRead(const std::string& file, const std::string& name, int size) {
  const auto known = secrets.keys.find(name);
  // The right side runs first, so a Read that throws leaves no empty entry behind. A known key is
  // returned at whatever length it has; the size counts only for the first read.
  return known != secrets.keys.end() ? known->second : secrets.keys[name] = Read(file, name, size);
}

}  // namespace

void Secrets::Open(const std::string& file) { secrets = {file}; }

std::string Secrets::Get(const std::string& name, int size) { return KnownOrRead(secrets.file, name, size); }

void Secrets::OpenShared(const std::string& file, Missing missing) {
  secrets.sharedFile = file;
  secrets.missingShared = missing;
}

std::string Secrets::GetShared(const std::string& name, int size) {
  const std::string& file = secrets.sharedFile.empty() ? secrets.file : secrets.sharedFile;
  // A key already in memory, as from Set, passes without a file. The file's existence is asked
  // first because opening a SecretsFile would create it.
  if (secrets.missingShared == Missing::Throws && !secrets.keys.contains(name) &&
      !(std::filesystem::exists(file) && SecretsFile(file).Find(name)))
    throw std::runtime_error("there is no key \"" + name + "\" in \"" + file +
                             "\"; copy .play/services from the machine that runs the services, or name it with --keys");
  return KnownOrRead(file, name, size);
}

std::string Secrets::GetApart(const std::string& name, int size) {
  const std::string& shared = secrets.sharedFile.empty() ? secrets.file : secrets.sharedFile;
  // With the shared file "keys", the name "a" is kept in "keys.a".
  return KnownOrRead(shared.empty() ? "" : shared + "." + name, name, size);
}

void Secrets::Set(const std::string& name, std::string bytes) { secrets.keys[name] = std::move(bytes); }
