#pragma once

#include "content/scenes/city/Lot.h"
#include "content/scenes/city/Plan.h"

namespace City {

/// The lot of a block, with the middle of which `lot` stands. Column and row count within the district.
void BuildLot(const Lot& lot, CityPlan::Look look, int column, int row);
/// Its pavement, and its half of the roads around it.
void BuildStreets(const Lot& lot, CityPlan::Look look);
/// All that lies outside of the outer streets; `lot` stands in the middle of the city.
void BuildShore(const Lot& lot);

// What BuildLot chooses from: a file each, in districts/.
void BuildBeach(const Lot& lot, int column, int row);
void BuildHarbour(const Lot& lot, int column, int row);
void BuildOldTown(const Lot& lot, int column, int row);
void BuildTowers(const Lot& lot, int column, int row);
void BuildWorks(const Lot& lot, int column, int row);
void BuildHospital(const Lot& lot, int column, int row);
void BuildLanterns(const Lot& lot, int column, int row);
void BuildStadium(const Lot& lot, int column, int row);
void BuildSuburb(const Lot& lot, int column, int row);
void BuildPark(const Lot& lot, int column, int row);
void BuildBarracks(const Lot& lot, int column, int row);

}  // namespace City
