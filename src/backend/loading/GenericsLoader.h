#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"

class ContentEnabler;

/// Adds the scene of objects that all maps share, then shows what waited for it.
class GenericsLoader : public Component {
 public:
  std::vector<Ref<ContentEnabler>> contentEnablers;

  void Wake() override { StartRoutine(LoadScene("Generics")); }
  Routine LoadScene(std::string sceneName);
};
