/*
 * Describes CarWindow without fields and defines its instance, one per thread.
 */
#include "hud/CarWindow.h"

#include "engine/core/Describe.h"

DESCRIBE(CarWindow, Component) {}

thread_local Ref<CarWindow> CarWindow::instance;
