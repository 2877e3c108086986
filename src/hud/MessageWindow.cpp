/*
 * Holds the per-thread instance, which stays empty until a window's Wake.
 */
#include "hud/MessageWindow.h"

#include "engine/core/Describe.h"

DESCRIBE(MessageWindow, Component) {}

thread_local Ref<MessageWindow> MessageWindow::instance;
