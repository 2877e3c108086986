/*
 * Hands each block to the builder of its district's look, with column and row passed on as they
 * came, counted within the district.
 */
#include "content/scenes/city/Districts.h"

namespace City {

void BuildLot(const Lot& lot, CityPlan::Look look, int column, int row) {
  using enum CityPlan::Look;
  // There is no default: a look without a case here would leave its block with streets only.
  switch (look) {
    case Beach:
      return BuildBeach(lot, column, row);
    case Harbour:
      return BuildHarbour(lot, column, row);
    case OldTown:
      return BuildOldTown(lot, column, row);
    case Towers:
      return BuildTowers(lot, column, row);
    case Works:
      return BuildWorks(lot, column, row);
    case Hospital:
      return BuildHospital(lot, column, row);
    case Lanterns:
      return BuildLanterns(lot, column, row);
    case Stadium:
      return BuildStadium(lot, column, row);
    case Suburb:
      return BuildSuburb(lot, column, row);
    case Park:
      return BuildPark(lot, column, row);
    case Barracks:
      return BuildBarracks(lot, column, row);
  }
}

}  // namespace City
