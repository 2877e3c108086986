#include "combatants/player/PlayerBehavior.h"
#include "engine/network/Room.h"
#include "match/teams/TeamController.h"
#include "support/TourFighting.h"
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

/// Dan is the zombie. All others are human, or they would have nothing in common.
TEST(Tour, TwinsAmongZombies) {
  LiveAsTwins({.name = "TwinsAmongZombies",
               .start = {.scene = "pvp8_hospital", .mode = TypeGame::Zombie},
               .ground = {-1, 0.1f, 0},
               .moments = UsualMoments() + MomentsInRounds(),
               .hasMates = true,
               .arrange = [] {
                 TeamController& teams = *TeamController::OfMatch();
                 teams.SetMaxCountInEachTeam(1, 10);
                 teams.ChangeTeamFromMaster(CharacterOf("Bob").ownerId(), Team::Two);
               }});
}

TEST(Tour, TwinsInTheChase) {
  LiveAsTwins({.name = "TwinsInTheChase",
               .start = {.scene = "cr_1", .mode = TypeGame::CopsAndRobbers},
               .ground = {0, 0.1f, -33},
               .moments = UsualMoments() + MomentsInRounds()});
}

TEST(Tour, TwinsInTheCity) {
  LiveAsTwins({.name = "TwinsInTheCity",
               .start = {.scene = "Level1", .mode = TypeGame::normal},
               .ground = {0, 0.1f, 0},
               .moments = UsualMoments() + MomentsInVehicles()});
}

TEST(Tour, TwinsInMechBattle) {
  LiveAsTwins({.name = "TwinsInMechBattle",
               .start = {.scene = "mech1_avenue", .mode = TypeGame::MechdropV2},
               .ground = {0, 0.1f, 72},
               .moments = UsualMoments() + MomentsInRounds()});
}
