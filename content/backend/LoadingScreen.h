#pragma once

#include "content/ui/Ui.h"

/// What the player looks at while he waits: a picture, a bar below it, and a line that says why.
struct LoadingScreen {
  std::vector<Ref<SceneObject>> pictures;
  SceneObject& bottom;  // holds the bar and the line
  Sprite& bar;
  Label& line;
};
LoadingScreen AddLoadingScreen(SceneObject& root, const Caption& line);

/// The name of the game, large.
void AddGameTitle(SceneObject& root);
