#pragma once

#include <string>
#include <vector>

#include "engine/core/SceneObject.h"

struct SwitchByLang {
  std::string language;
  Ref<SceneObject> objSwitch;
};

/// Shows the one of its objects that belongs to the chosen language. A language without one changes nothing.
class LocalizeSwitchObj : public Component {
 public:
  std::vector<SwitchByLang> localizeObj;
  int curNumLanguage = -1;

  void SetCurrentLanguage();
  void Start() override;
  void Update() override;
};
