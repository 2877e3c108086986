#pragma once

#include <optional>
#include <string>

#include "engine/core/SceneObject.h"

class Label;
class SwitchLanguage;

/// The button of one language. That of the chosen language cannot be pressed.
class CaseLang : public Component {
 public:
  std::string key;    // name of the language
  Ref<Label> lbLang;  // nothing reads this yet
  Ref<SwitchLanguage> swLang;
  Ref<SceneObject> buttonOn;
  Ref<SceneObject> buttonOff;

  void OnClick();
  void RefreshColor();

  /// At first that of the button beside it.
  const std::string& DefaultSprite();
  void SetDefaultSprite(std::string sprite) { _defaultSprite = std::move(sprite); }

 private:
  std::optional<std::string> _defaultSprite;
};
