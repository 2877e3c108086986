/*
 * Writes and reads numbers in one form, and works on UTF-8 text by character or by 16-bit unit.
 * Fractions are written through General, which Fixed also uses to round, and read through
 * ReadNumber. The work on characters rests on TakeCharacter, which decodes one at a time, and
 * Append, which encodes it again; case changes and Cut are built on these two, so unreadable bytes
 * come out of them as replacement characters.
 */
#include "engine/text/Text.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cwctype>

std::string ToText(bool value) { return value ? "True" : "False"; }

namespace {

/// With so many digits at most: plain up to a size of 10^digits, else with an exponent of two digits at least.
std::string General(double value, int digits) {
  if (std::isnan(value)) return "NaN";
  if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
  if (value == 0) return "0";
  char buffer[64];
  const auto end = std::to_chars(buffer, buffer + sizeof buffer, value, std::chars_format::scientific, digits - 1).ptr;
  std::string_view text(buffer, end);
  const auto mark = text.find('e');
  const int exponent = std::stoi(std::string(text.substr(mark + 1)));
  std::string mantissa(text.substr(0, mark));
  if (mantissa.find('.') != std::string::npos) {
    mantissa.erase(mantissa.find_last_not_of('0') + 1);
    if (mantissa.back() == '.') mantissa.pop_back();
  }
  // With 7 digits, 12345678 becomes 1.234568E+07 and 0.00001 becomes 1E-05, while 0.0001 stays
  // plain.
  if (exponent < -4 || exponent >= digits)
    return mantissa + (exponent < 0 ? "E-" : "E+") + Padded(std::abs(exponent), 2);

  const std::string sign = mantissa[0] == '-' ? "-" : "";
  std::erase_if(mantissa, [](char c) { return c == '-' || c == '.'; });
  if (exponent < 0) return sign + "0." + std::string(-exponent - 1, '0') + mantissa;
  // How many digits stand before the point. 123.45 has the digits 12345 and exponent 2, so the
  // point goes after the third; 1500 has only the digits 15 and is filled up with zeros to four.
  const auto whole = static_cast<std::size_t>(exponent) + 1;
  if (mantissa.size() <= whole) return sign + mantissa + std::string(whole - mantissa.size(), '0');
  return sign + mantissa.substr(0, whole) + "." + mantissa.substr(whole);
}

template <typename T>
std::optional<T> ReadNumber(std::string_view text) {
  while (!text.empty() && std::isspace(static_cast<unsigned char>(text.front()))) text.remove_prefix(1);
  while (!text.empty() && std::isspace(static_cast<unsigned char>(text.back()))) text.remove_suffix(1);
  // from_chars takes no plus sign. One before a minus is left in place, so that "+-5" is refused.
  if (text.starts_with('+') && text.size() > 1 && text[1] != '-') text.remove_prefix(1);
  T value{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  return error == std::errc() && end == text.data() + text.size() ? std::optional(value) : std::nullopt;
}

}  // namespace

std::string ToText(float value) { return General(value, 7); }
std::string ToText(double value) { return General(value, 15); }

std::string Fixed(double value, int decimals) {
  if (!std::isfinite(value)) return ToText(value);
  // The shortest text of the number decides where the half lies: 0.15 is a half, whatever its bits say.
  const double factor = std::pow(10, decimals);
  // 1.005 * 100 comes out a little under 100.5 in binary; fifteen digits bring it back to 100.5,
  // and so Fixed gives 1.01 with two decimals.
  const double scaled = *ReadDouble(General(std::abs(value) * factor, 15));
  const double rounded = std::floor(scaled + 0.5);
  char buffer[400];
  const auto end =
      std::to_chars(buffer, buffer + sizeof buffer, rounded / factor, std::chars_format::fixed, decimals).ptr;
  // The rounding works on the absolute value, so the sign is added here, but not to a zero: -0.04
  // with one decimal is 0.0.
  return (value < 0 && rounded > 0 ? "-" : "") + std::string(buffer, end);
}

std::string Padded(int64_t value, int digits) {
  std::string text = std::to_string(value);
  // This is 1 for a minus sign, so the zeros go behind it: -5 with three digits is -005.
  const std::size_t start = value < 0;
  if (text.size() - start < static_cast<std::size_t>(digits)) text.insert(start, digits - (text.size() - start), '0');
  return text;
}

std::optional<int> ReadInt(std::string_view text) { return ReadNumber<int>(text); }
std::optional<int64_t> ReadInt64(std::string_view text) { return ReadNumber<int64_t>(text); }
std::optional<double> ReadDouble(std::string_view text) { return ReadNumber<double>(text); }
std::optional<float> ReadFloat(std::string_view text) { return ReadNumber<float>(text); }

std::optional<float> ReadFloatWithComma(std::string_view text) {
  std::string withPoint(text);
  // "1,234.5" ends up with two points and is refused, not read as a thousand.
  std::ranges::replace(withPoint, ',', '.');
  return ReadFloat(withPoint);
}

std::optional<bool> ReadBool(std::string_view text) {
  const std::string lower = LowerCase(Trim(text));
  if (lower == "true") return true;
  if (lower == "false") return false;
  return std::nullopt;
}

// --- Characters and 16-bit units ---

namespace {

/// Characters beyond 16 bits are stored in two units. A half by itself is no character, in no text.
bool IsFirstHalf(char32_t unit) { return unit >= 0xD800 && unit < 0xDC00; }
bool IsSecondHalf(char32_t unit) { return unit >= 0xDC00 && unit < 0xE000; }

}  // namespace

// The text must not be empty. A call removes at least one byte, on which the callers' loops rely
// to end.
char32_t TakeCharacter(std::string_view& text) {
  // Beyond the end this reads as 0, which is no continuation byte, so a character that is cut off
  // is refused below.
  const auto byte = [&](std::size_t i) { return i < text.size() ? static_cast<unsigned char>(text[i]) : 0u; };
  const unsigned first = byte(0);
  const int length = first < 0x80 ? 1 : first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : 2;
  char32_t c = length == 1 ? first : first & (0x7F >> length);
  for (int i = 1; i < length; ++i) {
    // Only the first byte goes, so that a readable character right after it is not lost.
    if ((byte(i) & 0xC0) != 0x80 || first < 0xC2 || first > 0xF4) {
      text.remove_prefix(1);
      return 0xFFFD;
    }
    c = c << 6 | (byte(i) & 0x3F);
  }
  text.remove_prefix(length);
  constexpr char32_t leastOfLength[] = {0, 0x80, 0x800, 0x10000};  // others would read a longer form as something else
  // The bytes E2 82 AC give 0x20AC and pass; E0 80 80 gives 0, which is below 0x800, and is
  // replaced as a whole.
  const bool isCharacter = c >= leastOfLength[length - 1] && c <= 0x10FFFF && !IsFirstHalf(c) && !IsSecondHalf(c);
  return isCharacter ? c : 0xFFFD;
}

namespace {

void Append(std::string& text, char32_t c) {
  if (c < 0x80) text += static_cast<char>(c);
  else if (c < 0x800) text += {static_cast<char>(0xC0 | c >> 6), static_cast<char>(0x80 | (c & 0x3F))};
  else if (c < 0x10000)
    text += {static_cast<char>(0xE0 | c >> 12), static_cast<char>(0x80 | (c >> 6 & 0x3F)),
             static_cast<char>(0x80 | (c & 0x3F))};
  else
    text += {static_cast<char>(0xF0 | c >> 18), static_cast<char>(0x80 | (c >> 12 & 0x3F)),
             static_cast<char>(0x80 | (c >> 6 & 0x3F)), static_cast<char>(0x80 | (c & 0x3F))};
}

/// Capital letters whose small ones stand at a fixed distance; at distance 1 both take turns.
struct Capitals {
  char32_t first, last, distance;
};
// At distance 1 the capitals are those an even number of places from the first, which is why rows
// may start at 0x100 or at 0x139. What lies between the rows, like the multiplication sign 0xD7,
// stays as it is.
constexpr Capitals capitals[] = {{'A', 'Z', 32},     {0xC0, 0xD6, 32},   {0xD8, 0xDE, 32},   // Latin
                                 {0x100, 0x12E, 1},  {0x132, 0x136, 1},  {0x139, 0x147, 1},  // its neighbours in Europe
                                 {0x14A, 0x176, 1},  {0x179, 0x17D, 1},                      //
                                 {0x391, 0x3A1, 32}, {0x3A3, 0x3AB, 32},                     // Greek
                                 {0x400, 0x40F, 80}, {0x410, 0x42F, 32}, {0x460, 0x480, 1},  // Cyrillic
                                 {0x48A, 0x4BE, 1},  {0x4C1, 0x4CD, 1},  {0x4D0, 0x52E, 1}};

/// Whatever the device's language.
char32_t ChangeCase(char32_t c, bool toUpper) {
  for (const auto& [first, last, distance] : capitals) {
    // For a small letter this is its capital: 0xE9 - 32 = 0xC9. A character below the distance
    // wraps to a huge number, which no row holds.
    const char32_t capital = toUpper ? c - distance : c;
    if (capital < first || capital > last || (distance == 1 && (capital - first) % 2 == 1)) continue;
    return toUpper ? capital : c + distance;
  }
  return c;
}

std::string WithCase(std::string_view text, bool toUpper) {
  std::string changed;
  while (!text.empty()) Append(changed, ChangeCase(TakeCharacter(text), toUpper));
  return changed;
}

}  // namespace

bool IsReadable(std::string_view text) {
  while (!text.empty()) {
    // A replacement character that really stands in the text also reads as 0xFFFD, and is no
    // error.
    const bool isReplacementItself = text.starts_with("\xEF\xBF\xBD");
    if (TakeCharacter(text) == 0xFFFD && !isReplacementItself) return false;
  }
  return true;
}

std::string Readable(std::string text) { return IsReadable(text) ? std::move(text) : Cut(text, 0); }

std::u16string ToUnits(std::string_view text) {
  std::u16string units;
  while (!text.empty()) {
    const char32_t c = TakeCharacter(text);
    // 0xD7C0 is 0xD800 less the 0x40 that 0x10000 would add after the shift: 0x1F600 becomes
    // 0xD83D and 0xDE00.
    if (c < 0x10000) units += static_cast<char16_t>(c);
    else units += {static_cast<char16_t>(0xD7C0 + (c >> 10)), static_cast<char16_t>(0xDC00 | (c & 0x3FF))};
  }
  return units;
}

std::string FromUnits(std::u16string_view units) {
  std::string text;
  for (std::size_t i = 0; i < units.size(); ++i) {
    if (IsFirstHalf(units[i]) && i + 1 < units.size() && IsSecondHalf(units[i + 1])) {
      Append(text, 0x10000 + ((units[i] & 0x3FF) << 10 | (units[i + 1] & 0x3FF)));
      ++i;
    } else {
      Append(text, IsFirstHalf(units[i]) || IsSecondHalf(units[i]) ? 0xFFFD : units[i]);
    }
  }
  return text;
}

int UnitCount(std::string_view text) { return static_cast<int>(ToUnits(text).size()); }

std::string Cut(std::string_view text, int start, int count) {
  const std::u16string units = ToUnits(text);
  auto from = std::clamp<int64_t>(start, 0, units.size());
  // The end counts from the start as given, even a negative one: start -1 with count 3 ends at 2.
  // 64 bits keep start plus the default count from overflowing.
  auto to = std::clamp<int64_t>(static_cast<int64_t>(start) + std::max(count, 0), from, units.size());
  const auto splits = [&](int64_t at) {
    return at > 0 && at < std::ssize(units) && IsFirstHalf(units[at - 1]) && IsSecondHalf(units[at]);
  };
  // Inside a pair the start moves on and the end moves back, so a character cut in half is left
  // out. The two may cross, hence the test below.
  if (splits(from)) ++from;
  if (splits(to)) --to;
  return from < to ? FromUnits(std::u16string_view(units).substr(from, to - from)) : std::string();
}

std::string UpperCase(std::string_view text) { return WithCase(text, true); }
std::string LowerCase(std::string_view text) { return WithCase(text, false); }

int CompareNames(std::string_view a, std::string_view b) {
  int order = UpperCase(a).compare(UpperCase(b));
  // These differ in case at most, or in unreadable bytes: "Anna" comes before "anna", and only
  // identical texts give 0.
  if (order == 0) order = a.compare(b);
  return (order > 0) - (order < 0);
}

std::string Trim(std::string_view text) {
  const auto isBlank = [](char c) { return std::isspace(static_cast<unsigned char>(c)); };
  while (!text.empty() && isBlank(text.front())) text.remove_prefix(1);
  while (!text.empty() && isBlank(text.back())) text.remove_suffix(1);
  return std::string(text);
}

std::string Without(std::string text, std::string_view piece) {
  // The search goes on where the piece was, so what closes up is not looked at again: "aabb"
  // without "ab" leaves "ab".
  for (std::size_t at = 0; (at = text.find(piece, at)) != text.npos;) text.erase(at, piece.size());
  return text;
}

std::string Fill(std::string_view pattern, std::initializer_list<std::string> values) {
  std::string filled;
  while (!pattern.empty()) {
    const auto end = pattern[0] == '{' ? pattern.find('}') : std::string_view::npos;
    const bool isPlace = end != std::string_view::npos;
    // In "{{0}" the first brace encloses "{0", which is no number, and is copied; the second is
    // then tried by itself.
    const std::optional<int> index = isPlace ? ReadInt(pattern.substr(1, end - 1)) : std::nullopt;
    if (index && *index >= 0 && *index < std::ssize(values)) {
      // Values are not searched again, so a "{1}" inside one stays.
      filled += values.begin()[*index];
      pattern.remove_prefix(end + 1);
    } else {
      filled += pattern[0];
      pattern.remove_prefix(1);
    }
  }
  return filled;
}
