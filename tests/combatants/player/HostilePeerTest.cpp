/*
 * Lets one game send calls, states and properties that an honest one would not send, and checks
 * what the others make of them. Most tests spawn everybody, wait until the protection after the
 * spawn is over, send from the second game and then look at the receiver's side. The limits matter
 * in both directions: an exaggerated value has to be refused or cut down, while an ordinary hit,
 * stun or kill must still work.
 */
#include <limits>

#include "buffs/kinds/BleedingOrRegenerationParameters.h"
#include "combatants/player/PlayerTransformNet.h"
#include "foundation/runtime/CooldownManager.h"
#include "net/properties/PlayerPropsKeys.h"
#include "support/TestMatch.h"

namespace {

/// The first game reads the second player's state, with every value of the lie's type replaced.
void ReadForgedState(TestMatch& match, const Value& lie) {
  StateWriter honest, forged;
  match.In(1, [&] { match.Player(1).lerpScript->WriteState(honest); });
  // Copies the honest state value by value, so that number, order and types stay as the reader
  // expects and only the contents are false.
  for (MessageReader in(honest.Bytes()); in.Left() > 0;) {
    const Value value = in.ReadValue();
    forged.Write(value.index() == lie.index() ? lie : value);
  }
  match.In(0, [&] {
    StateReader state(forged.Bytes());
    match.Player(1).lerpScript->ReadState(state);
  });
}

}  // namespace

TEST(HostilePeer, CannotKillSomebodyForAThirdPlayerAlone) {
  TestMatch match(3);
  match.SpawnAll();
  match.Seconds(3);
  // Sends a hit on the first player to one chosen game only, so that the games could come to
  // disagree about his health.
  const auto hitIn = [&](int game, float damage) {
    match.In(1, [&] {
      match.Player(0).netView()->Call("GetDamage", match.Player(game).ownerId(), damage, DamageType::Kinetic,
                                      match.Player(1).viewId(), Vector3::Zero, std::optional<Vector3>(), 1,
                                      Mortal::NoWeapon);
    });
  };
  // Goes to a mere onlooker, who must not count him dead while his own game knows nothing of it.
  hitIn(2, 1000);
  hitIn(0, 3e38f);
  hitIn(0, 10);  // the same call is heard where it belongs
  match.Seconds(1);
  match.In(2, [&] {
    EXPECT_FALSE(match.Player(0).isDead());
    // Only the last hit has counted, 100 less 10, and the third game has learnt it although that
    // hit was not sent to it.
    EXPECT_EQ(match.Player(0).health(), 90);
  });
}

TEST(HostilePeer, CannotStunForEver) {
  TestMatch match(2);
  match.SpawnAll();
  match.Seconds(3);
  int free = 0;
  for (int second = 0; second < 30; ++second) {
    // Asks for a nearly endless stun again every second. The player still has to be free at about
    // half of the 30 looks, or somewhat more.
    match.In(1, [&] { match.Player(0).netView()->Call("GetStunRpc", To::Others, 3e38f); });
    match.Seconds(1);
    free += match.Ask(0, [&] { return match.Player(0).canMove; });
  }
  EXPECT_GE(free, 14);
  // The upper bound shows that stuns do still work: with none at all he would be free 30 times.
  EXPECT_LE(free, 20);
}

TEST(HostilePeer, CannotKillWhomNothingMayHurtYet) {
  TestMatch match(2);
  match.SpawnAll();
  const auto kill = [&] {
    match.In(1, [&] {
      match.Player(0).netView()->Call("Kill", match.Player(0).ownerId(), match.Player(1).viewId(), "", Vector3::Zero,
                                      false, "Weapon_knuckles");
    });
    match.Seconds(0.2);
    return match.Ask(0, [&] { return match.Player(0).isDead(); });
  };
  match.Seconds(0.5);
  // The same call fails half a second after the spawn and succeeds four seconds later, so it is
  // the protection that stops it and not a malformed call.
  EXPECT_FALSE(kill());
  match.Seconds(4);
  EXPECT_TRUE(kill());
}

TEST(HostilePeer, HasAShortCleanName) {
  TestMatch match(2);
  match.SpawnAll();
  const std::pair<std::string, std::string> cases[] = {
      {"Ada\n" + std::string(500, 'a'), "Ada aaaaaaaaaaaaaaa"}, {"[ff0000]Ада😀", "Ада"}, {"", "Player"}};
  for (const auto& [sent, shown] : cases) {
    match.In(0, [&] { NetPlayer::Me().Set(std::string(PlayerPropsKeys::nickname), sent); });
    match.Seconds(1.5);
    EXPECT_EQ(match.Ask(1, [&] { return match.Player(0).nick(); }), shown);
  }
}

