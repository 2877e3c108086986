/*
 * Hands the player of this game a new balloon, hides what stood there and has ComeBack called by
 * name after secondsAway.
 */
#include "world/objects/JetpackPickUp.h"

#include "combatants/movement/JetpackBehavior.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/windows/GameTopWindow.h"
#include "world/objects/Triggers.h"

DESCRIBE(JetpackPickUp, Component) {
  FIELD(look).Required();
  FIELD(secondsAway);
  OPERATION(ComeBack);
}

void JetpackPickUp::OnTriggerStay(Collider& other) {
  // The visible look is also the state: once it is hidden, further trigger calls end here, so one
  // pick-up starts one timer.
  if (!look->IsActiveSelf() || !IsOwnCharacter(other)) return;
  JetpackBehavior::ActivateNewBalloon();
  if (GameTopWindow::instance)
    GameTopWindow::instance->ShowMessages(ScriptLocalization::Get("Game_Common/jetpack_taken"));
  look->SetActive(false);
  CallLater("ComeBack", secondsAway);
}

void JetpackPickUp::ComeBack() { look->SetActive(true); }
