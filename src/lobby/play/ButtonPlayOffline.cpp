#include "lobby/play/ButtonPlayOffline.h"

#include "engine/core/content/Describe.h"
#include "lobby/controllerMenu.h"

DESCRIBE(ButtonPlayOffline, Component) {
  field("scene", &ButtonPlayOffline::scene);
  operation("OnClick", &ButtonPlayOffline::OnClick);
}

void ButtonPlayOffline::OnClick() { controllerMenu::thisScript->PlayOffline(scene); }
