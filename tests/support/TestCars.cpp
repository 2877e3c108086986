/*
 * Puts vehicles into the running game and the local player at the wheel. ParkVehicle copies a
 * model under a given view number, and ParkCar narrows the result to a car. DriveOffline joins the
 * steps: it opens an offline match, parks the car, asks for the seat and lets half a second pass
 * before it returns.
 */
#include "support/TestCars.h"

#include "catalogue/products/ProductConfig.h"
#include "engine/core/content/Content.h"

std::vector<std::string> CatalogueVehicles(const std::function<bool(CarType)>& isMeant) {
  std::vector<std::string> ids;
  for (const Ref<EntityBehavior>& model : Resources::LoadAll<EntityBehavior>("Cars/PrivateCars")) {
    if (!isMeant(model->Type)) continue;
    // The size of the literal counts its closing zero, 17 in all, which also cuts the slash:
    // "Cars/PrivateCars/Van" becomes "Van".
    ids.push_back(Resources::PathOf(model->object).substr(std::size("Cars/PrivateCars")));
    EXPECT_TRUE(ProductConfig::GetProduct(ids.back())) << ids.back();
  }
  return ids;
}

EntityBehavior& ParkVehicle(const std::string& id, Vector3 place, int view) {
  // Runs before the copy wakes. The group's view gets a number of its own, 1501 for view 501.
  const auto makePublic = [&](SceneObject& car) {
    car.Find<EntityBehavior>()->privateCar = false;
    car.Find<NetView>()->number = view;
    car.Find<EntityBehavior>()->netViewGroup->number = view + 1000;
  };
  const std::string folder = id.starts_with("Helicopter") ? "Cars/" : "Cars/PrivateCars/";
  const SceneObject& model = *Resources::Load<SceneObject>(folder + id);
  return *Copy(model, {.position = place, .beforeWaking = makePublic}).Find<EntityBehavior>();
}

// Throws std::bad_cast for a vehicle that is no CarBehavior.
CarBehavior& ParkCar(const std::string& id, Vector3 place, int view) {
  return dynamic_cast<CarBehavior&>(ParkVehicle(id, place, view));
}

CarBehavior& CarOfView(int view) { return *NetView::Find(view)->object.Find<CarBehavior>(); }

void AskForSeat(EntityBehavior& vehicle) {
  PlayerBehavior::MyPlayer()->CanIGetinCar(PlayerBehavior::ID(), vehicle.viewId());
}

void WalkOffline() {
  PlayOffline(TypeGame::normal);
  Pass(0.5f);
}

CarBehavior& DriveOffline(const std::string& id, Vector3 place) {
  WalkOffline();
  CarBehavior& car = ParkCar(id, place);
  AskForSeat(car);
  Pass(0.5f);
  return car;
}
