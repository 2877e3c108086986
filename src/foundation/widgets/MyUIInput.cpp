/*
 * Tells listeners when the input line gains and loses its keyboard, and closes and reopens it
 * around a turn of the screen or a pause. Closing goes through DeselectInput, whose check keeps
 * onKeyboardHide from rising for a line that isn't selected.
 */
#include "foundation/widgets/MyUIInput.h"

#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"

DESCRIBE(MyUIInput, InputField) { OPERATION(DeselectInput); }

namespace {
bool IsUpright() { return Screen::Height() > Screen::Width(); }
}  // namespace

void MyUIInput::Wake() {
  if (label) label->maxLines = 1;
  hideInput = false;
  onSubmit.Add(this, &MyUIInput::Submitted);
  _isUpright = IsUpright();
}

void MyUIInput::OnSelect(bool isSelected) {
  if (!isSelected) {
    if (!hideInput) DeselectInput();
    return;
  }
  InputField::OnSelect(true);
  onKeyboardVisible();
}

void MyUIInput::DeselectInput() {
  if (!IsSelected()) return;
  InputField::OnSelect(false);
  onKeyboardHide();
}

void MyUIInput::Update() {
  const bool wasUpright = std::exchange(_isUpright, IsUpright());
  if (_isUpright != wasUpright && IsSelected()) StartRoutine(ReSelect());
  InputField::Update();
}

/// The system moves its keyboard only when it is opened anew.
Routine MyUIInput::ReSelect() {
  DeselectInput();
  co_await Seconds(0.3);
  Select();
}

void MyUIInput::OnPause(bool isPaused) {
  if (isPaused) {
    // Noted before DeselectInput ends the selection, or nothing would be reopened on return.
    _selectAfterPause = IsSelected();
    DeselectInput();
  } else if (std::exchange(_selectAfterPause, false)) Select();
}
