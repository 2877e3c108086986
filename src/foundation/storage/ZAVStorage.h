#pragma once

#include <string>
#include <string_view>
#include <type_traits>

#include "engine/maths/Quaternion.h"

/// What the player keeps from run to run: progress, balances, options, counters and flags, by name. Each is an int, a
/// float, a bool, a text, a Vector3 or a Quaternion, and the type is always named:
///
///   ZAVStorage::Set<float>("keySensivity", 19);
///
/// A written value stands in memory until a save takes it to the encrypted preferences.
class ZAVStorage {
 public:
  /// 0, false, empty or the identity when absent, damaged or of another type.
  template <typename T>
  static T Get(std::string_view key);
  template <typename T>
  static void Set(std::string_view key, std::type_identity_t<T> value, bool immediatelySave = false);

  /// One key that was read or written before; to the disk as well, if asked to.
  static void Save(std::string_view key, bool withFlush);
  /// All that changed: at once, or one key in each frame, which SaveZAVStorage::canOpenNextLevel tells the end of.
  static void SaveAll(bool needSaveByFrame);
  static void Delete(std::string_view key);
  /// How many keys are in memory.
  static int lengthStorage();
  /// For developers: all that is in memory, as one message or as an error for each key.
  static void PrintDictionary();
  static void PrintMyDictionary();
  /// Its value is never printed.
  static constexpr std::string_view keyPlayerSecret = "PlayerSecret";

  // --- The written forms ---
  static int StringToInt(std::string_view text);
  static float StringToFloat(std::string_view text);
  static bool StringToBool(std::string_view text);
  static Vector3 StringToVector3(std::string_view text);
  static Quaternion StringToQuaternion(std::string_view text);

 private:
  friend class SaveZAVStorage;
  static void SaveAllByFrame(int index);
};

/// A value of the store that reads and writes like a variable.
template <typename T>
struct StoredValue {
  std::string_view key;

  operator T() const { return ZAVStorage::Get<T>(key); }
  const StoredValue& operator=(T value) const {
    ZAVStorage::Set<T>(key, std::move(value));
    return *this;
  }
};

/// A moment that is kept from run to run, in seconds or days. None lies later than it could have been written: else a
/// clock was ahead then, and the moment begins anew.
struct StoredMoment : StoredValue<int> {
  using StoredValue::operator=;

  /// `latest` is that by now, and 0 while nobody knows the time.
  int NotAfter(int latest) const {
    if (latest != 0 && *this > latest) *this = latest;
    return *this;
  }
};
