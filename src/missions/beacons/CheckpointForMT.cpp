/*
 * Shows a checkpoint as hidden, waiting or active, and tells the MissionTargetCheckpoint above it
 * when the right visitor enters the active one. SetStateCheckpoint switches the looks and the
 * collider together, OnTriggerEnter leaves the choice of visitor to IsMeantFor, and SetArrowTarget
 * turns an arrow towards the next checkpoint.
 */
#include "missions/beacons/CheckpointForMT.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/map/MapItem.h"
#include "foundation/MapTypes.h"
#include "hud/Showing.h"
#include "hud/markers/PointerPanel.h"
#include "lobby/controllerMenu.h"
#include "missions/story/MissionTargetCheckpoint.h"
#include "vehicles/cars/CarBehavior.h"
#include "vehicles/helicopters/HelicopterBehavior.h"

DESCRIBE(CheckpointForMT, Component) {
  FIELD(curState);
  FIELD(noActiveObj).Required();
  FIELD(activeObj).Required();
  FIELD(arrow);
  FIELD(bigArrow);
  FIELD(colliderMT);
}

void CheckpointForMT::Wake() {
  curMTCheckpoint = object.FindAbove<MissionTargetCheckpoint>();
  if (!colliderMT) colliderMT = object.Find<Collider>();
  activeObj->Find<MapItem>()->type = MapTypes::BlueGate;
  noActiveObj->Find<MapItem>()->type = MapTypes::RedGate;
  // In the lobby it stays hidden, whatever state content gave it.
  SetStateCheckpoint(controllerMenu::thisScript ? stateCP::hide : curState);
}

void CheckpointForMT::SetStateCheckpoint(stateCP state) {
  curState = state;
  const bool isNext = state == stateCP::showAndActiv;
  object.SetActive(state != stateCP::hide);
  if (isNext && curMTCheckpoint->pointer) curMTCheckpoint->pointer->SetNewTargetVector(object.Position());
  // Only the active checkpoint can be entered; one that merely shows itself lets everybody through
  // unnoticed.
  colliderMT->SetEnabled(isNext);
  noActiveObj->SetActive(state == stateCP::show);
  activeObj->SetActive(isNext);
}

void CheckpointForMT::OnTriggerEnter(Collider& other) {
  if (curState == stateCP::showAndActiv && curMTCheckpoint && IsMeantFor(other))
    curMTCheckpoint->OnChangeCheckPoint(*this);
}

bool CheckpointForMT::IsMeantFor(const Collider& visitor) const {
  // The collider may belong to a part of the visitor, so the search goes upwards to the object
  // that stands for the whole.
  const Ref<SynchronizedGameObject> who = visitor.object.FindAbove<SynchronizedGameObject>();
  if (!who) return false;
  const EntityForMT wanted = curMTCheckpoint->triggerTarget;
  if (wanted == EntityForMT::player) return bool(who->object.Find<PlayerBehavior>());
  const Ref<EntityBehavior> vehicle = who->object.Find<EntityBehavior>();
  // An empty vehicle that rolls in does not count.
  if (!vehicle || !vehicle->haveDriver()) return false;
  // A tank is a car with carWithWeapon set, so that a visitor never fits both `car` and `tank`.
  const bool isCar = bool(who->object.Find<CarBehavior>());
  switch (wanted) {
    case EntityForMT::car:
      return isCar && !vehicle->carWithWeapon;
    case EntityForMT::tank:
      return isCar && vehicle->carWithWeapon;
    case EntityForMT::helic:
      return bool(who->object.Find<HelicopterBehavior>());
    case EntityForMT::allCarBoat:
      return isCar;
    default:
      return vehicle->Type == CarType::Boat;
  }
}

void CheckpointForMT::SetArrowTarget(Vector3 previousPoint, Vector3 targetPoint) {
  const Vector3 place = object.Position();
  const bool isLast = !arrow || !bigArrow || targetPoint == Vector3::Zero;
  // The angle at this checkpoint between the way back and the way on: 180 is straight ahead, 120
  // still a gentle bend, 90 a sharp turn. The first checkpoint has no way back and is never sharp.
  const bool isSharp = previousPoint != Vector3::Zero && Angle(previousPoint - place, targetPoint - place) < 110;
  SetShown(arrow, !isLast && !isSharp);
  SetShown(bigArrow, !isLast && isSharp);
  // Has to come before the arrows are used, as either of them may be missing.
  if (isLast) return;
  arrow->LookAt(targetPoint);
  bigArrow->LookAt(targetPoint);
}
