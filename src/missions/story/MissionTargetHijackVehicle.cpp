/*
 * Provides a vehicle for a step that is done when the player sits in it, and keeps it usable for
 * the steps after. OnStartTarget starts a routine that loads and makes the vehicle, or puts back
 * the one there is, and then points it out. Later, MissionTargetCheckpoint calls LeadBack and
 * StopLeading as he loses and regains it, and SeatPlayer sets him into it afresh. _bringing holds
 * the routine that brings or replaces the vehicle; while it runs, the step can't complete.
 */
#include "missions/story/MissionTargetHijackVehicle.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/network/Network.h"
#include "hud/markers/PointerController.h"
#include "hud/markers/PointerPanel.h"
#include "match/GameController.h"
#include "vehicles/cars/CarBehavior.h"

DESCRIBE(MissionTargetHijackVehicle, MissionTargetBase) {
  FIELD(vehicleName).Required();
  FIELD(privateCar);
  FIELD(vehiclePosition);
  FIELD(vehicleRotation);
}

bool MissionTargetHijackVehicle::OnStartTarget() {
  // TargetIsComplete is false for this kind, so the base call marks the step as started;
  // completion comes from OnUpdateTarget.
  if (!MissionTargetBase::OnStartTarget()) return false;
  _bringing = StartRoutine(BringVehicle());
  return true;
}

Routine MissionTargetHijackVehicle::BringVehicle() {
  if (loadedCar && !loadedCar->isDead()) {
    PutVehicleBack();
  } else {
    const auto load = Resources::LoadLater(Path());
    co_await load;
    if (!load->Get<EntityBehavior>()) {
      Log::Error("A mission asks for \"", Path(), "\", which is no vehicle");
      co_return;
    }
    MakeVehicle();
  }
  PointOut();
}

void MissionTargetHijackVehicle::PointOut() {
  // Does nothing while there is a pointer, so LeadBack may call it in each frame.
  if (!pointer && PointerController::instance)
    pointer = PointerController::instance->AddPointer(Ref(loadedCar->object), PointerController::LookOnMap("car"));
}

std::string MissionTargetHijackVehicle::Path() const {
  return Join("Cars/", privateCar ? "PrivateCars/" : "", vehicleName);
}

void MissionTargetHijackVehicle::MakeVehicle() {
  RemoveLeftVehicles();
  const Quaternion rotation = Quaternion::Euler(vehicleRotation);
  loadedCar = Network::Create(Path(), FreePlace(), rotation).Find<EntityBehavior>();
  loadedCar->privateCar = false;
  // Stays the wanted place even where FreePlace chose another one, because RemoveLeftVehicles
  // recognises a vehicle by this exact position.
  loadedCar->initialPosition = vehiclePosition;
  loadedCar->initialRotation = rotation;
  if (const Ref<CarBehavior> car = loadedCar->object.Find<CarBehavior>()) car->isNeeded = true;
}

/// An earlier mission's vehicle, or its wreck, would come back to the same place.
void MissionTargetHijackVehicle::RemoveLeftVehicles() const {
  // A vehicle with somebody in it is left alone.
  for (const Ref<EntityBehavior>& left : Scenes::FindAll<EntityBehavior>(Among::All))
    if (left->initialPosition == vehiclePosition && left->playersCount() == 0) Network::Destroy(left->object);
}

void MissionTargetHijackVehicle::PutVehicleBack() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  // If he kept his seat, IsDriven would hold and a starting step would be done at once.
  if (me && me->CurrentCar() == loadedCar) me->GetOutOfCar(false);
  loadedCar->object.SetPose(FreePlace(), Quaternion::Euler(vehicleRotation));
}

/// Along the kerb, where no other one is parked.
Vector3 MissionTargetHijackVehicle::FreePlace() const {
  constexpr float length = 6;
  const Vector3 along = Quaternion::Euler(vehicleRotation) * Vector3::Forward * length;
  const auto isFree = [&](Vector3 place) {
    return std::ranges::none_of(GameController::instance->arrAllCar, [&](const Ref<EntityBehavior>& other) {
      return other && other != loadedCar && !other->object.IsDying() &&
             Distance(other->object.Position(), place) < length;
    });
  };
  // Tries offsets of 0, -6, 6, -12 and 12 along the vehicle's forward direction and takes the
  // first with no other vehicle nearer than 6. With one parked 4 ahead of the wanted place, the
  // spot 6 behind is 10 away from it and is taken. If all five are occupied, the wanted place is
  // used after all.
  for (const float lengths : {0, -1, 1, -2, 2})
    if (const Vector3 place = vehiclePosition + along * lengths; isFree(place)) return place;
  return vehiclePosition;
}

bool MissionTargetHijackVehicle::IsDriven() const {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  return loadedCar && me && me->CurrentCar() == loadedCar;
}

void MissionTargetHijackVehicle::OnUpdateTarget() {
  if (!_bringing.IsRunning() && IsDriven()) CompleteTarget();
}

// --- Once it was his ---

void MissionTargetHijackVehicle::LeadBack() {
  // This is called in each frame of the loss, so without the check each frame of the wait would
  // start one more replacement.
  if (_bringing.IsRunning()) return;
  if (loadedCar && !loadedCar->isDead()) PointOut();
  else _bringing = StartRoutine(ReplaceWreck());
}

Routine MissionTargetHijackVehicle::ReplaceWreck() {
  // The new vehicle is pointed out by the next LeadBack after this routine has ended.
  co_await Seconds(4);  // it may still blow up
  MakeVehicle();
}

void MissionTargetHijackVehicle::StopLeading() {
  // Also calls off a replacement that is still waiting.
  _bringing.Stop();
  Drop(pointer);
}

void MissionTargetHijackVehicle::SeatPlayer() {
  StopLeading();
  _boarding.Stop();
  _boarding = StartRoutine(Board());
}

Routine MissionTargetHijackVehicle::Board() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me) co_return;
  me->GetOutOfCar(false);
  if (loadedCar && !loadedCar->isDead()) {
    loadedCar->reset();
    PutVehicleBack();
  } else {
    MakeVehicle();
  }
  me->object.SetPosition(loadedCar->object.PointToWorld({-2, 0.2f, 0}));
  // Asks for the seat every half second until he sits in it, and gives up if he dies or if he or
  // the vehicle is gone.
  for (; me && !me->isDead() && loadedCar && !IsDriven(); co_await Seconds(0.5))
    me->CanIGetinCar(PlayerBehavior::ID(), loadedCar->viewId());
}

void MissionTargetHijackVehicle::OnStopTarget() {
  MissionTargetBase::OnStopTarget();
  Drop(pointer);
}
