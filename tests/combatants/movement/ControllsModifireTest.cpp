/*
 * Checks how a character takes hold of a ladder and lets go, on his own device and on the copies
 * elsewhere. Holding shows in two ways: onLadder() and a parent in the scene. The first two tests
 * call OnStair directly and compare games, one of them with a player who joins afterwards. The
 * last one feeds OnTriggerEnter by hand to find the angles at which he takes hold.
 */
#include "combatants/movement/ControllsModifire.h"
#include "engine/core/Scenes.h"
#include "engine/physics/Collider.h"
#include "foundation/storage/settings.h"
#include "support/TestMatch.h"

namespace {

SceneObject& Ladder(Vector3 place, const char* tag = "Stair") {
  SceneObject& ladder = SceneObject::Create("ladder");
  ladder.tag = tag;
  ladder.SetPosition(place);
  // The EnterPoint lies one metre above the ladder's own position, and that is the metre which the
  // distances in the tests expect.
  SceneObject::Create("EnterPoint", &ladder).SetLocalPosition({0, 1, 0});
  return ladder;
}

}  // namespace

TEST(ControllsModifire, HoldsEveryCopyToTheNearestLadderOfThatName) {
  TestMatch match(2);
  match.SpawnAll();
  for (const int game : {0, 1})
    match.In(game, [&] {
      const Vector3 place = match.Player(0).object.Position();
      // All three share one name. The nearest has the wrong tag and the next one made is 50 metres
      // away, so neither the name alone nor the first match leads to the ladder at 2 metres.
      Ladder(place + Vector3{0, 0, 1}, "Untagged");
      Ladder(place + Vector3{0, 0, 50});
      Ladder(place + Vector3{0, 0, 2});
    });
  const auto distanceToHold = [&](int game) {
    return match.Ask(game, [&] {
      const SceneObject& player = match.Player(0).object;
      // With no parent the answer is -1, which no real distance can be.
      return player.Parent() ? Distance(player.Position(), player.Parent()->Position()) : -1;
    });
  };
  const auto hold = [&](bool isOn) {
    match.In(0, [&] {
      ControllsModifire& hands = *match.Player(0).iamStair();
      const auto ladders = Scenes::FindAllTagged("Stair");
      hands.OnStair(isOn, isOn ? ladders.back() : nullptr);
    });
    match.Seconds(0.5);
  };
  hold(true);
  for (const int game : {0, 1}) EXPECT_NEAR(distanceToHold(game), 1, 0.2f) << game;
  match.In(1, [&] { EXPECT_TRUE(match.Player(0).onLadder()); });
  hold(false);
  for (const int game : {0, 1}) EXPECT_EQ(distanceToHold(game), -1) << game;
  match.In(1, [&] { EXPECT_FALSE(match.Player(0).onLadder()); });
}

TEST(ControllsModifire, WhoComesLaterSeesHimOnHisLadder) {
  TestMatch match(1);
  match.SpawnAll();
  const Vector3 place = match.Ask(0, [&] { return match.Player(0).object.Position(); });
  // He takes hold before the other game exists, so the latecomer cannot have heard the call and
  // has to learn of it on joining.
  match.In(0, [&] { match.Player(0).iamStair()->OnStair(true, Ladder(place)); });
  match.Seconds(0.5);

  const int late = match.Add();
  match.In(late, [] { Network::Connect("test"); });
  match.Seconds(0.2);
  match.In(late, [&] {
    ASSERT_TRUE(Network::JoinRoom("room"));
    // The level and its ladders are made as soon as the room is joined and before JoinMatch, so
    // that there is a ladder to attach the climber to. The one at 300 metres is made first, to
    // catch a copy that takes whichever comes first.
    Network::roomJoined.Add(SceneObject::Create("way in"), [place] {
      settings::SetOfflineMode(false);
      OpenMatch();
      Ladder({0, 0, 300});
      Ladder(place);
      JoinMatch();
    });
  });
  match.Seconds(1);
  match.In(late, [&] {
    const PlayerBehavior& climber = match.Player(0);
    EXPECT_TRUE(climber.onLadder() && climber.object.Parent());
    // Leaves room for the metre up to the EnterPoint, but not for the ladder far away.
    EXPECT_LT(Distance(climber.object.Position(), place), 2);
  });
}

GAME_TEST(ControllsModifire, TakesHoldOnlyWhereItFacesTheLadder) {
  OpenMatch();
  PlayerBehavior& player = JoinMatch();
  Steps(2);
  Collider& ladder = Ladder(player.object.Position()).Add<BoxCollider>();
  ControllsModifire& hands = *player.iamStair();
  // He may face the ladder or turn his back to it, but the back allows less: 14 degrees off still
  // holds in front, while 170, only 10 degrees off straight backwards, does not and 175 does.
  const std::pair<float, bool> cases[] = {{0, true}, {14, true}, {20, false}, {90, false}, {170, false}, {175, true}};
  for (const auto& [yaw, holds] : cases) {
    player.object.SetEulerAngles({0, yaw, 0});
    hands.OnTriggerEnter(ladder);
    EXPECT_EQ(player.onLadder(), holds) << yaw;
    // Lets go, so that the next angle starts with free hands and no parent.
    hands.Breack();
    EXPECT_FALSE(player.object.Parent());
  }
  SceneObject& ferry = SceneObject::Create("ferry");
  player.object.SetParent(&ferry);
  // Back to the angle that held in the first case, so that only the ferry as his parent can make
  // the difference.
  player.object.SetEulerAngles({});
  hands.OnTriggerEnter(ladder);
  EXPECT_FALSE(player.onLadder()) << "who rides on something has no hand free";
}
