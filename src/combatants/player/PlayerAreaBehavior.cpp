/*
 * Searches every tenth of a second for the nearest vehicle that the local player could enter, and
 * shows or hides the get-in button accordingly. The routine runs only on the character that is
 * mine: NearestVehicle fills `nearCar`, then CheckButton reads it. IsOpen judges the vehicle
 * itself, WayTo whether it is near and in sight.
 */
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
  constexpr float pause = 0.1f;  // whoever runs up to a door and presses the key gets in
  while (true) {
    nearCar = NearestVehicle();
    CheckButton();
    co_await Seconds(pause);
  }
}

/// Of those that he could get into.
Ref<EntityBehavior> PlayerAreaBehavior::NearestVehicle() const {
  Ref<EntityBehavior> nearest;
  // Shrinks with each find, so a later vehicle wins only if it is not farther. With 3 at first and
  // a find at 2.5, the next ray ends at 2.5, and a vehicle at 2.8 is not reached.
  float reach = distance;
  if (!GameController::instance) return nearest;
  for (const Ref<EntityBehavior>& vehicle : GameController::instance->arrAllCar)
    if (const std::optional<float> way = vehicle && IsOpen(*vehicle) ? WayTo(*vehicle, reach) : std::nullopt) {
      nearest = vehicle;
      reach = *way;
    }
  return nearest;
}

bool PlayerAreaBehavior::IsOpen(const EntityBehavior& vehicle) {
  if (GameController::IsPlaying(TypeGame::WalkingRobots) && dynamic_cast<const TitanBehavior*>(&vehicle)) return false;
  const Ref<PrivateCarManager>& garage = PrivateCarManager::instance;
  // Of the private cars only the current one in the garage counts; without a garage this test is
  // skipped.
  if (vehicle.privateCar && garage && garage->currentCar().Get() != &vehicle) return false;
  return !vehicle.isDead() && vehicle.isFree() && !vehicle.blocked();
}

void PlayerAreaBehavior::CheckButton() {
  const Ref<GameTopWindow>& top = GameTopWindow::instance;
  if (!scriptPlayer->isMine() || !PlayerBehavior::MyPlayer() || !top || !top->buttonGetInCar) return;
  // Without a vehicle near, the button keeps the type it had.
  if (nearCar) top->buttonGetInCar->Find<ButtonCar>()->SetCarType(nearCar->Type);
  top->buttonGetInCar->SetActive(WantsButton());
}

bool PlayerAreaBehavior::WantsButton() const {
  const PlayerBehavior& player = *scriptPlayer;
  if (LootController::instance && LootController::instance->isOpen()) return false;
  if (player.onLadder() || player.isDead()) return false;
  // While he rides the same button lets him out, so it needs no vehicle near.
  if (player.IsRiding()) return !TutorialManagerOld::TuturialWorking();
  // Checked again because `nearCar` may be a search old, and the vehicle may have been taken or
  // driven off since.
  return !player.carIWantGet && nearCar && IsOpen(*nearCar) && WayTo(*nearCar, distance);
}

/// To its bodywork; none if that is farther away or hidden. Past people: one who walks by takes no vehicle away.
std::optional<float> PlayerAreaBehavior::WayTo(const EntityBehavior& vehicle, float reach) const {
  using namespace GameLayers;
  const LayerMask layerCheckCar = Layers::Queried() & ~Of(OwnPlayer, CarHit, Water);  // who swims looks through it
  const Vector3 eyes = object.Position() + Vector3::Up, way = vehicle.object.Position() + Vector3::Up - eyes;
  // Two limits apply: the middle of the vehicle must be within its own `distanceFindCar`, and its
  // bodywork within `reach`.
  if (way.Length() > vehicle.distanceFindCar) return std::nullopt;
  for (const RayHit& hit : Physics::CastRayThrough(eyes, way, std::min(way.Length(), reach), layerCheckCar)) {
    const Ref<Mortal> who = hit.collider->object.FindAbove<Mortal>();
    if (who.Get() == &vehicle) return hit.distance;
    // A wall or another vehicle ends the search; any other Mortal is looked through. This needs
    // the hits in order, the nearest first.
    if (!who || dynamic_cast<EntityBehavior*>(who.Get())) return std::nullopt;
  }
  return std::nullopt;
}
