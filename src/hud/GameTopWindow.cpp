/*
 * Defines the per-thread instance that Wake points at the woken window.
 */
#include "hud/GameTopWindow.h"

#include "engine/core/Describe.h"

DESCRIBE(GameTopWindow, Component) {}

thread_local Ref<GameTopWindow> GameTopWindow::instance;
