#include "hud/windows/GameInfoWindow.h"

#include "engine/core/content/Describe.h"

DESCRIBE(GameInfoWindow, Component) {}

thread_local Ref<GameInfoWindow> GameInfoWindow::instance;
