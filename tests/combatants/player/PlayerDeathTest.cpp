/*
 * Deals hits, kills, stuns and forged calls between several games and compares what each of them
 * shows. A hit is struck in the shooter's game on its copy of the victim, which changes at once as
 * a guess; the victim's own game then decides, and its answer replaces the guess everywhere. Hence
 * some tests look twice, one step after the blow and again seconds later. Tests that strike
 * through Hit first wait out the protection that follows a spawn, or the damage would be lost.
 */
#include "buffs/kinds/BleedingOrRegenerationParameters.h"
#include "combatants/movement/ThirdPersonController.h"
#include "foundation/runtime/CooldownManager.h"
#include "match/rounds/GameRoundStatistic.h"
#include "net/properties/PlayerPropsKeys.h"
#include "support/TestMatch.h"

namespace {

/// `by` hits `whom`, in the game of `by`.
void Hit(TestMatch& match, int by, int whom, float damage) {
  match.In(by, [&] {
    match.Player(whom).GetDamage(damage, DamageType::Kinetic, match.Player(by).viewId(),
                                 match.Player(by).object.Position(), std::nullopt, 1, Mortal::NoWeapon);
  });
}

}  // namespace

TEST(PlayerDeath, CountsOnceForAllAndEndsWithARespawn) {
  TestMatch match(3);
  match.SpawnAll();
  match.Seconds(3);  // the protection is over
  Hit(match, 1, 0, 40);
  match.Step(10);
  for (int game : {0, 1, 2}) match.In(game, [&] { EXPECT_EQ(match.Player(0).health(), 60) << game; });

  // The critical mark is set in the shooter's game before the deadly hit and has to be carried to
  // the other two games, where isCriticalDamage is read as well.
  match.In(1, [&] { match.Player(0).ShowCriticalDamage(); });
  Hit(match, 1, 0, 1000);
  match.Step(10);
  for (int game : {0, 1, 2})
    match.In(game, [&] {
      EXPECT_TRUE(match.Player(0).isDead()) << game;
      EXPECT_TRUE(match.Player(0).isCriticalDamage) << game;
      EXPECT_EQ(match.Player(0).DeathCount, 1) << game;
      EXPECT_EQ(match.Player(1).Points(), 1) << game;
      EXPECT_EQ(match.Player(2).Points(), 0) << game;
    });

  // Four seconds after the kill he is back with 100 health and cannot be hurt; two seconds later
  // that protection has ended in game 1. A longer respawn or protection breaks these waits.
  match.Seconds(4);
  for (int game : {0, 1, 2})
    match.In(game, [&] {
      const PlayerBehavior& player = match.Player(0);
      EXPECT_FALSE(player.isDead()) << game;
      EXPECT_EQ(player.health(), 100) << game;
      EXPECT_LT(player.object.Position().y, 1) << game;
      EXPECT_TRUE(player.IsImmortal()) << game;
      EXPECT_TRUE(player.visible) << game;
    });
  match.Seconds(2);
  match.In(1, [&] { EXPECT_FALSE(match.Player(0).IsImmortal()); });

  // The point is read again after the respawn: the killer's guess and the later confirmation are
  // one kill and may not add up to 2.
  match.In(1, [&] {
    EXPECT_EQ(match.Player(1).Points(), 1);
    EXPECT_EQ(GameRoundStatistic::Instance().KillPerRound, 1);
  });
  EXPECT_EQ(match.Ask(0, [] { return GameRoundStatistic::Instance().DeathsPerRound; }), 1);
}

/// What each game shows of the first player: his health, or -1 for a dead one.
static std::vector<int> HealthInAllGames(TestMatch& match) {
  std::vector<int> health;
  // The order of the games is the order of the result, so index 1 is what game 1 shows.
  for (int game : {0, 1, 2})
    health.push_back(match.Ask(game, [&] { return match.Player(0).isDead() ? -1 : match.Player(0).health(); }));
  return health;
}

