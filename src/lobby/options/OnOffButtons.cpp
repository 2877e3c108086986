#include "lobby/options/OnOffButtons.h"

#include "devtools/HUDFPS.h"
#include "engine/core/content/Describe.h"
#include "foundation/storage/SaveAndLoad.h"
#include "foundation/storage/settings.h"

DESCRIBE(OnOffButton, Component) {
  FIELD(ButtonEnabled).Required();
  FIELD(ButtonDisabled).Required();
  OPERATION(OnClickEnable);
  OPERATION(OnClickDisabled);
}

DESCRIBE(btnShowShadow, OnOffButton) {}
DESCRIBE(ButtonShowFPS, OnOffButton) {}

void OnOffButton::Switch(bool isOn) {
  Enable(isOn);
  Show();
}

void OnOffButton::Show() {
  ButtonEnabled->SetActive(IsOn());
  ButtonDisabled->SetActive(!IsOn());
}

bool btnShowShadow::IsOn() const { return Load::LoadBool(settings::keyEnableShadow); }

void btnShowShadow::Enable(bool val) {
  Save::SaveBool(settings::keyEnableShadow, val);
  // STAND-IN: no ZAVShadow of the scene is switched; with them this belongs into the options
}

bool ButtonShowFPS::IsOn() const { return HUDFPS::isActive; }

void ButtonShowFPS::Enable(bool val) {
  HUDFPS::isActive = val;
  Save::SaveBool("ShowFPS", val);
}
