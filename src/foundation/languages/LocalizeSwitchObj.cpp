/*
 * Looks up the current language every frame, so a change needs no event. The first entry with that
 * language and an object wins.
 */
#include "foundation/languages/LocalizeSwitchObj.h"

#include "engine/localisation/Localisation.h"

DESCRIBE_RECORD(SwitchByLang) {
  FIELD(language);
  FIELD(objSwitch);
}
DESCRIBE(LocalizeSwitchObj, Component) { FIELD(localizeObj); }

void LocalizeSwitchObj::Start() { SetCurrentLanguage(); }
void LocalizeSwitchObj::Update() { SetCurrentLanguage(); }

void LocalizeSwitchObj::SetCurrentLanguage() {
  const auto current = std::ranges::find_if(localizeObj, [](const SwitchByLang& entry) {
    return entry.objSwitch && entry.language == Localisation::Language();
  });
  curNumLanguage = current == localizeObj.end() ? -1 : static_cast<int>(current - localizeObj.begin());
  if (curNumLanguage < 0) return;
  // Entries are told apart by address, so a second one for the same language is switched off.
  for (const SwitchByLang& entry : localizeObj)
    if (entry.objSwitch) entry.objSwitch->SetActive(&entry == &*current);
}
