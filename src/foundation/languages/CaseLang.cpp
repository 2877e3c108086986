/*
 * A click hands this entry to swLang, which has no FIELD and so must be set by code beforehand.
 * RefreshColor compares key with the current language.
 */
#include "foundation/languages/CaseLang.h"

#include "engine/localisation/Localisation.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/Button.h"
#include "foundation/languages/SwitchLanguage.h"

DESCRIBE(CaseLang, Component) {
  FIELD(key);
  FIELD(lbLang);
  FIELD(buttonOn);
  FIELD(buttonOff);
  OPERATION(OnClick);
}

void CaseLang::OnClick() { swLang->SetLang(*this); }

void CaseLang::RefreshColor() {
  const bool isChosen = key == Localisation::Language();
  if (const auto collider = object.Find<BoxCollider>()) collider->SetEnabled(!isChosen);
  if (buttonOn) buttonOn->SetActive(isChosen);
  if (buttonOff) buttonOff->SetActive(!isChosen);
}

const std::string& CaseLang::DefaultSprite() {
  // Read once and kept, so later changes to the button's sprite do not alter it. After
  // SetDefaultSprite the button is not asked.
  if (!_defaultSprite) _defaultSprite = object.Find<Button>()->normalSprite;
  return *_defaultSprite;
}
