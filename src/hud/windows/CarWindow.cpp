#include "hud/windows/CarWindow.h"

#include "engine/core/content/Describe.h"

DESCRIBE(CarWindow, Component) {}

thread_local Ref<CarWindow> CarWindow::instance;
