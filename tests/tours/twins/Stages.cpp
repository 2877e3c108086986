/*
 * Each test describes one stage, and LiveAsTwins does the rest: it draws sequences of 3 to 8
 * moments from the stage's pool, lets Ada live through them, and then compares her and Bob with
 * Cleo on the stage's ground. A stage differs from the next in its scene, mode, ground and pool,
 * and where a mode needs it, in a fixed rule, mates, a function that sorts out teams or things, or
 * a Cleo who is there from the beginning. Live finds moments by name, so a name has to be unique
 * within its pool.
 */
#include "combatants/player/PlayerBehavior.h"
#include "content/scenes/city/Plan.h"
#include "engine/network/NetView.h"
#include "engine/network/Room.h"
#include "engine/physics/RigidBody.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/teams/TeamController.h"
#include "modes/boostball/BoostballBall.h"
#include "modes/boostball/BoostballCotroller.h"
#include "modes/critterra/CritterraBehaviour.h"
#include "modes/critterra/CritterraController.h"
#include "modes/critterra/DocStantion.h"
#include "modes/zombies/TeamControllerForZombie.h"
#include "modes/zombies/ZombieController.h"
#include "support/TourDriving.h"
#include "support/TourFighting.h"
#include "tours/twins/Twins.h"

TEST(Tour, TwinsInDeathmatch) {
  // On foot the three are put 1.8 apart along x, so here Ada stands at 3.6, Bob at 5.4 and Cleo at
  // 7.2. All then turn toward higher z, so the ground has to be free that way too.
  LiveAsTwins({.start = {.mode = TypeGame::deathmath},
               .ground = {3.6f, 0.1f, -2},
               .moments = UsualMoments() + MomentsAtSea({0, -1.5f, 36}) + MomentsInRounds()});
}

TEST(Tour, TwinsInTeams) {
  LiveAsTwins({.start = {.mode = TypeGame::TDM},
               .ground = {3.6f, 0.1f, -2},
               .moments = UsualMoments() + MomentsAtSea({0, -1.5f, 36}) + MomentsInRounds()});
}

/// The dead watch their mates.
TEST(Tour, TwinsInAssault) {
  // Bob sets the rule right after he has made the room, before Ada, Dan and Eve come into it.
  LiveAsTwins({.start = {.mode = TypeGame::TDM},
               .ground = {3.6f, 0.1f, -2},
               .moments = UsualMoments() + MomentsAtSea({0, -1.5f, 36}) + MomentsInRounds(),
               .rule = "IslandAssault",
               .hasMates = true});
}

/// Dan is the zombie. All others are human, or they would have nothing in common.
TEST(Tour, TwinsAmongZombies) {
  LiveAsTwins({.start = {.scene = "pvp8_hospital", .mode = TypeGame::Zombie},
               .ground = {-1, 0.1f, 0},
               .moments = UsualMoments() + MomentsInRounds(),
               .hasMates = true,
               .arrange = [] {
                 // This runs in the game of every player, and not just once: at the start, before
                 // Cleo joins, and again when the three stand together. Only that last run can put
                 // her among the humans.
                 TeamController& teams = *TeamController::OfMatch();
                 // The limits are set before anybody moves and fit the split below: one place for
                 // Dan, and ten for Ada, Bob, Eve and later Cleo.
                 teams.SetMaxCountInEachTeam(1, 10);
                 for (const Ref<PlayerBehavior>& player : GameController::Players())
                   teams.ChangeTeamFromMaster(player->ownerId(), player->nick() == "Dan" ? Team::One : Team::Two);
               }});
}

/// Dan and Eve are the last humans, as whoever comes late is a zombie.
TEST(Tour, TwinsInTheInfection) {
  // The kept sequence speaks of moments by their names. Live throws on a name that the pool lacks,
  // so whoever renames a moment has to change it here as well.
  LiveAsTwins({.start = {.scene = "pvp11_Zombie", .mode = TypeGame::Zombie},
               .ground = {0, 0.1f, 0},
               .moments = UsualMoments() + MomentsInRounds(),
               .hasMates = true,
               .arrange =
                   [] {
                     TeamControllerForZombie& teams = *ZombieController::instance->teamController;
                     // Ada, Bob and Cleo all fall to Team::One, so the comparison is between
                     // zombies only.
                     for (const Ref<PlayerBehavior>& player : GameController::Players())
                       teams.ChangeTeamFromMaster(
                           player->ownerId(), player->GetIdParticipant(),
                           player->nick() == "Dan" || player->nick() == "Eve" ? Team::Two : Team::One);
                   },
               .kept = {"is alone as the link of Bob breaks, starts anew, loses the link"}});
}

TEST(Tour, TwinsInTheChase) {
  LiveAsTwins({.start = {.scene = "cr_1", .mode = TypeGame::CopsAndRobbers},
               .ground = {1.2f, 0.1f, -33},
               .moments = UsualMoments() + MomentsInRounds()});
}

/// They are compared where no traffic pushes them.
TEST(Tour, TwinsInTheCity) {
  // The ground is given from the plaza, so it moves along with the plan. If Ada's last moment
  // leaves her in a vehicle, CalmDown gets her out with E before she is put here.
  LiveAsTwins({.start = {.scene = "Level1", .mode = TypeGame::normal},
               .ground = CityPlan::plaza + Vector3{-5, 0.1f, 2},
               .moments = UsualMoments() + MomentsInVehicles()});
}