TEST(PlayerDeath, IsSaidByHisOwnGameWhateverAKillerHasShown) {
  // `guess` is what games 0, 1 and 2 show one step after the blow, `truth` what they show two
  // seconds later. `points` holds player 1 first and then player 2.
  struct Case {
    const char* what;
    std::function<void(TestMatch&)> strike;
    std::vector<int> guess, truth;
    std::vector<int> points;  // of the others, in the end
  };
  // The usual delay is 0.05, so after one step only the games that struck have changed: a kill by
  // player 1 reads 100, -1, 100. Once the victim's game has agreed it reads -1 in all three, and
  // if it refuses, the copies go back to its number.
  const Case cases[] = {
      {"a kill", [](TestMatch& match) { Hit(match, 1, 0, 1000); }, {100, -1, 100}, {-1, -1, -1}, {1, 0}},
      {"both kill him at once; the first to reach him has the point",
       [](TestMatch& match) { Hit(match, 2, 0, 1000), Hit(match, 1, 0, 1000); },
       {100, -1, -1},
       {-1, -1, -1},
       {1, 0}},
      {"his own game protects him",
       [](TestMatch& match) {
         // Only game 0 knows of this protection when the blow falls, so game 1 still guesses a
         // death. The guess is taken back to 100 and brings no point.
         match.In(0, [&] { match.Player(0).SetIsImmortal(true); });
         Hit(match, 1, 0, 1000);
       },
       {100, -1, 100},
       {100, 100, 100},
       {0, 0}},
      {"a part of a hit is lost in his armour",
       [](TestMatch& match) {
         // The hit leaves 70 in game 1, and the next statement overwrites that with 64 there
         // alone. The victim's game counts 100 - 30 = 70, which has to replace the 64.
         Hit(match, 1, 0, 30);
         match.In(1, [&] { match.Player(0).SetHealth(64); });
       },
       {100, 64, 100},
       {70, 70, 70},
       {0, 0}},
      {"a hit comes too late",
       [](TestMatch& match) {
         // The delay grows only now, after the spawn, so it bears on the hit alone. At 0.45 the
         // victim's game turns the hit down, and the shown death is undone.
         match.delay = 0.45;
         Hit(match, 1, 0, 1000);
       },
       {100, -1, 100},
       {100, 100, 100},
       {0, 0}},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.what);
    TestMatch match(3);
    match.delay = 0.05;
    match.SpawnAll();
    match.Seconds(4);
    int deaths = 0, kills = 0;  // that the second game tells its rules
    match.In(1, [&] {
      PlayerBehavior::OnDead.Add(match.Player(0), [&](PlayerBehavior&) { ++deaths; });
      PlayerBehavior::OnNewKill.Add(match.Player(0), [&](const KillInfo&, int, const std::string&) { ++kills; });
    });
    const auto expectPoints = [&](const std::vector<int>& points) {
      for (const int killer : {1, 2})
        match.In(killer, [&] {
          // Killers are numbered from 1 and the list from 0, so player 1 reads points[0] and
          // player 2 reads points[1].
          EXPECT_EQ(match.Player(killer).Points(), points[killer - 1]);
          EXPECT_EQ(GameRoundStatistic::Instance().KillPerRound, points[killer - 1]);
        });
    };
    c.strike(match);
    match.Step();
    EXPECT_EQ(HealthInAllGames(match), c.guess);
    // A guess may show him dead, but it tells nobody: events, points and the round statistic wait
    // for the answer of the victim's game.
    EXPECT_EQ(deaths + kills, 0);
    expectPoints({0, 0});
    match.Seconds(2);
    EXPECT_EQ(HealthInAllGames(match), c.truth);
    // The comparison is 1 when he ends up dead in game 1 and 0 otherwise. So OnDead comes once for
    // a real death, even with two killers, and not at all for a refused one.
    EXPECT_EQ(deaths, c.truth[1] < 0);
    EXPECT_EQ(kills, deaths);
    expectPoints(c.points);
    EXPECT_FALSE(match.Ask(1, [&] { return match.Player(0).respawnInProgress; })) << "he can be hit";
  }
}

TEST(PlayerHealth, IsSeenAsItIsAlsoByWhoeverKeepsFiring) {
  TestMatch match(3);
  match.delay = 0.05;
  match.SpawnAll();
  match.Seconds(4);
  const auto fire = [&](double seconds) {
    // One point is taken about ten times a second, so game 1 keeps guessing without a pause. The
    // allowed gap of 10 covers hits still on their way, but not the 50 from player 2 or the jump
    // up to 90, which must get through while the firing goes on.
    for (double time = 0; time < seconds; time += 0.1) Hit(match, 1, 0, 1), match.Seconds(0.1);
    const auto health = [&] { return match.Player(0).health(); };
    EXPECT_NEAR(match.Ask(1, health), match.Ask(0, health), 10);
  };
  fire(1);
  Hit(match, 2, 0, 50);
  fire(0.5);
  match.In(0, [&] { match.Player(0).SetHealth(90); });
  fire(0.5);
}

