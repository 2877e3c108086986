#pragma once

#include "engine/core/Event.h"
#include "engine/widgets/controls/InputField.h"

/// The line in which chat messages are written. It keeps the keyboard over a pause and when the device is turned, and
/// tells its owner of it.
class MyUIInput : public InputField {
 public:
  Event<> onKeyboardInter;  // "enter"
  Event<> onKeyboardVisible;
  Event<> onKeyboardHide;

  /// Closes the keyboard.
  void DeselectInput();

  void Wake() override;
  void Update() override;
  void OnPause(bool isPaused) override;
  void OnDisable() override { DeselectInput(); }
  void OnSelect(bool isSelected) override;

 private:
  void Submitted() { onKeyboardInter(); }
  Routine ReSelect();

  bool _selectAfterPause = false;
  bool _isUpright = false;
};
