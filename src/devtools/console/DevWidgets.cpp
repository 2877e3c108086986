/*
 * Fills the console's button, text field and toggle from code and keeps their state. The field and
 * the toggle remember their first value beside the present one, so Compare can tell whether a user
 * has changed them.
 */
#include "devtools/console/DevWidgets.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/InputField.h"

DESCRIBE(DevButtonExample, Component) {
  FIELD(_uiLabelName).Required();
  OPERATION(OnClick);
}

DESCRIBE(DevInputExample, Component) {
  FIELD(_uiInput).Required();
  FIELD(_uiLabelName).Required();
  OPERATION(ChangeValue);
}

DESCRIBE(DevToggleExample, Component) {
  FIELD(_uiLabelName).Required();
  FIELD(_uiSpriteActive).Required();
  OPERATION(OnClick);
}

void DevButtonExample::Init(const std::string& name, Actions actions) {
  _uiLabelName->text = name;
  execute = std::move(actions);
}

void DevButtonExample::OnClick() {
  // Runs over a copy, so an action may call Init on this button and replace the list without
  // breaking the loop.
  for (const auto& action : Actions(execute)) action();
}

void DevInputExample::Init(const std::string& name, const std::string& defaultValue) {
  _uiLabelName->text = name;
  // Both start equal, so Compare holds until ChangeValue takes over a different text.
  _defaultStr = _valueStr = defaultValue;
  _uiInput->SetValue(defaultValue);
}

void DevInputExample::ChangeValue() { _valueStr = _uiInput->Value(); }

void DevToggleExample::Init(const std::string& name, bool defaultValue) {
  _uiLabelName->text = name;
  _defaultBool = defaultValue;
  Show(defaultValue);
}

void DevToggleExample::Show(bool value) {
  _valueBool = value;
  _uiSpriteActive->SetActive(value);
}
