/*
 * Invokes the custom callback of the current button whenever the root is enabled; without such a
 * button nothing happens.
 */
#include "lobby/scene/GameUI.h"

#include "engine/core/content/Describe.h"
#include "engine/widgets/Panel.h"
#include "lobby/widgets/SelectableButton.h"

DESCRIBE(GameUI, Component) {
  FIELD(panelPartyLobbyController);
  FIELD(currSelectableButton);
}

thread_local Ref<GameUI> GameUI::instance;

void GameUI::OnEnable() {
  if (currSelectableButton) currSelectableButton->InvokeCustomCallback();
}
