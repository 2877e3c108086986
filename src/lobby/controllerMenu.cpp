#include "lobby/controllerMenu.h"

#include "engine/core/Describe.h"

DESCRIBE(controllerMenu, Component) { field("parentLobbyUI", &controllerMenu::parentLobbyUI); }

thread_local Ref<controllerMenu> controllerMenu::thisScript;
