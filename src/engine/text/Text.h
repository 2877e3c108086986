#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

/// Texts are UTF-8. Numbers have one written form, whatever the device's language: 5, 0.15, 1.234568E+07, True.
template <std::integral T>
std::string ToText(T value) {
  return std::to_string(value);
}
std::string ToText(bool value);
std::string ToText(float value);
std::string ToText(double value);
inline std::string ToText(const char* text) { return text; }
inline std::string ToText(std::string_view text) { return std::string(text); }
inline const std::string& ToText(const std::string& text) { return text; }

/// With exactly so many decimals; halves round away from zero.
std::string Fixed(double value, int decimals);
/// Padded with zeros to at least so many digits.
std::string Padded(int64_t value, int digits);

/// All parts one after the other.
template <typename... Parts>
std::string Join(const Parts&... parts) {
  std::string joined;
  ((joined += ToText(parts)), ...);
  return joined;
}

/// The whole text as a number, white space around it and a sign allowed; none when it is no number or out of range.
std::optional<int> ReadInt(std::string_view text);
std::optional<int64_t> ReadInt64(std::string_view text);
std::optional<double> ReadDouble(std::string_view text);
std::optional<float> ReadFloat(std::string_view text);
/// The same for stored layouts and item texts, which may hold a decimal comma.
std::optional<float> ReadFloatWithComma(std::string_view text);
/// "True" and "False" in any case.
std::optional<bool> ReadBool(std::string_view text);

/// Whether every byte belongs to a character. Whatever comes from outside is asked this, or goes through Readable: some
/// readers refuse a whole answer for one byte of somebody's name.
bool IsReadable(std::string_view text);
/// With replacement characters for the rest.
std::string Readable(std::string text);

/// Lengths and positions count 16-bit units, as everything stored and sent does. No cut leaves half a character.
std::u16string ToUnits(std::string_view text);
std::string FromUnits(std::u16string_view units);
int UnitCount(std::string_view text);
std::string Cut(std::string_view text, int start, int count = INT32_MAX);

/// Takes one character off the front; what is no UTF-8 reads as the replacement character.
char32_t TakeCharacter(std::string_view& text);

std::string UpperCase(std::string_view text);
std::string LowerCase(std::string_view text);
/// Names of players: -1, 0 or 1, by letters first and by case last.
int CompareNames(std::string_view a, std::string_view b);
std::string Trim(std::string_view text);
/// Leaves out every `piece`.
std::string Without(std::string text, std::string_view piece);

/// Puts values in the place of {0}, {1} …; what has no value and any other brace stays as it is.
std::string Fill(std::string_view pattern, std::initializer_list<std::string> values);
