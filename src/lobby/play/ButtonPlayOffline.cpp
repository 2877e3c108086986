/*
 * A click hands the scene named in the content to the lobby's menu.
 */
#include "lobby/play/ButtonPlayOffline.h"

#include "engine/core/content/Describe.h"
#include "lobby/controllerMenu.h"

DESCRIBE(ButtonPlayOffline, Component) {
  FIELD(scene);
  OPERATION(OnClick);
}

void ButtonPlayOffline::OnClick() { controllerMenu::thisScript->PlayOffline(scene); }
