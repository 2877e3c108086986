#include "tours/twins/Twins.h"

TEST(Tour, TwinsInDeathmatch) {
  LiveAsTwins({.name = "TwinsInDeathmatch",
               .start = {.mode = TypeGame::deathmath},
               .ground = {3.6f, 0.1f, -2},
               .moments = UsualMoments() + MomentsAtSea({0, -1.5f, 36}) + MomentsInRounds()});
}

TEST(Tour, TwinsInTeams) {
  LiveAsTwins({.name = "TwinsInTeams",
               .start = {.mode = TypeGame::TDM},
               .ground = {3.6f, 0.1f, -2},
               .moments = UsualMoments() + MomentsAtSea({0, -1.5f, 36}) + MomentsInRounds()});
}

/// The dead watch their mates.
TEST(Tour, TwinsInAssault) {
  LiveAsTwins({.name = "TwinsInAssault",
               .start = {.mode = TypeGame::TDM},
               .ground = {3.6f, 0.1f, -2},
               .moments = UsualMoments() + MomentsAtSea({0, -1.5f, 36}) + MomentsInRounds(),
               .rule = "IslandAssault",
               .hasMates = true});
}

TEST(Tour, TwinsInTheCity) {
  LiveAsTwins({.name = "TwinsInTheCity",
               .start = {.scene = "Level1", .mode = TypeGame::normal},
               .ground = {0, 0.1f, 0},
               .moments = UsualMoments() + MomentsInVehicles()});
}
