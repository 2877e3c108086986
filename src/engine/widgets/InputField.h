#pragma once

#include <string>

#include "engine/maths/Color.h"
#include "engine/widgets/ActionList.h"
#include "engine/widgets/Label.h"

/// A line of text that the player writes. One field at a time is selected and has the keyboard.
class InputField : public Component {
 public:
  Ref<Label> label;
  std::string value;
  std::string defaultText;  // shown while the value is empty
  Color defaultColor{1, 1, 1, 0.5f};
  Color activeColor;
  int maxLength = 0;  // 0 for any
  bool isPassword = false;
  bool hideInput = false;  // no line of the system's own above its keyboard
  ActionList onSubmit;
  ActionList onChange;

  void SetValue(std::string text);
  bool IsSelected() const { return Selected().Get() == this; }
  void Select(bool isSelected);
  static Ref<InputField> Selected();

  void Start() override;
  void Update() override;
  void OnDisable() override;
  /// Gains or loses the keyboard.
  virtual void OnSelect(bool isSelected);
  void OnPress(bool isPressed);

 protected:
  /// Before its first use: takes colour and default text from the label.
  virtual void Initialise();
  virtual void CleanUp();
  void ShowValue();
  bool isInitialised = false;
};