TEST(Tour, TwinsInMechBattle) {
  LiveAsTwins({.start = {.scene = "mech1_avenue", .mode = TypeGame::MechdropV2},
               .ground = {0, 0.1f, 72},
               .moments = UsualMoments() + MomentsInRounds()});
}

TEST(Tour, TwinsAmongFlags) {
  LiveAsTwins({.start = {.mode = TypeGame::TDM},
               .ground = {3.6f, 0.1f, -2},
               .moments = UsualMoments() + MomentsInRounds(),
               .rule = "IslandFlags"});
}

TEST(Tour, TwinsOnSkyIslands) {
  LiveAsTwins({.start = {.scene = "sky1_islands", .mode = TypeGame::SkyBlock},
               .ground = {-2, 0.1f, 41},
               .moments = UsualMoments() + MomentsInRounds(),
               .rule = "SkyBlocks"});
}

TEST(Tour, TwinsInTheHunt) {
  // Only moves Ada, first onto a creature and then to the dock of her own team; catching and
  // delivering are left to the game.
  const auto deliver = [](Story& story) {
    story.ada.Read([] {
      // The list may be empty at that moment. She then stays where she is and visits the dock all
      // the same, which does no harm to the sequence.
      const auto& free = CritterraController::instance->actualCritterras;
      if (!free.empty()) PlayerBehavior::MyPlayer()->object.SetPosition(free.front()->object.Position());
    });
    // Without this second the move to the dock would follow before the game has run with her at
    // the creature.
    story.tour.Wait(1);
    story.ada.Read([] {
      const CritterraController& hunt = *CritterraController::instance;
      const auto& dock = TDMManager::MyTeam() == Team::One ? hunt._redDocStantion : hunt._blueDocStantion;
      // The point is local to the dock, so the 1.5 of distance holds whichever way the dock is
      // turned.
      PlayerBehavior::MyPlayer()->object.SetPosition(dock->object.PointToWorld({0, 0.1f, -1.5f}));
    });
    story.tour.Wait(1);
  };
  LiveAsTwins({.start = {.scene = "critter1_glade", .mode = TypeGame::Critterra},
               .ground = {0, 0.1f, 0},
               .moments = UsualMoments() + MomentsInRounds() + Moments{{"brings a creature home", deliver}}});
}

TEST(Tour, TwinsInRace) {
  // As the stage is closed, Cleo comes before the first moment, and the pool takes
  // MomentsOfStayers in place of the usual ones: Ada could not come back in either.
  LiveAsTwins({.start = {.scene = "race1_valley", .mode = TypeGame::race},
               .ground = {41, 0.3f, -107},
               .moments = MomentsOfStayers() + MomentsOfDrivers() +
                          Moments{{"gets on", [](Story& story) { RushToNextPoint(story.tour, {story.ada}); }}},
               .isClosed = true});
}

/// A ball that still rolls could send everybody back to the starts.
TEST(Tour, TwinsInBallGame) {
  LiveAsTwins({.start = {.scene = "ball1_stadium", .mode = TypeGame::Boostball},
               .ground = {-27, 0.3f, -31},
               .moments = UsualMoments() + MomentsInRounds() + MomentsOfDrivers(),
               .arrange = [] {
                 const BoostballBall& ball = *BoostballCotroller::instance->boostballBall;
                 // The function runs in each game, but only the one that owns the ball may move
                 // it; the others leave it alone.
                 if (!ball.ballView->IsMine()) return;
                 ball.object.SetPosition({0, ball.object.Position().y, 0});
                 // Both the speed and the spin have to go, or the ball would roll away from the
                 // place it has just been given.
                 ball.ballRigidbody->SetVelocity({});
                 ball.ballRigidbody->SetAngularVelocity({});
               }});
}

/// After a round they would part, as each has a room of its own.
TEST(Tour, TwinsInTankBattle) {
  LiveAsTwins({.start = {.scene = "tank1_ridge", .mode = TypeGame::tanks},
               .ground = {-7, 0.3f, -5},
               .moments = UsualMoments() + MomentsOfDrivers()});
}

TEST(Tour, TwinsAmongRobots) {
  LiveAsTwins({.start = {.scene = "mech2_quarry", .mode = TypeGame::WalkingRobots},
               .ground = {-27, 0.3f, -11},
               .moments = UsualMoments() + MomentsInRounds() + MomentsOfDrivers()});
}

/// Who is killed there is out.
TEST(Tour, TwinsInRoyale) {
  Moments moments = MomentsOfStayers();
  // Works on a copy of the pool. The match is by name, so if that moment were renamed nothing
  // would be erased, and no error would tell.
  std::erase_if(moments, [](const Moment& moment) { return moment.name == "is killed"; });
  // This mode begins in BeginInTheSky, which brings all three by one plane and looks at neither
  // rule, hasMates nor isClosed.
  LiveAsTwins({.start = {.mode = TypeGame::Brawlfields}, .ground = {-212, 0.3f, 100}, .moments = moments});
}
