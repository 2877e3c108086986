/*
 * Checks in every frame whether a seeker exists and is waiting, and shows the line then, except
 * while a normal game is played.
 */
#include "hud/messages/AloneMessage.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "hud/Showing.h"
#include "match/GameController.h"
#include "net/matchmaking/CompanySeeker.h"

DESCRIBE(AloneMessage, Component) { FIELD(line).Required(); }

void AloneMessage::Update() {
  const Ref<CompanySeeker>& seeker = CompanySeeker::instance;
  SetShown(line, seeker && seeker->IsWaiting() && !GameController::IsPlaying(TypeGame::normal));
}
