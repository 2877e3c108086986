/*
 * InitDefaultTTF loads the configured fonts into one map that all components of a thread share,
 * and ChangeFont picks from it.
 */
#include "foundation/languages/LocalizeFontSetter.h"

#include "engine/core/content/Resources.h"
#include "engine/localisation/Localisation.h"
#include "engine/picture/Font.h"
#include "engine/widgets/Label.h"

DESCRIBE(LocalizeFontSetter, Component) {
  FIELD(targetLable);
  FIELD(defaultFont);
  OPERATION(InitDefaultTTF);
  OPERATION(ChangeFont);
}

namespace {
// Every thread has its own map, so InitDefaultTTF must run on the thread that calls ChangeFont.
thread_local std::map<std::string, Ref<Font>> fonts;  // by language
}

const std::map<std::string, std::string>& LocalizeFontSetter::GetFontConfig() {
  static const std::map<std::string, std::string> config{{"Chinese", "Fonts/chinese"},  {"Japanese", "Fonts/ArialFont"},
                                                         {"Korean", "Fonts/ArialFont"}, {"Spanish", "Fonts/ArialFont"},
                                                         {"German", "Fonts/ArialFont"}, {"French", "Fonts/ArialFont"}};
  return config;
}

void LocalizeFontSetter::InitDefaultTTF() {
  if (!fonts.empty()) return;
  for (const auto& [language, path] : GetFontConfig()) fonts[language] = Resources::Load<Font>(path);
}

void LocalizeFontSetter::ChangeFont() {
  if (!targetLable) return;
  // Languages outside the config, such as Russian, are not found and get defaultFont, as does
  // every language while the map is still empty.
  const auto own = fonts.find(Localisation::Language());
  targetLable->font = own == fonts.end() ? defaultFont : own->second;
}
