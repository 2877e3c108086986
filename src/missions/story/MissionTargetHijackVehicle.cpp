#include "missions/story/MissionTargetHijackVehicle.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/network/Network.h"
#include "hud/markers/PointerController.h"
#include "hud/markers/PointerPanel.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE(MissionTargetHijackVehicle, MissionTargetBase) {
  FIELD(vehicleName).Required();
  FIELD(privateCar);
  FIELD(vehiclePosition);
  FIELD(vehicleRotation);
}

bool MissionTargetHijackVehicle::OnStartTarget() {
  if (!MissionTargetBase::OnStartTarget()) return false;
  _bringing = StartRoutine(BringVehicle());
  return true;
}

Routine MissionTargetHijackVehicle::BringVehicle() {
  if (loadedCar && !loadedCar->isDead()) {
    PutVehicleBack();
  } else {
    const std::string path = Join("Cars/", privateCar ? "PrivateCars/" : "", vehicleName);
    const auto load = Resources::LoadLater(path);
    co_await load;
    if (!load->Get<EntityBehavior>()) {
      Log::Error("A mission asks for \"", path, "\", which is no vehicle");
      co_return;
    }
    MakeVehicle(path);
  }
  if (PointerController::instance) pointer = PointerController::instance->AddPointer(vehiclePosition, {});
}

void MissionTargetHijackVehicle::MakeVehicle(const std::string& path) {
  RemoveLeftVehicles();
  const Quaternion rotation = Quaternion::Euler(vehicleRotation);
  loadedCar = Network::Create(path, vehiclePosition, rotation).Find<EntityBehavior>();
  loadedCar->privateCar = false;
  loadedCar->initialPosition = vehiclePosition;
  loadedCar->initialRotation = rotation;
}

/// An earlier mission's vehicle, or its wreck, would come back to the same place.
void MissionTargetHijackVehicle::RemoveLeftVehicles() const {
  for (const Ref<EntityBehavior>& left : Scenes::FindAll<EntityBehavior>(Among::All))
    if (left->initialPosition == vehiclePosition && left->playersCount() == 0) Network::Destroy(left->object);
}

void MissionTargetHijackVehicle::PutVehicleBack() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (me && me->CurrentCar() == loadedCar) me->GetOutOfCar(false);
  loadedCar->object.SetPose(vehiclePosition, Quaternion::Euler(vehicleRotation));
}

void MissionTargetHijackVehicle::OnUpdateTarget() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!_bringing.IsRunning() && loadedCar && me && me->CurrentCar() == loadedCar) CompleteTarget();
}

void MissionTargetHijackVehicle::OnStopTarget() {
  MissionTargetBase::OnStopTarget();
  Drop(pointer);
}
