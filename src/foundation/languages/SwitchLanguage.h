#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

class CaseLang;

/// The language chooser of the options screen: a CaseLang button below it for each language.
class SwitchLanguage : public Component {
 public:
  std::vector<Ref<CaseLang>> listCaseLang;
  std::vector<Ref<SceneObject>> langauges;  // each with the CaseLang whose look follows the choice
  Ref<SceneObject> parentObject;            // nothing reads this yet

  /// The player has chosen another language here.
  static thread_local Event<> onChangeLanguage;

  void SetLang(const CaseLang& curLang);
  void SetCurrentLang();
  void OnValueChange(const std::string& keyLang);

  void Wake() override;
};
