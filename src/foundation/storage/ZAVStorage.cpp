/*
 * Keeps typed values in memory in front of the encrypted store. Get loads a value on first use and
 * remembers it; Set changes the memory and marks the value, and Save, SaveAll or SaveAllByFrame
 * hand marked values to the store through Writer. Read must undo what Writer wrote for each type.
 * The memory is a thread_local State, so a value set on one thread is not seen in the memory of
 * another.
 */
#include "foundation/storage/ZAVStorage.h"

#include <array>
#include <optional>
#include <unordered_map>
#include <variant>
#include <vector>

#include "engine/core/Log.h"
#include "engine/store/Preferences.h"
#include "engine/text/Text.h"
#include "foundation/storage/EncryptedPreferences.h"
#include "foundation/storage/SaveZAVStorage.h"

namespace {

struct StorageUnit {
  std::variant<int, float, bool, std::string, Vector3, Quaternion> value;
  bool hasChanged = false;
};

// With is_transparent a string_view can be looked up without building a string first.
struct TextHash {
  using is_transparent = void;
  std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};

struct State {
  std::unordered_map<std::string, StorageUnit, TextHash, std::equal_to<>> units;
  std::vector<std::string> keysContains;  // that are still to be saved, one in each frame
};
thread_local State state;

/// As many numbers as the parts joined with "&"; none when one is missing or unreadable.
template <std::size_t count>
std::optional<std::array<float, count>> ReadParts(std::string_view text) {
  std::array<float, count> parts;
  // For "1&2&3" the parts are cut off the front one by one; text behind the last wanted part is
  // ignored.
  for (float& part : parts) {
    const std::size_t end = text.find('&');
    const std::optional<float> number = ReadFloat(text.substr(0, end));
    if (!number) return std::nullopt;
    part = *number;
    text.remove_prefix(end == std::string_view::npos ? text.size() : end + 1);
  }
  return parts;
}

template <typename T>
T Read(std::string_view key) {
  using Facade = EncryptedPreferencesFacade;
  // A bool is stored as 1 or 0, and any other number reads as false.
  if constexpr (std::is_same_v<T, int>) return Facade::GetInt(key);
  else if constexpr (std::is_same_v<T, bool>) return Facade::GetInt(key) == 1;
  else if constexpr (std::is_same_v<T, float>) return ZAVStorage::StringToFloat(Facade::GetString(key));
  else if constexpr (std::is_same_v<T, Vector3>) return ZAVStorage::StringToVector3(Facade::GetString(key));
  else if constexpr (std::is_same_v<T, Quaternion>) return ZAVStorage::StringToQuaternion(Facade::GetString(key));
  else return Facade::GetString(key);
}

// Called by std::visit with the type the value holds. The last three make a text and pass it to
// the string overload.
struct Writer {
  std::string_view key;

  void operator()(int value) const { EncryptedPreferencesFacade::SetInt(key, value); }
  void operator()(bool value) const { EncryptedPreferencesFacade::SetInt(key, value); }
  void operator()(const std::string& value) const { EncryptedPreferencesFacade::SetString(key, value); }
  void operator()(float value) const { (*this)(ToText(value)); }
  void operator()(Vector3 v) const { (*this)(Join(v.x, "&", v.y, "&", v.z)); }
  void operator()(const Quaternion& q) const { (*this)(Join(q.x, "&", q.y, "&", q.z, "&", q.w)); }
};

std::string Printed(const std::string& key, const StorageUnit& unit) {
  // Keeps this one value out of the log in both Print methods.
  if (key == ZAVStorage::keyPlayerSecret) return "…";
  return std::visit(
      []<typename T>(const T& v) {
        if constexpr (std::is_same_v<T, Quaternion>) return Join(v.x, "&", v.y, "&", v.z, "&", v.w);
        else if constexpr (std::is_same_v<T, Vector3>) return Join(v.x, "&", v.y, "&", v.z);
        else return Join(v);
      },
      unit.value);
}

/// The value in memory, none when it is not there or was last used as another type.
template <typename T>
T* Find(std::string_view key) {
  const auto found = state.units.find(key);
  return found == state.units.end() ? nullptr : std::get_if<T>(&found->second.value);
}

}  // namespace

