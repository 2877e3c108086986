#pragma once

#include <string>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/widgets/Label.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/WindowManager.h"
#include "support/GameTest.h"
#include "support/TestCatalogue.h"

/// The island with its whole HUD, offline and without a character; the top window is shown.
inline void OpenHud() {
  OpenCatalogue();
  Scenes::Load("pvp1_island");
  Steps(2);
  WindowManager::instance->ShowWindow<GameTopWindow>(true);
  Steps(1);
}

/// The texts of the labels that are switched on below an object, in the order of the tree.
inline std::vector<std::string> TextsBelow(const SceneObject& top) {
  std::vector<std::string> texts;
  for (const Ref<Label>& label : top.FindAllBelow<Label>())
    if (!label->text.empty()) texts.push_back(label->text);
  return texts;
}
