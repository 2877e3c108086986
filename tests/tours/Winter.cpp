/*
 * Walks from a street without snow into one where it falls and counts the flakes.
 */
#include "combatants/player/PlayerBehavior.h"
#include "content/scenes/city/Plan.h"
#include "engine/picture/renderers/Particles.h"
#include "support/Tour.h"
#include "support/TourStreets.h"
#include "world/atmosphere/Snow.h"

namespace {

int Flakes() {
  const Ref<SnowController> snow = Scenes::Find<SnowController>();
  // Without a controller in the scene the count is zero too, so the check at the start holds
  // either way.
  return snow ? snow->object.Find<Particles>()->Count() : 0;
}

}  // namespace

TOUR(Winter) {
  Player ada = tour.Veteran({.scene = "Level1"});
  EXPECT_EQ(ada.Ask(Flakes), 0);
  WalkThroughStreets(ada, CityPlan::WalkAround(2, 6)[2]);
  tour.Wait(6);
  EXPECT_GT(ada.Ask(Flakes), 500);
  ada.TurnTo(CityPlan::BlockMiddle(1, 7) + Vector3::Up * 4);
  ada.Picture("suburb");
}
