#pragma once

#include "content/scenes/city/Lot.h"

/// Vehicles that only stand there. None is a car, so that nobody takes one for something to drive.
namespace City {

/// Eight metres long.
void Lorry(const Lot& lot, const Color& cab, std::string_view lettering);
void Ambulance(const Lot& lot);
void Forklift(const Lot& lot);
/// These lie in the water at the height of their lot.
void FishingBoat(const Lot& lot);
void SailingBoat(const Lot& lot);

}  // namespace City
