#include "lobby/controllerMenu.h"

#include "engine/core/Describe.h"

DESCRIBE(controllerMenu, Component) {}

thread_local Ref<controllerMenu> controllerMenu::thisScript;