/// As with the hit itself: it was scored on a picture that stood still.
TEST(PlayerEffects, ComeOnlyOfHitsThatWereInTime) {
  for (const auto& [delay, isInTime] : {std::pair(0.05, true), {0.45, false}}) {
    TestMatch match(2);
    match.SpawnAll();
    match.Seconds(4);
    match.delay = delay;
    match.In(0, [] { SceneObject::Create("timers").Add<CooldownManager>(); });
    match.In(1, [&] {
      match.Player(0).GetStun(3);
      const BuffCustomParameters byHim{.playerOwnerId = match.Player(1).viewId()};
      // A tick of 0.5 leaves room for several losses of 5 within the two seconds below, so health
      // under 100 shows that the bleeding was accepted.
      match.Player(0).GetBleeding({{.customParameters = byHim, .damage = 5, .tick = 0.5f, .duration = 5}}, 0);
    });
    match.Seconds(2);
    EXPECT_EQ(match.Ask(0, [&] { return match.Player(0).IsStunned(); }), isInTime) << delay;
    EXPECT_EQ(match.Ask(0, [&] { return match.Player(0).health() < 100; }), isInTime) << delay;
  }
}

TEST(PlayerDeath, EndsAStun) {
  TestMatch match(1);
  match.SpawnAll();
  // The stun would last 60 s and the test waits about 4, so only the death or the respawn can have
  // ended it.
  match.In(0, [&] { match.Player(0).GetStun(60); });
  match.Step(2);
  match.In(0, [&] {
    PlayerBehavior& me = match.Player(0);
    EXPECT_FALSE(me.canMove);
    me.DieBy(Mortal::NoKiller);
  });
  match.Seconds(4);
  match.In(0, [&] {
    const PlayerBehavior& me = match.Player(0);
    EXPECT_FALSE(me.isDead());
    EXPECT_TRUE(me.canMove && me.canShoot);
    EXPECT_EQ(me.tController->playerState, PlayerState::Stand);
  });
}

TEST(PlayerDeath, LeavesNothingToTheNextLife) {
  TestMatch match(1);
  match.SpawnAll();
  match.In(0, [&] {
    PlayerBehavior& me = match.Player(0);
    me.canMove = me.canShoot = false;  // as in a lunge
    me.isShootingFromButton = me.isShootingFromCharge = true;
    me.tController->isDash = me.tController->isRunning = me.tController->needStopPlayer = true;
    // The slowing lasts 60 s too, far beyond the wait of 5, so it cannot run out by itself.
    // WalkSpeed must equal _runSpeed again in the next life, without the factor of 0.5.
    me.tController->SlowSpeed(60, 0.5f);
    me.Kill(Mortal::NoKiller, "", Vector3::Zero, false, "Weapon_knuckles", {});
  });
  match.Seconds(5);
  match.In(0, [&] {
    const PlayerBehavior& me = match.Player(0);
    const ThirdPersonController& motor = *me.tController;
    EXPECT_TRUE(me.canMove && me.canShoot);
    EXPECT_FALSE(me.isShootingFromButton || me.isShootingFromCharge);
    EXPECT_FALSE(motor.isDash || motor.isRunning || motor.needStopPlayer);
    EXPECT_EQ(motor.WalkSpeed(), motor._runSpeed);
  });
}

TEST(PlayerDeath, ObeysOnlyTheOwner) {
  TestMatch match(2);
  match.SpawnAll();
  const Vector3 place = match.Ask(0, [&] { return match.Player(0).object.Position(); });
  match.In(1, [&] {
    NetView& view = *match.Player(0).netView();
    // Game 1 does not own this player, yet it sends his calls to the others. His own game must
    // ignore all three: he stays within 0.5 of his place, visible and in his own skin.
    view.Call("Respawn", To::Others, Vector3{50, 0, 50}, Quaternion::Identity);
    view.Call("HideDeadPlayer", To::Others);
    view.Call("ChangeSkin", To::Others, "Skin_Other");
  });
  match.Step(5);
  match.In(0, [&] {
    EXPECT_LT(Distance(match.Player(0).object.Position(), place), 0.5f);
    EXPECT_TRUE(match.Player(0).visible);
    EXPECT_NE(match.Player(0).equipedSkinID, "Skin_Other");
  });
}

TEST(PlayerDeath, LeavingTheMatchMakesNobodyAPartyMateOrKiller) {
  TestMatch match(2);
  match.In(0, [] {
    PlayerBehavior::ClearProps();
    // The cleared properties are sent before the steps that follow, so that the other game has
    // them when it looks.
    NetPlayer::Me().SendQueued();
  });
  match.Step(3);
  match.In(1, [&] {
    const Ref<NetPlayer> other = Room::Player(match.Player(0).ownerId());
    // The fallback 7 differs from the expected -1, so the check fails if the property is absent
    // and not set to "nobody". The rotation works the same way, with Identity as the fallback and
    // four zeros as the stored value.
    EXPECT_EQ(other->Get(PlayerPropsKeys::partyId, 7), -1);
    EXPECT_EQ(other->Get(PlayerPropsKeys::killerId, 7), -1);
    EXPECT_EQ(other->Get(PlayerPropsKeys::privateCarRotation, Quaternion::Identity), Quaternion(0, 0, 0, 0));
  });
}
