/*
 * Ties a pair of objects to a yes-or-no option: a click goes through Switch, which passes the wish
 * to the subclass's Enable and then redraws from IsOn, so the look follows the option's state and
 * not the click.
 */
#include "lobby/options/OnOffButtons.h"

#include "devtools/HUDFPS.h"
#include "engine/core/content/Describe.h"
#include "foundation/storage/SaveAndLoad.h"
#include "world/scenery/ZAVShadow.h"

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

bool btnShowShadow::IsOn() const { return ZAVShadow::AreOn(); }
void btnShowShadow::Enable(bool val) { ZAVShadow::TurnOn(val); }

bool ButtonShowFPS::IsOn() const { return HUDFPS::isActive; }

void ButtonShowFPS::Enable(bool val) {
  HUDFPS::isActive = val;
  Save::SaveBool("ShowFPS", val);
}
