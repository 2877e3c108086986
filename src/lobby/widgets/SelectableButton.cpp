/*
 * Keeps a button selected until another of its group takes over. A button and its controller call
 * each other: Select reports a change to the controller, whose SelectButton calls Select on the
 * old and the new button. The selected flag and selectedButton end this exchange, so the order in
 * which they are set matters.
 */
#include "lobby/widgets/SelectableButton.h"

#include <utility>

#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/layout/Grid.h"

DESCRIBE(SelectableButton, Component) {
  FIELD(selectableButtonController);
  FIELD(selected);
  FIELD(enabled);
  FIELD(id);
  FIELD(selectedBG);
  FIELD(notSelectedBG);
  FIELD(disabledBG);
  FIELD(customCallback);
  OPERATION(OnClick);
}
DESCRIBE(SelectableButtonController, Component) {
  FIELD(grid);
  FIELD(selectedButton);
  FIELD(allButtons);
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
  // The looks are set even if the state stays the same, but the callback and the group hear of
  // changes alone. This also stops the circle: after a tap the controller calls Select(true) once
  // more and gets no further than here.
  if (std::exchange(selected, select) == select) return;
  if (select) customCallback.Run();
  if (selectableButtonController) selectableButtonController->SelectButton(this, byUser);
}

bool SelectableButtonController::SelectButton(const Ref<SelectableButton>& button, bool) {
  if (button && (button == selectedButton || !button->enabled)) return false;
  if (selectedButton) selectedButton->Select(false, false);  // it asks back here, and is refused
  // Cleared after the old button has been deselected. Were it cleared before, that button's call
  // back would not be refused and would select it again.
  selectedButton = nullptr;
  if (!button) return false;
  button->Select(true, false);
  selectedButton = button;
  return true;
}

void SelectableButtonController::DisableButton(const Ref<SelectableButton>& button) {
  if (button) button->Disable();
}

void SelectableButtonController::EnableButton(const Ref<SelectableButton>& button) {
  if (button) button->Enable();
}

void SelectableButtonController::ClearAllButtons() {
  // The list is emptied before the first object is destroyed, so nothing that runs meanwhile finds
  // these buttons in it.
  for (const Ref<SelectableButton>& button : std::exchange(allButtons, {}))
    if (button) Destroy(button->object);
  selectedButton = nullptr;
}
