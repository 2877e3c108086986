/*
 * Keeps texts and numbers in the preferences store under encrypted names, with encrypted and
 * authenticated values. A facade call reaches this thread's Store(), which turns the name into its
 * fixed stored form with WrapKey and passes the value through DefaultAead and Base64. Names and
 * values both take their keys from the one master key, so a store is readable only with the master
 * key and name salt it was written with, which FitsItsKeys tests.
 */
#include "foundation/storage/EncryptedPreferences.h"

#include <memory>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/crypto/Crypto.h"
#include "engine/store/Preferences.h"
#include "engine/store/Secrets.h"

namespace {

constexpr int masterKeySize = 80;
constexpr int nameSaltSize = 8;
constexpr std::size_t keySize = 32;
constexpr std::size_t blockSize = 16;
// 48 bytes: the random head of a value, and also what AesFacade derives for its key and start
// block.
constexpr std::size_t nonceSize = keySize + blockSize;
constexpr std::size_t proofSize = 20;

}  // namespace

// --- Names ---

AesFacade::AesFacade(std::string_view masterKey, std::string_view salt) {
  // Key and start block depend on the master key and salt alone, so a name gives the same bytes in
  // every run and can be looked up.
  const std::string derived = Pbkdf2Sha1(masterKey, salt, 1, nonceSize);
  _key = derived.substr(0, keySize);
  _start = derived.substr(keySize);
}

std::string AesFacade::Encrypt(std::string_view plain) const { return EncryptAes(_key, _start, plain); }
std::optional<std::string> AesFacade::Decrypt(std::string_view cipher) const {
  return DecryptAes(_key, _start, cipher);
}

// --- Values ---

DefaultAead::DefaultAead(std::string_view masterKey) {
  if (masterKey.size() < keySize) throw std::invalid_argument("Master key should be at least 32 bytes.");
  _keyTweak = masterKey.substr(0, keySize);
  _macSalt = masterKey.substr(masterKey.size() - 8);
}

// The whole entry may be passed as the mask, since only its first 32 bytes are read.
std::string DefaultAead::KeyOf(std::string_view mask) const {
  std::string key = _keyTweak;
  for (std::size_t i = 0; i < keySize; ++i) key[i] ^= mask[i];
  return key;
}

std::string DefaultAead::Proof(std::string_view bytes, std::string_view salt) const {
  // 64 bytes are one block of SHA-1, the longest key that HMAC uses unhashed.
  std::string key = Pbkdf2Sha1(salt, _macSalt, 1, 64);
  std::string proof = HmacSha1(key, bytes);
  Wipe(key);
  return proof;
}

std::string DefaultAead::Encrypt(std::string_view plain, std::string_view salt) const {
  std::string entry = RandomBytes(nonceSize);
  std::string key = KeyOf(entry);
  // The entry holds just the mask and start block here, so substr(keySize) is the 16-byte start
  // block.
  entry += EncryptAes(key, entry.substr(keySize), plain);
  Wipe(key);
  return entry + Proof(entry, salt);
}

bool DefaultAead::Authenticate(std::string_view entry, std::string_view salt) const {
  // Below 68 bytes the head and proof cannot both fit, and the subtractions here and in Decrypt
  // would wrap around.
  if (entry.size() < nonceSize + proofSize) return false;
  const std::size_t end = entry.size() - proofSize;
  return SameSecret(Proof(entry.substr(0, end), salt), entry.substr(end));
}

std::optional<std::string> DefaultAead::Decrypt(std::string_view entry, std::string_view salt) const {
  if (!Authenticate(entry, salt)) return std::nullopt;
  std::string key = KeyOf(entry);
  // An entry of 100 bytes leaves 100 - 48 - 20 = 32 of cipher.
  const std::string_view cipher = entry.substr(nonceSize, entry.size() - nonceSize - proofSize);
  std::optional<std::string> plain = DecryptAes(key, entry.substr(keySize, blockSize), cipher);
  Wipe(key);
  return plain;
}

// --- The store ---

