#include "hud/windows/GameTopWindow.h"

#include "engine/core/content/Describe.h"

DESCRIBE(GameTopWindow, Component) {}

thread_local Ref<GameTopWindow> GameTopWindow::instance;
