/*
 * Takes the heading's term from the current game mode whenever it is enabled; without a match the
 * label keeps the term it had.
 */
#include "hud/scores/PointsHeading.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/localisation/LocalisedLabel.h"
#include "match/GameController.h"
#include "match/rounds/DefaultGameMode.h"

DESCRIBE(PointsHeading, Component) {}

void PointsHeading::OnEnable() {
  if (const Ref<GameController>& match = GameController::instance)
    object.Find<LocalisedLabel>()->SetTerm(match->CurrentGameMode().PointsTerm());
}
