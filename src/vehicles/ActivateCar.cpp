/*
 * Every half second the routine measures how far the vehicle is from objPlayer and switches its
 * renderers, animators and indicator when the answer changes. The same loop switches off the parts
 * of a car that stands without a driver. Start gathers the parts once, and in Boostball it doesn't
 * start the loop.
 */
#include "vehicles/ActivateCar.h"

#include "controls/camera/TPSCamera.h"
#include "engine/animation/Animator.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/vehicles/CarController.h"
#include "engine/picture/renderers/Renderer.h"
#include "match/GameController.h"
#include "vehicles/cars/CarBehavior.h"

DESCRIBE(ActivateCar, Component) {
  FIELD(objPlayer);
  FIELD(distDeactivate);
}

void ActivateCar::Start() {
  entityBehavior = object.Find<EntityBehavior>();
  arrRenderObj = entityBehavior->OwnParts<Renderer>();
  arrAnimation = entityBehavior->OwnParts<Animator>();
  if (!GameController::IsPlaying(TypeGame::Boostball)) StartRoutine(Check());
}

Routine ActivateCar::Check() {
  for (;;) {
    if (!objPlayer && TPSCamera::instance) objPlayer = TPSCamera::instance->object;
    // With nothing to measure from, the present state is kept. The limit itself is still near: at
    // 300, a distance of 300 shows the vehicle.
    const bool isNear = objPlayer ? Distance(objPlayer->Position(), object.Position()) <= distDeactivate : isActive;
    if (isNear != isActive) Show(isNear);
    co_await Seconds(0.5);
    RestIfAbandoned();
  }
}

void ActivateCar::Show(bool val) {
  for (const Ref<Renderer>& part : arrRenderObj)
    if (part) part->SetEnabled(val);
  for (const Ref<Animator>& animator : arrAnimation)
    if (animator) animator->SetEnabled(val);
  if (entityBehavior->carIndicatorHolder) entityBehavior->carIndicatorHolder->SetActive(val);
  isActive = val;
  // Follows the switching of the renderers, and leaves a dead vehicle's texture alone.
  if (val && !entityBehavior->isDead()) entityBehavior->SwitchTexture(entityBehavior->GetCurrentSkin(), true);
}

void ActivateCar::RestIfAbandoned() {
  const auto* car = dynamic_cast<const CarBehavior*>(entityBehavior.Get());
  if (!car || car->haveDriver() || !car->kitCarController) return;
  CarController& controller = *car->kitCarController;
  // A car that still rolls is looked at again in the next round.
  if (controller.IsEnabled() && controller.speed == 0) controller.SetPartsOn(false);
}
