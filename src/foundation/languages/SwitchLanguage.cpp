/*
 * Keeps the language buttons in step with the game's current language. Waking collects the
 * buttons, links each one back to this component and refreshes the look of the entries in
 * langauges. A choice then goes through SetLang, which switches the language first and refreshes
 * the looks afterwards.
 */
#include "foundation/languages/SwitchLanguage.h"

#include "engine/localisation/Localisation.h"
#include "foundation/languages/CaseLang.h"
#include "missions/story/ManagerMissions.h"

DESCRIBE(SwitchLanguage, Component) {
  FIELD(listCaseLang);
  FIELD(langauges);
  FIELD(parentObject);
}

thread_local Event<> SwitchLanguage::onChangeLanguage;

void SwitchLanguage::Wake() {
  for (const auto& button : object.FindAllBelow<CaseLang>(Among::All)) {
    listCaseLang.push_back(button);
    button->swLang = this;
  }
  SetCurrentLang();
}

void SwitchLanguage::SetCurrentLang() {
  const auto current = std::ranges::find_if(
      listCaseLang, [](const auto& button) { return button && button->key == Localisation::Language(); });
  if (current != listCaseLang.end()) SetLang(**current);
}

void SwitchLanguage::SetLang(const CaseLang& curLang) {
  OnValueChange(curLang.key);
  for (const auto& language : langauges)
    if (const auto button = language ? language->Find<CaseLang>() : nullptr) button->RefreshColor();
}

void SwitchLanguage::OnValueChange(const std::string& keyLang) {
  // Wake always stops here, because SetCurrentLang picked its button by this same equality.
  // Opening the chooser therefore rebuilds no mission texts and raises no event.
  if (Localisation::Language() == keyLang) return;
  Localisation::SetLanguage(keyLang);
  if (Localisation::Language() != keyLang) return;  // there are no texts in it
  if (ManagerMissions::instance) ManagerMissions::instance->LocalizeMissionText();
  onChangeLanguage();
}
