/*
 * Writes plain values to the preferences store and reads them back, each Load method parsing the
 * form its Save counterpart wrote. Ints and floats use the store's own number types; longs, bools
 * and lists go as text. Number lists pass through WithMarks and ReadList, and Checked turns text
 * that does not parse into an exception.
 */
#include "foundation/storage/SaveAndLoad.h"

#include <stdexcept>

#include "engine/store/Preferences.h"
#include "engine/text/Split.h"
#include "engine/text/Text.h"

// --- Save ---

namespace {

/// One behind each, so that an empty list differs from none.
template <typename T>
std::string WithMarks(const std::vector<T>& values) {
  // {3, 5} becomes "3#5#" and an empty list becomes "".
  std::string text;
  for (const T value : values) text += ToText(value) + "#";
  return text;
}

}  // namespace

void Save::SaveString(std::string_view name, std::string_view value) { Preferences::SetText(name, value); }

void Save::SaveStringArray(std::string_view name, const std::vector<std::string>& values) {
  std::string text;
  // Here the marks stand only between the items, {"a", "b"} as "a#b", so LoadStringArray drops no
  // last part as ReadList does.
  for (std::size_t i = 0; i < values.size(); ++i) text += (i > 0 ? "#" : "") + values[i];
  Preferences::SetText(name, text);
}

void Save::SaveInt(std::string_view name, int value) { Preferences::SetInt(name, value); }
void Save::SaveIntArray(std::string_view name, const std::vector<int>& values) {
  Preferences::SetText(name, WithMarks(values));
}
void Save::SaveLong(std::string_view name, int64_t value) { Preferences::SetText(name, ToText(value)); }
void Save::SaveFloat(std::string_view name, float value) { Preferences::SetFloat(name, value); }
void Save::SaveFloatArray(std::string_view name, const std::vector<float>& values) {
  Preferences::SetText(name, WithMarks(values));
}
void Save::SaveBool(std::string_view name, bool value) { Preferences::SetText(name, ToText(value)); }
void Save::Delete(std::string_view name) { Preferences::Delete(name); }

// --- Load ---

namespace {

// Puts the name into the error, so the bad entry can be found.
template <typename T>
T Checked(std::string_view name, const std::optional<T>& value) {
  if (!value) throw std::runtime_error(Join("the stored \"", name, "\" is not of the kind it is read as"));
  return *value;
}

template <typename T>
std::optional<std::vector<T>> ReadList(std::string_view name, std::optional<T> (*read)(std::string_view)) {
  // Absence must be told apart first, since an empty list is also stored as an empty text.
  if (!Preferences::Has(name)) return std::nullopt;
  std::vector<std::string> parts = Split(Preferences::Text(name), '#');
  // The mark behind the last number leaves an empty part at the end, which is no item.
  parts.pop_back();
  std::vector<T> values;
  for (const std::string& part : parts) values.push_back(Checked(name, read(part)));
  return values;
}

}  // namespace

std::string Load::LoadString(std::string_view name) { return Preferences::Text(name); }

std::optional<std::vector<std::string>> Load::LoadStringArray(std::string_view name) {
  return Preferences::Has(name) ? std::optional(Split(Preferences::Text(name), '#')) : std::nullopt;
}

int Load::LoadInt(std::string_view name) { return Preferences::Int(name); }
std::optional<std::vector<int>> Load::LoadIntArray(std::string_view name) { return ReadList(name, &ReadInt); }
int64_t Load::LoadLong(std::string_view name) {
  // Absent gives 0 before any parsing, since Checked would throw on a text that is no number.
  return Preferences::Has(name) ? Checked(name, ReadInt64(Preferences::Text(name))) : 0;
}
float Load::LoadFloat(std::string_view name) { return Preferences::Float(name); }
std::optional<std::vector<float>> Load::LoadFloatArray(std::string_view name) { return ReadList(name, &ReadFloat); }
bool Load::LoadBool(std::string_view name) {
  return Preferences::Has(name) && Checked(name, ReadBool(Preferences::Text(name)));
}
