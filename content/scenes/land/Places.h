#pragma once

#include "content/scenes/city/Lot.h"
#include "content/scenes/land/Plan.h"

/// What stands on the land. Every house can be entered, and has a floor where loot lies.
namespace Land {

/// Large places are built in parts, which are loaded one after the other.
int PartsOf(LandPlan::Site site);
/// `lot` stands in its middle.
void BuildPlace(const Lot& lot, LandPlan::Site site, int part);
void BuildBridge(const Lot& lot, const LandPlan::Bridge& bridge);
/// All that is outside of the places on that ground: woods, and what gives cover between them.
void BuildWilds(Masonry& wilds, const Rect& ground);

}  // namespace Land
