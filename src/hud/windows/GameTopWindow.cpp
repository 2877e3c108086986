#include "hud/windows/GameTopWindow.h"

#include "engine/core/content/Describe.h"

DESCRIBE(GameTopWindow, BaseWindow) {}

thread_local Ref<GameTopWindow> GameTopWindow::instance;
