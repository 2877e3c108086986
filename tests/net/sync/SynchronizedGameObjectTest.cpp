/*
 * Checks who commands a shared object and how it behaves just after a jump. Beacon counts calls
 * that are accepted from the owner alone, which makes ownership visible from the other game. The
 * first test hands a car to a driver of another game and releases it; the second follows the
 * teleport distance of a view through time.
 */
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/network/TransformView.h"
#include "foundation/storage/settings.h"
#include "net/sync/SynchronizedGameObject.h"
#include "support/TestRooms.h"

namespace {

class Beacon : public SynchronizedGameObject {
 public:
  int lights = 0;
  void Light() { ++lights; }
};
DESCRIBE(Beacon, SynchronizedGameObject) { REMOTE(Light, From::Owner); }

void RegisterBeacon() {
  settings::SetOfflineMode(false);
  Resources::Register("Beacon", [] {
    SceneObject& root = SceneObject::CreateTemplate("Beacon");
    Resources::Add("Beacon", root);
    root.Add<NetView>();
    root.Add<Beacon>();
  });
}

// The view must exist in the game that is asking, as the result is used unchecked.
Beacon& Find(int view) { return *NetView::Find(view)->object.Find<Beacon>(); }

}  // namespace

TEST(SynchronizedGameObject, FollowsItsDriverToHisOwnerOnEveryCopy) {
  TestRooms rooms(2);
  for (int game : {0, 1}) rooms.In(game, RegisterBeacon);
  rooms.Gather();
  // Answers the view's number, because that names the object in both games, while a reference
  // would hold in one.
  const auto create = [] { return Network::Create("Beacon", {}, Quaternion::Identity).Find<Beacon>()->viewId(); };
  const int car = rooms.Ask(0, create);
  const int driver = rooms.Ask(1, create);
  rooms.Step(2);

  for (int game : {0, 1}) rooms.In(game, [&] { Find(car).GetControll(Find(driver)); });
  EXPECT_FALSE(rooms.Ask(0, [&] { return Find(car).isMine(); }));
  EXPECT_TRUE(rooms.Ask(1, [&] { return Find(car).isMine(); }));

  rooms.In(0, [&] { Find(car).RPC("Light", To::All); });  // not his any more
  rooms.In(1, [&] { Find(car).RPC("Light", To::All); });
  rooms.Step(2);
  EXPECT_EQ(rooms.Ask(0, [&] { return Find(car).lights; }), 1);

  rooms.In(1, [&] {
    Find(car).GetControll(0);
    EXPECT_EQ(Find(car).ownerViewId, -1);
    EXPECT_TRUE(Find(car).isMine()) << "a released one stays with whom it has";
  });
}

GAME_TEST(SynchronizedGameObject, JumpsInsteadOfGlidingForAWhile) {
  SceneObject& object = SceneObject::Create("car");
  object.Add<NetView>();
  TransformView& view = object.Add<TransformView>();
  view.position.teleportDistance = 7;
  Beacon& car = object.Add<Beacon>();

  car.ToggleTeleportParam(1.5f);
  // The distance is still 7 after 0.2 seconds, is 1 after 0.4 and is 7 again by 2.4.
  Steps(1, 0.2f);
  EXPECT_EQ(view.position.teleportDistance, 7);
  Steps(2, 0.1f);
  EXPECT_EQ(view.position.teleportDistance, 1);
  Steps(20, 0.1f);
  EXPECT_EQ(view.position.teleportDistance, 7);
}
