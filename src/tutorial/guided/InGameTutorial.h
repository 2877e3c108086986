#pragma once

#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"

class SceneObject;

// STAND-IN: no scene has a guided tutorial, so there is none to start
class InGameTutorial {
 public:
  static void StartTutorial([[maybe_unused]] std::string_view name, [[maybe_unused]] SceneObject& parent,
                            [[maybe_unused]] std::string_view startStep, [[maybe_unused]] bool forceStart) {}
};

// STAND-IN: no step ever shows these, and no scene holds it
class InGameTutorialBtn : public Component {
 public:
  std::vector<Ref<SceneObject>> enableOnStart;
};
