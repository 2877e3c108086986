#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Component.h"

class InputField;
class Label;

// What the console is made of. Each gets its name and its first value from code.

class DevButtonExample : public Component {
 public:
  using Actions = std::vector<std::function<void()>>;

  Ref<Label> _uiLabelName;
  Actions execute;

  void Init(const std::string& name, Actions actions);
  void OnClick();
};

class DevInputExample : public Component {
 public:
  Ref<InputField> _uiInput;
  Ref<Label> _uiLabelName;

  void Init(const std::string& name, const std::string& defaultValue);
  const std::string& Value() const { return _valueStr; }
  void ChangeValue();
  /// Whether it is as it was.
  bool Compare() const { return _defaultStr == _valueStr; }

 private:
  std::string _defaultStr, _valueStr;
};

class DevToggleExample : public Component {
 public:
  Ref<Label> _uiLabelName;
  Ref<SceneObject> _uiSpriteActive;  // the mark of one that is on

  void Init(const std::string& name, bool defaultValue);
  bool Value() const { return _valueBool; }
  void OnClick() { Show(!_valueBool); }
  /// Whether it is as it was.
  bool Compare() const { return _defaultBool == _valueBool; }

 private:
  void Show(bool value);

  bool _defaultBool = false, _valueBool = false;
};
