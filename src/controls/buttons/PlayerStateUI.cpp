/*
 * Lights a stance button by the stance of the local player and carries out the changes that the
 * buttons ask for. Wake subscribes to the creation of the player; once he is there, UpdateUI is
 * subscribed to the stance changes of his motor. Standing up and lying down first look for room in
 * a trigger volume of PlayerStateController and show a message when refused, while crouching is
 * passed on without such a check.
 */
#include "controls/buttons/PlayerStateUI.h"

#include <algorithm>

#include "combatants/movement/PlayerStateController.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/movement/TriggerEnterCollector.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/text/Text.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/windows/GameTopWindow.h"
#include "match/GameController.h"
#include "net/connection/NetworkSession.h"

DESCRIBE(PlayerStateUI, Component) {
  FIELD(_activeButton).Required();
  FIELD(_inactiveButton).Required();
  FIELD(_buttonStateResponsible);
}

void PlayerStateUI::Wake() { NetworkSession::OnCreateMyPlayer.Add(this, &PlayerStateUI::OnPlayerCreated); }

void PlayerStateUI::OnEnable() {
  // Only the control for lying down is confined to battle royale; those of the other stances leave
  // here.
  if (_buttonStateResponsible != PlayerState::Liedown) return;
  if (!GameController::IsPlaying(GameTypes::Royale)) object.SetActive(false);
}

void PlayerStateUI::OnPlayerCreated() {
  ThirdPersonController& motor = *PlayerBehavior::MyPlayer()->tController;
  motor.OnChangeState.Add(this, &PlayerStateUI::UpdateUI);
  // The event tells of later changes only, so the stance he starts with is shown by hand.
  UpdateUI(motor.playerState);
}

void PlayerStateUI::UpdateUI(PlayerState playerState) {
  // Standing never lights a button, not even one that is responsible for PlayerState::Stand.
  const bool isActive = playerState != PlayerState::Stand && playerState == _buttonStateResponsible;
  _activeButton->SetActive(isActive);
  _inactiveButton->SetActive(!isActive);
}

// --- Changing the stance ---

/// Sectors of the map are everywhere and in nobody's way, and no trigger is.
static bool HasRoom(const TriggerEnterCollector& probe) {
  return std::ranges::none_of(probe.CollidersInside(), [](const Ref<Collider>& c) {
    // The name is lowered first, so "Sector_3" is passed over like "sector_3", while a solid
    // collider named "Wall" takes the room.
    return c && !c->IsTrigger() && LowerCase(c->object.name).find("sector") == std::string::npos;
  });
}

static void Refuse(std::string_view term) {
  if (GameTopWindow::instance) GameTopWindow::instance->ShowMessages(ScriptLocalization::Get(term));
}

// There has to be a local player; LieDown makes sure of him before it asks. The answer is also no
// for a button of another stance and for a player who lies already, and in both cases the volume
// is not looked at.
bool PlayerStateUI::CanLiewDownHere() const {
  const PlayerBehavior& player = *PlayerBehavior::MyPlayer();
  return _buttonStateResponsible == PlayerState::Liedown && player.tController->playerState != PlayerState::Liedown &&
         HasRoom(*player.playerStateController->canLieDownTriggerEnterCollector);
}

bool PlayerStateUI::CanStandUpHere() const {
  const PlayerBehavior& player = *PlayerBehavior::MyPlayer();
  return player.tController->playerState != PlayerState::Stand &&
         HasRoom(*player.playerStateController->canStandUpTriggerEnterCollector);
}

void PlayerStateUI::Stand() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player) return;
  if (CanStandUpHere()) player->playerStateController->Stand();
  else Refuse("Common/cantGetUpHere");
}

void PlayerStateUI::Crouch() {
  if (const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer()) player->playerStateController->Crouch();
}

void PlayerStateUI::LieDown() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player) return;
  if (CanLiewDownHere()) player->playerStateController->LieDown();
  else Refuse("Common/cantLieDownHere");
}