EncryptedPreferences::EncryptedPreferences(std::string_view masterKey, std::string_view nameSalt)
    : _names(masterKey, nameSalt), _values(masterKey) {}

const std::string& EncryptedPreferences::WrapKey(std::string_view key) {
  const auto known = _wrappedKeys.find(key);
  if (known != _wrappedKeys.end()) return known->second;
  // Map nodes do not move, so returned references stay valid as more names are added.
  return _wrappedKeys[std::string(key)] = "AEAD:" + ToBase64(_names.Encrypt(key));
}

std::string EncryptedPreferences::GetString(std::string_view key) {
  const std::string text = Preferences::Text(WrapKey(key));
  // Absent: SetString writes at least the 68 bytes of head and proof, even for an empty value.
  if (text.empty()) return {};
  const std::optional<std::string> entry = FromBase64(text);
  std::optional<std::string> value = entry ? _values.Decrypt(*entry, key) : std::nullopt;
  if (!value) Log::Warning("the stored value of \"", key, "\" is damaged and reads as empty");
  return std::move(value).value_or("");
}

void EncryptedPreferences::SetString(std::string_view key, std::string_view value) {
  Preferences::SetText(WrapKey(key), ToBase64(_values.Encrypt(value, key)));
}

bool EncryptedPreferences::HasKey(std::string_view key) { return Preferences::Has(WrapKey(key)); }
void EncryptedPreferences::DeleteKey(std::string_view key) { Preferences::Delete(WrapKey(key)); }

// --- The client's own ---

namespace {

std::string MasterKey() { return Secrets::Get("store master key", masterKeySize); }
std::string NameSalt() { return Secrets::Get("store name salt", nameSaltSize); }

EncryptedPreferences& Store() {
  thread_local std::unique_ptr<EncryptedPreferences> store;
  // Built at first use; if a secret cannot be read, the pointer stays empty and the next call
  // tries again.
  if (!store) store = std::make_unique<EncryptedPreferences>(MasterKey(), NameSalt());
  return *store;
}

/// Also with a sign behind it, separators between thousands and a fraction of zeros.
int ReadLooseInt(std::string_view text) {
  // "1,234.00-" becomes "-1,234.00", then "-1234.00", then "-1234". A fraction with another digit,
  // as in "1.5", is left in place for ReadInt to judge.
  std::string digits = Trim(text);
  if (digits.ends_with('-') || digits.ends_with('+')) {
    digits.insert(digits.begin(), digits.back());
    digits.pop_back();
  }
  std::erase(digits, ',');
  const std::size_t point = digits.find('.');
  if (point != std::string::npos && digits.find_first_not_of('0', point + 1) == std::string::npos) digits.resize(point);
  return ReadInt(digits).value_or(0);
}

}  // namespace

bool EncryptedPreferencesFacade::FitsItsKeys() {
  constexpr std::string_view checkKey = "KeyCheck";
  const std::string check = ToHex(HmacSha1(MasterKey(), NameSalt()));
  // Kept under its plain name, outside the wrapped ones, so it is found even with other keys. A
  // store without it takes the present keys as its own.
  if (!Preferences::Has(checkKey)) Preferences::SetText(checkKey, check);
  return Preferences::Text(checkKey) == check;
}

std::string EncryptedPreferencesFacade::GetString(std::string_view key) { return Store().GetString(key); }
void EncryptedPreferencesFacade::SetString(std::string_view key, std::string_view value) {
  Store().SetString(key, value);
}
int EncryptedPreferencesFacade::GetInt(std::string_view key) { return ReadLooseInt(Store().GetString(key)); }
void EncryptedPreferencesFacade::SetInt(std::string_view key, int value) { Store().SetString(key, ToText(value)); }
bool EncryptedPreferencesFacade::HasKey(std::string_view key) { return Store().HasKey(key); }
void EncryptedPreferencesFacade::DeleteKey(std::string_view key) { Store().DeleteKey(key); }
void EncryptedPreferencesFacade::Save() { Preferences::Flush(); }
