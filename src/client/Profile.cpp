/*
 * Opens the folder of one player and holds a lock on it for as long as the Profile lives. The lock
 * comes before the stores, so that no second game opens them at the same time. Preferences and
 * Secrets must both be open before their fit is checked, and the device's identity is read from
 * the Preferences last.
 */
#include "client/Profile.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <filesystem>
#include <random>
#include <stdexcept>

#include "engine/device/DeviceFacts.h"
#include "engine/store/Preferences.h"
#include "engine/store/Secrets.h"
#include "foundation/storage/EncryptedPreferences.h"

namespace {

std::string RandomId() {
  std::random_device random;
  std::string id;
  // Gives 32 hexadecimal digits, 4 random bits in each, 128 in all.
  for (int i = 0; i < 32; ++i) id += "0123456789abcdef"[random() % 16];
  return id;
}

}  // namespace

Profile::Profile(const std::string& folder) {
  if (!folder.empty()) {
    std::filesystem::create_directories(folder);
    _lock = open((folder + "/lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    if (_lock < 0) throw std::runtime_error("The profile folder " + folder + " cannot be written.");
    // Fails at once instead of waiting until the other game ends.
    if (flock(_lock, LOCK_EX | LOCK_NB) != 0)
      throw std::runtime_error("Another game is running in the profile " + folder +
                               ". Give this one its own: --profile DIR");
  }
  Preferences::Open(folder);
  Secrets::Open(folder.empty() ? "" : folder + "/keys");
  if (!EncryptedPreferencesFacade::FitsItsKeys())
    throw std::runtime_error("The file " + folder +
                             "/keys does not fit the progress stored beside it. Put it back from a backup, or delete " +
                             folder + "/preferences to begin anew.");

  DeviceFacts& facts = DeviceFacts::Mine() = DeviceFacts::OfThisMachine();
  if (!Preferences::Has("DeviceId")) Preferences::SetText("DeviceId", RandomId());
  // The stored id replaces the machine's own, so two profiles on one machine count as two devices,
  // and each keeps its id from one run to the next.
  facts.uniqueId = Preferences::Text("DeviceId");
}

Profile::~Profile() {
  if (_lock >= 0) close(_lock);
}