// Take a value set as int 5 and asked for as float: Find gives none, Save writes "5" to the store,
// Read parses it as 5.0 and the unit is replaced by a float.
template <typename T>
T ZAVStorage::Get(std::string_view key) {
  if (const T* value = Find<T>(key)) return *value;
  if (state.units.contains(key)) Save(key, false);  // reads as the other type would after a restart
  if (!EncryptedPreferencesFacade::HasKey(key)) return T{};
  // Comes from the store, so hasChanged stays false and SaveAll skips it.
  return std::get<T>((state.units[std::string(key)] = {Read<T>(key)}).value);
}

// type_identity_t keeps T from being deduced, so callers name the stored type: Set<float>(key, 19)
// stores a float, not an int.
template <typename T>
void ZAVStorage::Set(std::string_view key, std::type_identity_t<T> value, bool immediatelySave) {
  state.units.insert_or_assign(std::string(key), StorageUnit{std::move(value), true});
  if (immediatelySave) Save(key, true);
}

// The templates are defined in this file, so each storable type needs a line below, besides its
// place in the variant, Read and Writer.
#define STORED_TYPE(T)                             \
  template T ZAVStorage::Get<T>(std::string_view); \
  template void ZAVStorage::Set<T>(std::string_view, T, bool);
STORED_TYPE(int)
STORED_TYPE(float)
STORED_TYPE(bool)
STORED_TYPE(std::string)
STORED_TYPE(Vector3)
STORED_TYPE(Quaternion)

void ZAVStorage::Save(std::string_view key, bool withFlush) {
  const auto unit = state.units.find(key);
  if (unit != state.units.end() && unit->second.hasChanged) {
    std::visit(Writer{key}, unit->second.value);
    unit->second.hasChanged = false;
  }
  // Flushes even when this value was unchanged, as others may have been written without a flush.
  if (withFlush) EncryptedPreferencesFacade::Save();
}

void ZAVStorage::SaveAll(bool needSaveByFrame) {
  // The names are copied, because by-frame saving uses them in later frames, when units may have
  // changed.
  state.keysContains.clear();
  for (const auto& [key, unit] : state.units)
    if (unit.hasChanged) state.keysContains.push_back(key);
  if (needSaveByFrame) SaveZAVStorage::StartSaveKeys(static_cast<int>(state.keysContains.size()));
  else
    for (const std::string& key : state.keysContains) Save(key, false);
  // In the by-frame case the routine flushes again after its last value.
  EncryptedPreferencesFacade::Save();
}

void ZAVStorage::SaveAllByFrame(int index) {
  // A key deleted since the list was made is skipped by Save.
  if (index < std::ssize(state.keysContains)) Save(state.keysContains[index], false);
}

void ZAVStorage::Delete(std::string_view key) {
  const auto unit = state.units.find(key);
  // Without this a changed value would be written back by the next SaveAll.
  if (unit != state.units.end()) state.units.erase(unit);
  EncryptedPreferencesFacade::DeleteKey(key);
}

// Counts the values in memory, not those in the store.
int ZAVStorage::lengthStorage() { return static_cast<int>(state.units.size()); }

int ZAVStorage::StringToInt(std::string_view text) { return ReadInt(text).value_or(0); }
float ZAVStorage::StringToFloat(std::string_view text) { return ReadFloat(text).value_or(0); }
bool ZAVStorage::StringToBool(std::string_view text) { return ReadInt(text) == 1; }

Vector3 ZAVStorage::StringToVector3(std::string_view text) {
  const auto parts = ReadParts<3>(text);
  return parts ? Vector3{(*parts)[0], (*parts)[1], (*parts)[2]} : Vector3{};
}
Quaternion ZAVStorage::StringToQuaternion(std::string_view text) {
  const auto parts = ReadParts<4>(text);
  return parts ? Quaternion{(*parts)[0], (*parts)[1], (*parts)[2], (*parts)[3]} : Quaternion{};
}

void ZAVStorage::PrintDictionary() {
  std::string lines;
  for (const auto& [key, unit] : state.units) lines += Join(key, "  ", Printed(key, unit), "\n");
  Log::Info(lines);
}

void ZAVStorage::PrintMyDictionary() {
  for (const auto& [key, unit] : state.units) Log::Error(key, " ", Printed(key, unit));
}
