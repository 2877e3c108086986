#pragma once

#include "support/TestMatch.h"
#include "vehicles/cars/CarBehavior.h"

/// The ids of all that a player can own and that one finds: every test of handling goes through them.
std::vector<std::string> CatalogueVehicles(const std::function<bool(CarType)>& isMeant);
/// A vehicle of the catalogue, or a helicopter, as a level has it. Each game of a room makes its own, with the same
/// view.
EntityBehavior& ParkVehicle(const std::string& id, Vector3 place, int view = 501);
CarBehavior& ParkCar(const std::string& id, Vector3 place, int view = 501);
CarBehavior& CarOfView(int view = 501);
/// The local player asks for a seat.
void AskForSeat(EntityBehavior& vehicle);
/// Opens an offline match, with the local player on his feet.
void WalkOffline();
/// The same, at the wheel of that vehicle.
CarBehavior& DriveOffline(const std::string& id, Vector3 place = {0, 0, -400});
