#include "content/scenes/city/Plan.h"
#include "content/world/Fittings.h"
#include "engine/core/Scenes.h"
#include "support/TestCatalogue.h"
#include "support/Walker.h"

GAME_TEST(Shore, NobodySwimsUnderTheLighthousesBeach) {
  MountContent();
  OpenCatalogue();
  Scenes::Load("Level1");
  Steps(2);
  Walker walker(JoinMatch());
  const Vector3 beach{CityPlan::Street(5), -2, -CityPlan::shore - 12 - 56 - ferryLength - 30.6f};
  for (const float side : {-1.0f, 1.0f}) {
    walker.PutAt(beach + Vector3::Right * (side * 14), -90 * side);
    ASSERT_EQ(walker.motor.playerState, PlayerState::Swimming);
    walker.Push({0, 1}, 4);
    EXPECT_GT(side * (walker.Place().x - beach.x), 9);
  }
}
