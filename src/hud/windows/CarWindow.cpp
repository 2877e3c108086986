#include "hud/windows/CarWindow.h"

#include "engine/core/content/Describe.h"

DESCRIBE(CarWindow, BaseWindow) {}

thread_local Ref<CarWindow> CarWindow::instance;
