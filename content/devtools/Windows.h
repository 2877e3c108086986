#pragma once

#include <vector>

#include "content/ui/Ui.h"
#include "devtools/console/DevConsole.h"

struct DevWindow {
  SceneObject& page;  // switched off
  Area content;
  Button& close;
};
/// Its cross and Escape close it.
DevWindow AddDevWindow(SceneObject& screen, const Caption& title, Vector2 size);

/// Those of the gameplay systems, and the commands that open them.
std::vector<DevCommand> AddDevWindows(SceneObject& screen);
