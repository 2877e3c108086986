#pragma once

#include "content/scenes/city/Lot.h"

/// What spans a street, from kerb to kerb. `road` stands in its middle; left and right are the pavements.
namespace City {

void Bunting(const Lot& road);
void PaperLanterns(const Lot& road);
void PipeBridge(const Lot& road);
void StringOfLamps(const Lot& road);
/// With a load that hangs over the traffic.
void Gantry(const Lot& road);
void RacingArch(const Lot& road);
void CamouflageNet(const Lot& road);

}  // namespace City