TEST(HostilePeer, CannotMakeSomebodyBleedWithoutEnd) {
  TestMatch match(2);
  match.SpawnAll();
  match.Seconds(3);
  match.In(0, [] { SceneObject::Create("timers").Add<CooldownManager>(); });
  match.In(1, [&] {
    BleedingOrRegenerationParameters wound{.damage = 1, .tick = 1e6f, .duration = 1e9f};
    wound.customParameters.playerOwnerId = match.Player(1).viewId();
    // 20 calls with five wounds each ask for 100 timers, of which only 32 may be running
    // afterwards.
    for (int call = 0; call < 20; ++call) match.Player(0).GetBleeding(std::vector(5, wound), 0);
  });
  const auto timersAfter = [&](double seconds) {
    match.Step(static_cast<int>(seconds * 4), 0.25);
    int timers = 0;
    match.In(0, [&] {
      SceneObject& counter = SceneObject::Create("counter");
      CooldownManager::OnTickComplete.Add(counter, [&](const std::string&, float) { ++timers; });
      // One update by hand lets each running timer report once, so the number of reports is the
      // number of timers.
      CooldownManager::instance->Update();
      CooldownManager::OnTickComplete.RemoveAll(&counter);
    });
    return timers;
  };
  EXPECT_EQ(timersAfter(1), 32);
  // The wounds were to last 1e9 seconds, yet after another minute none may be left.
  EXPECT_EQ(timersAfter(60), 0);
}

TEST(HostilePeer, CannotNameAPlaceBeyondTheWorld) {
  for (const float far : {1e5f, 3e38f}) {
    MessageWriter forged;
    for (const float part : {0.0f, -far, 0.0f}) forged.Number(part);
    MessageReader in(forged.Bytes());
    // 100 kilometres still pass unchanged, while a number near the end of the float range has to
    // be refused on reading.
    if (far < 1e6f) EXPECT_EQ(in.ReadVector().y, -far);
    else EXPECT_THROW(in.ReadVector(), DamagedContent);
  }
}

TEST(HostilePeer, CannotGiveHisCopyAPoseThatIsNoNumber) {
  TestMatch match(2);
  match.SpawnAll();
  const auto expectSound = [&](const char* after) {
    for (int frame = 0; frame < 10; ++frame) {
      match.Step();
      const Vector3 head = match.Ask(0, [&] { return match.Player(1).headTransform->Position(); });
      // Also fails if the length is not a number, because any comparison with NaN is false.
      // Several frames are looked at, as a bad value may only spread when the copy is moved on.
      ASSERT_LT(head.Length(), 1e7f) << after;
    }
  };
  // The first has parts so great that their squares overflow to infinity; the second has length 0
  // and cannot be normalised. Each is tried through a call and through the state.
  for (const Quaternion turn : {Quaternion(3e38f, 3e38f, -3e38f, 3e38f), Quaternion(0, 0, 0, 0)}) {
    match.In(1, [&] { match.Player(1).netView()->Call("Respawn", To::Others, Vector3::Zero, turn); });
    expectSound("a respawn");
    match.Seconds(1);
    ReadForgedState(match, turn);
    expectSound("a rotation");
  }
  ReadForgedState(match, Vector3{1e6f, -1e6f, 1e6f});
  expectSound("a far place");
}

TEST(HostilePeer, CannotOverflowTheCountersOfHisCopy) {
  constexpr int greatest = std::numeric_limits<int>::max();
  TestMatch match(2);
  match.SpawnAll();
  ReadForgedState(match, greatest);
  match.In(0, [&] {
    PlayerBehavior& copy = match.Player(1);
    // Without this the test could pass merely because the state had been thrown away.
    ASSERT_EQ(copy.RoundScore(), greatest) << "the forged state has come";
    EXPECT_LE(copy.maxHealth(), 100'000);
    // Counting on from the greatest int would overflow, which is undefined in C++. After the
    // respawn incrementHealth has to be a small number again.
    copy.Respawn(Vector3::Zero, Quaternion::Identity);
    EXPECT_EQ(copy.lerpScript->incrementHealth, 21);
  });
}
