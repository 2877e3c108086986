/*
 * Finds the text for a term in the chosen language, and keeps and announces that choice. The state
 * is made once per thread: it loads the tables, gathers their languages and picks one to begin
 * with. Translate asks Find, which goes through the tables in order. Texts written from right to
 * left can be reordered on the way out, so that they read correctly when their letters are drawn
 * from left to right.
 */
#include "engine/localisation/Localisation.h"

#include <algorithm>
#include <array>
#include <cctype>

#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/device/DeviceFacts.h"
#include "engine/input/Input.h"
#include "engine/localisation/TextTable.h"
#include "engine/store/Preferences.h"
#include "engine/text/Text.h"

DESCRIBE(TextTable, Asset) {
  // These are the columns: a term's texts stand in the same order as its table's languages.
  FIELD(languages);
  FIELD(terms);
}

namespace {

constexpr std::string_view languageKey = "Language";

// The tables' names for languages and the device's codes for them. The first pair is also the last
// resort when a language is picked.
constexpr std::array<std::pair<std::string_view, std::string_view>, 8> codes{{{"English (United States)", "en"},
                                                                              {"Russian", "ru"},
                                                                              {"Spanish", "es"},
                                                                              {"Chinese", "zh"},
                                                                              {"German", "de"},
                                                                              {"Japanese", "ja"},
                                                                              {"French", "fr"},
                                                                              {"Korean", "ko"}}};

struct LocalisationState {
  std::vector<Ref<TextTable>> tables;
  std::vector<std::string> languages;
  std::string language;
  Event<> onChange;

  LocalisationState();
  bool Has(const std::string& name) const { return std::ranges::count(languages, name) > 0; }
};

LocalisationState::LocalisationState() : tables(Resources::LoadAll<TextTable>("Texts/")) {
  for (const auto& table : tables)
    for (const std::string& name : table->languages)
      if (!Has(name)) languages.push_back(name);

  // The stored choice goes first, then the device's language, then English; the first that the
  // tables have wins. With nothing usable stored and a device set to "de", that is "German" if a
  // table has it. If none fits, the language stays empty.
  const auto ofDevice = std::ranges::find(codes, DeviceFacts::Mine().language, &decltype(codes)::value_type::second);
  for (const std::string& name :
       {Preferences::Text(languageKey), std::string(ofDevice == codes.end() ? "" : ofDevice->first),
        std::string(codes.front().first)})
    if (language.empty() && Has(name)) language = name;
}

LocalisationState& Texts() {
  // Made at the first call and not when the thread starts, as making it loads tables and reads
  // preferences.
  thread_local LocalisationState localisation;
  return localisation;
}

// --- Texts that are written from right to left ---

bool IsRightToLeft(char16_t c) {
  return (c >= 0x590 && c < 0x900) || (c >= 0xFB1D && c < 0xFE00) || (c >= 0xFE70 && c < 0xFEFF);
}
// Spaces and punctuation of ASCII. The bound comes first because isalnum is defined only for small
// values.
bool IsNeutral(char16_t c) { return c < 0x80 && !std::isalnum(c); }
char16_t Mirrored(char16_t c) {
  constexpr std::u16string_view pairs = u"()[]{}<>";
  const auto place = pairs.find(c);
  // Partners stand side by side, so flipping the lowest bit goes from one to the other: "(" at 0
  // gives ")" at 1, and back.
  return place == pairs.npos ? c : pairs[place ^ 1];
}

/// In the order in which its letters stand on the screen; numbers and foreign words keep theirs.
std::u16string InScreenOrder(std::u16string_view line) {
  std::u16string turned;
  // Goes from the end to the beginning; everything from "end" on is already written. With capitals
  // for right-to-left letters, "AB 12.5 CD" becomes "DC 12.5 BA".
  for (std::size_t end = line.size(); end > 0;) {
    std::size_t start = end - 1;
    if (IsRightToLeft(line[start]) || IsNeutral(line[start])) {
      turned += Mirrored(line[start]);
    } else {
      // Reaches back to the nearest right-to-left letter, but moves the start only to characters
      // that are not neutral. So the point in "12.5" stays inside, while the space before it is
      // left to be turned by itself.
      for (std::size_t i = start; i > 0 && !IsRightToLeft(line[i - 1]); --i)
        if (!IsNeutral(line[i - 1])) start = i - 1;
      turned += line.substr(start, end - start);
    }
    end = start;
  }
  return turned;
}

std::string TurnRound(const std::string& text) {
  const std::u16string units = ToUnits(text);
  if (std::ranges::none_of(units, IsRightToLeft)) return text;
  std::u16string turned;
  // Each line is turned alone, so the first stays on top. The "<=" lets a text that ends in a line
  // break keep it: an empty last line follows.
  for (std::size_t start = 0; start <= units.size();) {
    const std::size_t end = std::min(units.find(u'\n', start), units.size());
    if (start > 0) turned += u'\n';
    turned += InScreenOrder(std::u16string_view(units).substr(start, end - start));
    start = end + 1;
  }
  return FromUnits(turned);
}

}  // namespace

std::string Localisation::Translate(std::string_view term, bool fixesRightToLeft) {
  // Whoever plays with keys gets a wording of his own where there is one: "Jump_keys" is tried
  // before "Jump".
  const std::string* text = Input::Way() == InputWay::Keys ? Find(Join(term, "_keys")) : nullptr;
  if (!text) text = Find(std::string(term));
  if (!text) return {};
  return fixesRightToLeft ? TurnRound(*text) : *text;
}

const std::string* Localisation::Find(const std::string& term) {
  for (const auto& table : Texts().tables) {
    const auto texts = table->terms.find(term);
    if (texts == table->terms.end()) continue;
    // A table without the language gives the column after its last one. A row that does not reach
    // the column is passed over, and the search goes on in the next table.
    const auto column = std::ranges::find(table->languages, Texts().language) - table->languages.begin();
    if (column < std::ssize(texts->second)) return &texts->second[column];
  }
  return nullptr;
}

const std::string& Localisation::Language() { return Texts().language; }
const std::vector<std::string>& Localisation::Languages() { return Texts().languages; }
Event<>& Localisation::OnChange() { return Texts().onChange; }

void Localisation::SetLanguage(const std::string& name) {
  // Choosing the same language again neither writes the preference nor calls the listeners.
  if (name == Language()) return;
  if (!Texts().Has(name)) return Log::Warning("there are no texts in the language \"", name, "\"");
  // Set before the event, so that listeners who translate anew already get the new language.
  Texts().language = name;
  Preferences::SetText(languageKey, name);
  Texts().onChange();
}
