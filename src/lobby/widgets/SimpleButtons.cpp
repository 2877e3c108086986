/*
 * Handles taps for simple lobby controls: a checkbox, a button that can be greyed out, tabs with
 * their pages, a switch for a panel, and a forwarder of presses. The tabs work as a group: a
 * tapped ButtonInset goes to the controller's instance, which opens it and closes the others. That
 * instance is set in the controller's Wake, so the controller must have woken before a tab is
 * tapped.
 */
#include "lobby/widgets/SimpleButtons.h"

#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"

DESCRIBE(CheckboxButton, Component) {
  FIELD(checkMark);
  FIELD(onActivate);
  FIELD(onDeactivate);
  OPERATION(OnClick);
}

DESCRIBE(ActivatableButton, Component) {
  FIELD(btnCollider);
  FIELD(widget);
}

DESCRIBE(ButtonInset, Component) {
  FIELD(choosedInsetSprite).Required();
  FIELD(insetSprite).Required();
  FIELD(window).Required();
  FIELD(label).Required();
  OPERATION(OnClick);
}

DESCRIBE(ButtonInsetController, Component) { FIELD(buttons); }

DESCRIBE(ShowPanel, Component) {
  FIELD(obj);
  FIELD(show);
  OPERATION(OnClick);
}

DESCRIBE(ClickCallback, Component) { OPERATION(OnPress); }

thread_local Ref<ButtonInsetController> ButtonInsetController::instance;

void CheckboxButton::SetIsActive(bool isActive) {
  _isActive = isActive;
  if (checkMark) checkMark->SetActive(isActive);
}

void CheckboxButton::ChangeValueForced(bool value) {
  (value ? onActivate : onDeactivate).Run();
  // Comes last, so a state that an action sets itself is overwritten by value.
  SetIsActive(value);
}

// Greying out takes two steps: the collider goes off and the alpha falls to a half. Both
// components are looked up once, where none was given, and then kept.
void ActivatableButton::SetActiveButton(bool val) {
  SwitchCollider(val);
  if (!widget) widget = object.Find<Widget>();
  widget->color.a = val ? 1 : 0.5f;
}

void ActivatableButton::SwitchCollider(bool val) {
  if (!btnCollider) btnCollider = object.Find<Collider>();
  btnCollider->SetEnabled(val);
}

void ButtonInset::ActivateInset(bool val) {
  choosedInsetSprite->object.SetActive(val);
  insetSprite->object.SetActive(!val);
  window->SetActive(val);
}

void ButtonInset::SetName(const std::string& nameInset) { label->text = nameInset; }
void ButtonInset::OnClick() { ButtonInsetController::instance->OpenInset(*this); }

void ButtonInsetController::Wake() {
  instance = this;
  // Adds to the tabs already listed in the content. One that is in both places is just set twice
  // by OpenInset, with the same result.
  for (const Ref<ButtonInset>& tab : object.FindAllBelow<ButtonInset>()) buttons.push_back(tab);
}

void ButtonInsetController::Start() {
  if (!buttons.empty()) OpenInset(*buttons.front());
}

void ButtonInsetController::OpenInset(const ButtonInset& button) {
  // Tabs are compared by address, so a button that is not in the list closes all of them.
  for (const Ref<ButtonInset>& tab : buttons) tab->ActivateInset(tab.Get() == &button);
}

void ShowPanel::OnClick() {
  if (obj) obj->SetActive(show);
}

void ClickCallback::OnPress(bool isDown) {
  if (click) click(isDown);
}
