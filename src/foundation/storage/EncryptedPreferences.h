#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

/// Encrypts names, always to the same bytes.
class AesFacade {
 public:
  AesFacade(std::string_view masterKey, std::string_view salt);
  std::string Encrypt(std::string_view plain) const;
  std::optional<std::string> Decrypt(std::string_view cipher) const;

 private:
  std::string _key;
  std::string _start;
};

/// Encrypts values, each time to other bytes: 32 of a random mask for the key, 16 of a random start block, the cipher,
/// and 20 that prove all of it. `salt` is the value's name, so that no entry can be moved under another one.
class DefaultAead {
 public:
  explicit DefaultAead(std::string_view masterKey);
  std::string Encrypt(std::string_view plain, std::string_view salt) const;
  /// None where a byte was changed.
  std::optional<std::string> Decrypt(std::string_view entry, std::string_view salt) const;
  bool Authenticate(std::string_view entry, std::string_view salt) const;

 private:
  std::string KeyOf(std::string_view mask) const;
  std::string Proof(std::string_view bytes, std::string_view salt) const;

  std::string _keyTweak;
  std::string _macSalt;
};

/// Texts in the player's store whose names and values can be neither read nor changed unnoticed.
class EncryptedPreferences {
 public:
  EncryptedPreferences(std::string_view masterKey, std::string_view nameSalt);
  /// Empty when absent or damaged.
  std::string GetString(std::string_view key);
  void SetString(std::string_view key, std::string_view value);
  bool HasKey(std::string_view key);
  void DeleteKey(std::string_view key);

 private:
  /// What the store calls it.
  const std::string& WrapKey(std::string_view key);

  AesFacade _names;
  DefaultAead _values;
  std::map<std::string, std::string, std::less<>> _wrappedKeys;
};

/// The one of this client, with numbers beside the texts. Its keys are settings (see Secrets); where they cannot be
/// read, every call throws.
class EncryptedPreferencesFacade {
 public:
  /// Whether the keys are those that the store was begun with; with others all of it reads as absent.
  static bool FitsItsKeys();
  static std::string GetString(std::string_view key);
  static void SetString(std::string_view key, std::string_view value);
  /// 0 when absent or no number.
  static int GetInt(std::string_view key);
  static void SetInt(std::string_view key, int value);
  static bool HasKey(std::string_view key);
  static void DeleteKey(std::string_view key);
  /// To the disk.
  static void Save();
};
