#include "net/properties/PlayerPropsKeys.h"
#include "support/TestMatch.h"

TEST(HostilePeer, CannotKillSomebodyForAThirdPlayerAlone) {
  TestMatch match(3);
  match.SpawnAll();
  match.Seconds(3);
  const auto hitIn = [&](int game, float damage) {
    match.In(1, [&] {
      match.Player(0).netView()->Call("GetDamage", match.Player(game).ownerId(), damage, DamageType::Kinetic,
                                      match.Player(1).viewId(), Vector3::Zero, std::optional<Vector3>(), 1,
                                      "Weapon_knuckles");
    });
  };
  hitIn(2, 1000);
  hitIn(0, 3e38f);
  hitIn(0, 10);  // the same call is heard where it belongs
  match.Seconds(1);
  match.In(2, [&] {
    EXPECT_FALSE(match.Player(0).isDead());
    EXPECT_EQ(match.Player(0).health(), 90);
  });
}

TEST(HostilePeer, CannotStunForEver) {
  TestMatch match(2);
  match.SpawnAll();
  match.Seconds(3);
  match.In(1, [&] { match.Player(0).netView()->Call("GetStunRpc", To::Others, 3e38f); });
  match.Seconds(1);
  EXPECT_FALSE(match.Ask(0, [&] { return match.Player(0).canMove; }));
  match.Seconds(15);
  EXPECT_TRUE(match.Ask(0, [&] { return match.Player(0).canMove; }));
}

TEST(HostilePeer, HasAShortName) {
  TestMatch match(2);
  match.SpawnAll();
  match.In(0, [&] { NetPlayer::Me().Set(std::string(PlayerPropsKeys::nickname), "Ada\n" + std::string(5000, 'a')); });
  match.Seconds(1.5);
  const std::string nick = match.Ask(1, [&] { return match.Player(0).nick(); });
  EXPECT_TRUE(nick.starts_with("Ada") && nick.size() <= 32 && nick.find('\n') == std::string::npos) << nick;
}
