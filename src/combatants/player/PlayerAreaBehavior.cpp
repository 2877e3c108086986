#include "combatants/player/PlayerAreaBehavior.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Physics.h"
#include "foundation/GameLayers.h"
#include "hud/windows/GameTopWindow.h"
#include "inventory/pickup/LootController.h"
#include "match/GameController.h"
#include "tutorial/course/TutorialManagerOld.h"
#include "vehicles/ButtonCar.h"
#include "vehicles/garage/PrivateCarManager.h"
#include "vehicles/titans/TitanBehavior.h"

DESCRIBE(PlayerAreaBehavior, Component) { FIELD(distance); }

void PlayerAreaBehavior::Wake() { scriptPlayer = object.Find<PlayerBehavior>(); }

void PlayerAreaBehavior::OnEnable() {
  if (scriptPlayer->isMine()) _checkCars = StartRoutine(UpdateNearCar());
}

Routine PlayerAreaBehavior::UpdateNearCar() {
  for (float wait = 0.01f;; wait = 1) {
    nearCar = nullptr;
    if (GameController::instance)
      for (const Ref<EntityBehavior>& vehicle : GameController::instance->arrAllCar)
        if (vehicle && IsNear(*vehicle, distance)) nearCar = vehicle;
    CheckButton();
    co_await Seconds(wait);
  }
}

bool PlayerAreaBehavior::IsNear(const EntityBehavior& vehicle, float reach) const {
  if (GameController::IsPlaying(TypeGame::WalkingRobots) && dynamic_cast<const TitanBehavior*>(&vehicle)) return false;
  const Ref<PrivateCarManager>& garage = PrivateCarManager::instance;
  if (vehicle.privateCar && garage && garage->currentCar().Get() != &vehicle) return false;
  const float way = Distance(vehicle.object.Position(), object.Position());
  return !vehicle.isDead() && way < vehicle.distanceFindCar && way < reach;
}

void PlayerAreaBehavior::CheckButton() {
  const Ref<GameTopWindow>& top = GameTopWindow::instance;
  if (!scriptPlayer->isMine() || !PlayerBehavior::MyPlayer() || !top || !top->buttonGetInCar) return;
  if (nearCar) top->buttonGetInCar->Find<ButtonCar>()->SetCarType(nearCar->Type);
  top->buttonGetInCar->SetActive(WantsButton());
}

bool PlayerAreaBehavior::WantsButton() const {
  const PlayerBehavior& player = *scriptPlayer;
  if (LootController::instance && LootController::instance->isOpen()) return false;
  if (player.onLadder() || player.isDead()) return false;
  const bool isRiding = player.IsRiding();
  if (isRiding || player.carIWantGet || !nearCar || !nearCar->isFree() || nearCar->blocked())
    return isRiding && !TutorialManagerOld::TuturialWorking();
  return Sees(*nearCar);
}

bool PlayerAreaBehavior::IsAtDoor() const {
  constexpr float step = 1;
  return GameController::instance &&
         std::ranges::any_of(GameController::instance->arrAllCar, [this](const Ref<EntityBehavior>& vehicle) {
           return vehicle && IsNear(*vehicle, distance + step) && vehicle->isFree() && !vehicle->blocked() &&
                  Sees(*vehicle);
         });
}

/// Past people: one who walks by takes no vehicle away.
bool PlayerAreaBehavior::Sees(const EntityBehavior& vehicle) const {
  using namespace GameLayers;
  const LayerMask layerCheckCar = Layers::Queried() & ~Of(OwnPlayer, CarHit, Water);  // who swims looks through it
  const Vector3 eyes = object.Position() + Vector3::Up, way = vehicle.object.Position() + Vector3::Up - eyes;
  for (const RayHit& hit : Physics::CastRayThrough(eyes, way, way.Length(), layerCheckCar)) {
    const Ref<Mortal> who = hit.collider->object.FindAbove<Mortal>();
    if (who.Get() == &vehicle) return true;
    if (!who || dynamic_cast<EntityBehavior*>(who.Get())) return false;
  }
  return false;
}
