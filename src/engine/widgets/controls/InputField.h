#pragma once

#include <string>

#include "engine/maths/Color.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/ActionList.h"

/// A line of text that the player writes. One field at a time is selected and has the keyboard; a tap on its object
/// selects it.
class InputField : public Component {
 public:
  Ref<Label> label;
  std::string value;        // authored; code calls SetValue
  std::string defaultText;  // shown while the value is empty
  Color defaultColor{1, 1, 1, 0.5f};
  int maxLength = 0;       // in characters; 0 for any
  bool hidesText = false;  // shows a star for each character
  bool hideInput = false;  // without the system's own line above its keyboard
  ActionList onSubmit;
  ActionList onChange;

  const std::string& Value() const { return value; }
  void SetValue(std::string text);
  /// A value that the first key replaces. It is pale while the field has the keyboard.
  void Suggest(std::string text);

  bool IsSelected() const { return Selected().Get() == this; }
  /// Tells the field that had the keyboard before.
  void Select();
  void Deselect();
  static Ref<InputField> Selected();

  void Start() override;
  void Update() override;
  void OnDisable() override;
  /// It gets the keyboard, or loses it.
  virtual void OnSelect(bool isSelected);

 protected:
  /// Before its first use: takes over the colour of the label, and its text as the default one.
  virtual void Initialise();
  virtual void CleanUp();
  /// The label shows the value, or the default text in its colour.
  void ShowValue();

  bool isInitialised = false;
  Color activeColor;

 private:
  void Type(std::string_view typed);
  bool _isTelling = false;
  bool _isSuggested = false;
};
