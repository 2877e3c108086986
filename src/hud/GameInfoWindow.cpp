/*
 * Describes GameInfoWindow without fields; each thread has its own instance.
 */
#include "hud/GameInfoWindow.h"

#include "engine/core/Describe.h"

DESCRIBE(GameInfoWindow, Component) {}

thread_local Ref<GameInfoWindow> GameInfoWindow::instance;
