#include "lobby/widgets/SelectableButton.h"

#include <utility>

#include "engine/core/content/Describe.h"

DESCRIBE(SelectableButton, Component) {
  field("selectableButtonController", &SelectableButton::selectableButtonController);
  field("selected", &SelectableButton::selected);
  field("enabled", &SelectableButton::enabled);
  field("id", &SelectableButton::id);
  field("selectedBG", &SelectableButton::selectedBG);
  field("notSelectedBG", &SelectableButton::notSelectedBG);
  field("disabledBG", &SelectableButton::disabledBG);
  field("customCallback", &SelectableButton::customCallback);
  operation("OnClick", &SelectableButton::OnClick);
}
DESCRIBE(SelectableButtonController, Component) {
  field("selectedButton", &SelectableButtonController::selectedButton);
  field("allButtons", &SelectableButtonController::allButtons);
}

namespace {

void Show(const Ref<SceneObject>& look, bool isShown) {
  if (look) look->SetActive(isShown);
}

}  // namespace

void SelectableButton::OnClick() {
  if (enabled) Select(true, true);
}

void SelectableButton::Enable() {
  enabled = true;
  Show(notSelectedBG, true);
  Show(selectedBG, false);
  Show(disabledBG, false);
}

void SelectableButton::Disable() {
  enabled = false;
  Show(disabledBG, true);
  Show(selectedBG, false);
  Show(notSelectedBG, false);
}

void SelectableButton::Select(bool select, bool byUser) {
  Show(selectedBG, select);
  Show(notSelectedBG, !select);
  if (std::exchange(selected, select) == select) return;
  if (select) customCallback.Run();
  if (selectableButtonController) selectableButtonController->SelectButton(this, byUser);
}

bool SelectableButtonController::SelectButton(const Ref<SelectableButton>& button, bool) {
  if (button && (button == selectedButton || !button->enabled)) return false;
  if (selectedButton) selectedButton->Select(false, false);  // it asks back here, and is refused
  selectedButton = nullptr;
  if (!button) return false;
  button->Select(true, false);
  selectedButton = button;
  return true;
}
