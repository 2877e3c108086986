/*
 * Turns its object half a circle about the vertical axis while this player's team is Two, and back
 * otherwise.
 */
#include "match/teams/SideColours.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "foundation/Team.h"
#include "match/deathmatch/TDMManager.h"

DESCRIBE(SideColours, Component) {}

void SideColours::Update() {
  const Vector3 turn{0, TDMManager::MyTeam() == Team::Two ? 180.0f : 0.0f, 0};
  if (object.LocalEulerAngles() != turn) object.SetLocalEulerAngles(turn);
}
