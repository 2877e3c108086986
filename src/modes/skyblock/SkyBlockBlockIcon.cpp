/*
 * Shows or hides the icon each frame by what the running mode's controller says the player
 * carries.
 */
#include "modes/skyblock/SkyBlockBlockIcon.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "match/GameController.h"
#include "modes/critterra/CritterraController.h"
#include "modes/skyblock/SkyBlockController.h"

DESCRIBE(SkyBlockBlockIcon, Component) { FIELD(icon); }

void SkyBlockBlockIcon::Wake() {
  // Without an icon, or in other modes, the component switches itself off here; Update relies on
  // that and uses icon unchecked.
  const bool isOfUse = GameController::IsPlaying(TypeGame::SkyBlock | TypeGame::Critterra);
  if (icon && isOfUse) return;
  SetEnabled(false);
  if (icon) icon->SetActive(false);
}

void SkyBlockBlockIcon::Update() {
  if (SkyBlockController::instance) icon->SetActive(SkyBlockController::instance->hasFlag());
  if (CritterraController::instance) icon->SetActive(CritterraController::instance->hasCritterra);
}
