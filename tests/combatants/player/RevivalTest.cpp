/*
 * Follows a downed player through being helped up, left alone or finished off, as seen by each of
 * four games. Party builds the scene and leaves player 0 lying; tests then bring mates near with
 * GoToHim, let them begin with HelpHim and read the outcome with IsHelped and HealthIn. A mate has
 * to be near before he helps, and the help needs time, so the waits in between decide whether it
 * succeeds. Several tests cut one game off meanwhile and check that it catches up.
 */
#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/movement/ThirdPersonController.h"
#include "engine/Frame.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "hud/status/ResurrectionProgress.h"
#include "support/TestCars.h"
#include "support/TestRounds.h"

namespace {

/// Three mates stand 50 m apart, and somebody else beside them. The first one has just gone down.
class Party : public TestRounds {
 public:
  Party() : TestRounds(4, {.type = TypeGame::Brawlfields}) {
    for (const int game : {0, 1, 2, 3})
      In(game, [&] {
        SceneObject& widget = SceneObject::Create("revival");
        // The widget stays inactive until its three parts are set, so that whatever runs when it
        // is activated finds them in place.
        widget.SetActive(false);
        ResurrectionProgress& progress = widget.Add<ResurrectionProgress>();
        progress.startRessuractionButton = SceneObject::Create("button", &progress.object);
        progress.resurrectioningTimer = SceneObject::Create("timer", &progress.object).Add<Label>();
        progress.resurrectionProgressBar = SceneObject::Create("bar", &progress.object).Add<Sprite>();
        widget.SetActive(true);
      });
    FormParty(*this, {0, 1, 2}, 1);
    FormParty(*this, {3}, 2);
    for (const int game : {0, 1, 2, 3}) Put(game, {game * 50.0f, 0.1f, 0});
    GoDownAgain();
  }

  void GoToHim(int game) {
    // The downed player lies near x = 0, so x = 1 is right beside him. Putting a mate at x = 50 or
    // further takes him out of reach again.
    Put(game, {1, 0.1f, 0});
    Seconds(0.5);
  }
  bool IsOffered(int game) {
    return Ask(game, [] {
      const ResurrectionProgress& progress = *ResurrectionProgress::instance;
      return progress.resurrectioningPlayer && progress.startRessuractionButton->IsActive();
    });
  }
  void GoDownAgain() {
    In(0, [] { PlayerBehavior::MyPlayer()->DieBy(-1); });
    Seconds(0.5);
  }
  /// He is put aside meanwhile, or his link is broken.
  void Without(int game, bool isPutAside, const std::function<void()>& happens) {
    if (isPutAside) In(game, Frame::Pause);
    else SetOnline(game, false);
    // The action runs while this one game is away and the others go on. Waits belong inside it, or
    // the game would be back before anything had happened.
    happens();
    if (isPutAside) In(game, Frame::Resume);
    else SetOnline(game, true);
  }
  void HelpHim(int game) {
    In(game, [] { PlayerBehavior::MyPlayer()->StartRessurection(TestRounds::Player(0)); });
  }
  bool IsHelped(int inGame) {
    return Ask(inGame, [] { return TestRounds::Player(0).resurrectionInProgress; });
  }
  int HealthIn(int game) {
    // Here -1 means that he lies waiting for help, not that he is dead.
    return Ask(game, [] { return TestRounds::Player(0).waitingResurrection ? -1 : TestRounds::Player(0).health(); });
  }
};

TEST(Revival, OfTwoWhoHelpOnlyTheFirstCounts) {
  Party party;
  EXPECT_EQ(party.HealthIn(2), -1);
  EXPECT_FALSE(party.IsOffered(1));
  for (const int mate : {1, 2}) party.GoToHim(mate);
  for (const int mate : {1, 2}) EXPECT_TRUE(party.IsOffered(mate));
  for (const int mate : {1, 2}) party.HelpHim(mate);
  party.Seconds(2);
  for (const int game : {0, 1, 2, 3}) EXPECT_TRUE(party.IsHelped(game)) << game;

  // If the claim of player 2 had counted, his going away would break the help off. It is player 1
  // who holds it, so after 2 + 9 seconds the downed one is up with 25.
  party.Put(2, {50, 0.1f, 0});  // nobody waits for him
  party.Seconds(9);
  for (const int game : {0, 1, 2, 3}) EXPECT_EQ(party.HealthIn(game), 25) << game;
}

TEST(Revival, IsBrokenOffByLeavingAndCanBeginAgain) {
  Party party;
  party.GoToHim(1);
  party.HelpHim(1);
  // Eight seconds are not enough to finish: when the helper leaves now, the downed player still
  // waits, and the next helper has to begin anew.
  party.Seconds(8);
  party.Put(1, {50, 0.1f, 0});
  party.Seconds(3);
  for (const int game : {0, 1, 2}) EXPECT_FALSE(party.IsHelped(game)) << game;
  EXPECT_EQ(party.HealthIn(0), -1);

  party.GoToHim(1);
  EXPECT_TRUE(party.IsOffered(1));
  party.HelpHim(1);
  party.Seconds(5);
  party.In(1, [] { PlayerBehavior::MyPlayer()->DieBy(-1); });  // now two of them are down
  party.Seconds(1);
  for (const int game : {0, 2}) EXPECT_FALSE(party.IsHelped(game)) << game;
}

/// The calls come to him before her state.
TEST(Revival, IsOfferedToWhoWasAwayAsHeWasHelpedUpAndWentDownAgain) {
  for (const bool isPutAside : {false, true}) {
    Party party;
    for (const int mate : {1, 2}) party.GoToHim(mate);
    party.Without(2, isPutAside, [&] {
      party.HelpHim(1);
      party.Seconds(12);
      // Game 2 misses both this revival and the second fall. On its return it finds him lying as
      // before and must still offer help for the new fall.
      EXPECT_EQ(party.HealthIn(0), 25);
      party.GoDownAgain();
    });
    party.Seconds(3);
    EXPECT_TRUE(party.IsOffered(2)) << isPutAside;
    party.HelpHim(2);
    party.Seconds(12);
    for (const int game : {0, 1, 2}) EXPECT_EQ(party.HealthIn(game), 25) << isPutAside;
  }
}

TEST(Revival, IsOfferedToWhoWasAwayAsHeWentDownAndSomebodyBeganToHelp) {
  for (const bool isPutAside : {false, true}) {
    Party party;
    for (const int mate : {1, 2}) party.GoToHim(mate);
    party.HelpHim(1);
    party.Seconds(12);
    party.Without(2, isPutAside, [&] {
      party.Seconds(1);
      party.GoDownAgain();
      party.HelpHim(1);
      party.Seconds(2);
    });
    party.Seconds(0.2);
    // Player 2 tries to help only 0.2 s after his return, while player 1 is already at it. He must
    // see the help of the other and not take himself for the helper.
    party.HelpHim(2);
    party.Seconds(2);
    const auto believesToHelp = [] { return bool(PlayerBehavior::MyPlayer()->resurrectioningPlayer); };
    EXPECT_TRUE(party.IsHelped(2) && !party.Ask(2, believesToHelp)) << isPutAside;
    // When the real helper goes away, the offer has to come back in the game that was refused
    // before.
    party.Put(1, {50, 0.1f, 0});
    party.Seconds(3);
    EXPECT_TRUE(party.IsOffered(2)) << isPutAside;
    party.HelpHim(2);
    party.Seconds(12);
    for (const int game : {0, 1, 2}) EXPECT_EQ(party.HealthIn(game), 25) << isPutAside;
  }
}

/// Else he kneels, and can help nobody else.
TEST(Revival, NobodyIsMadeToHelpFromAfar) {
  Party party;
  for (const bool isNear : {false, true}) {
    if (isNear) party.GoToHim(1);
    party.In(1, [&] {
      // The same call is made twice: from x = 50 it must change nothing, and from beside the
      // downed player it makes him the helper.
      TestRounds::Player(0).FollowHelper(NetPlayer::Me().Number(), Network::Time());  // as a modified game may say it
      EXPECT_EQ(bool(PlayerBehavior::MyPlayer()->resurrectioningPlayer), isNear);
    });
  }
}

TEST(Revival, WhoGoesDownInACarOrAsHeGetsInLiesBesideItInAllGames) {
  // The cases are: seated before he falls, falling as he asks for the seat, and the latter with
  // his link cut for 5 s, without and with a delay.
  for (const auto& [isInside, secondsCutOff, delay] :
       {std::tuple(true, 0, 0.0), {false, 0, 0.0}, {false, 5, 0.0}, {false, 5, 0.05}}) {
    Party party;
    party.delay = delay;
    for (const int game : {0, 1, 2, 3}) party.In(game, [] { ParkCar("_car_van", {54, 0, 0}); });
    party.Seconds(0.5);
    party.In(1, [] { AskForSeat(CarOfView()); });
    // Two seconds are enough to get in. Without them the seat has only been asked for, so inCar is
    // still false and the fall races with the answer.
    if (isInside) party.Seconds(2);
    ASSERT_EQ(party.Ask(1, [] { return PlayerBehavior::MyPlayer()->inCar; }), isInside);
    if (secondsCutOff > 0) party.Step();  // his wish is on its way
    party.In(1, [] { PlayerBehavior::MyPlayer()->DieBy(-1); });
    party.Seconds(2 * delay);  // the others see him lie there before they seat him
    party.SetOnline(1, secondsCutOff == 0);
    party.Seconds(secondsCutOff);
    party.SetOnline(1, true);
    party.Seconds(2);
    for (const int game : {0, 1, 2}) {
      // Each game has its own copy, so the pointer is fetched from that game and used only inside
      // it.
      const PlayerBehavior& downed = *party.Ask(game, [] { return &TestRounds::Player(1); });
      party.In(game, [&] {
        SCOPED_TRACE(Join("game ", game, ", ", isInside ? "inside" : "outside", ", away for ", secondsCutOff,
                          " s, delay ", delay));
        EXPECT_TRUE(downed.waitingResurrection && !downed.inCar);
        EXPECT_EQ(downed.tController->playerState, PlayerState::Grabble);
        EXPECT_EQ(downed.animatorWrapper->_animator->StateName(0), "Downed");
      });
    }
    EXPECT_FALSE(party.Ask(1, [] { return PlayerBehavior::MyPlayer()->canShoot; }));
  }
}

TEST(Revival, IsForMatesWhoAreThere) {
  Party party;
  party.GoToHim(3);
  EXPECT_FALSE(party.IsOffered(3));
  const auto claim = [&](int game) {
    party.In(game, [] {
      PlayerBehavior& downed = TestRounds::Player(0);
      // The call goes out directly, without StartRessurection, so the side that receives it has to
      // check by itself whether the sender is a mate and near. The answer is read in the downed
      // player's own game.
      downed.netView()->Call("StartRessurectionRPC", To::Others, downed.ownerId(), 0.0f);
    });
    party.Seconds(0.5);
    return party.IsHelped(0);
  };
  EXPECT_FALSE(claim(3)) << "a stranger";
  EXPECT_FALSE(claim(2)) << "from afar";
  party.GoToHim(1);
  EXPECT_TRUE(claim(1));
  party.Seconds(2);
  EXPECT_EQ(party.HealthIn(0), -1) << "it takes its time, whatever he says";
}

TEST(Revival, WhoFinishesHimOffKeepsThePoint) {
  Party party;
  party.In(0, [] {
    PlayerBehavior& me = *PlayerBehavior::MyPlayer();
    // Player 3 is noted as the last who hurt him before the resurrection health drops to 0. When
    // death follows, the point goes by that note.
    me.lastDamagePlayerId = TestRounds::Player(3).viewId();
    me.SetCurrentResurrectionHP(0);
  });
  party.Seconds(13);
  for (const int game : {0, 1, 2, 3}) EXPECT_TRUE(party.Ask(game, [] { return TestRounds::Player(0).isDead(); }));
  EXPECT_EQ(party.Ask(3, [] { return PlayerBehavior::MyPlayer()->Points(); }), 1);
}

TEST(Revival, NobodyGetsAPointForAMateWhoGoesDownInHisCrash) {
  Party party;
  for (const int game : {0, 1, 2, 3}) party.In(game, [] { ParkCar("_car_van", {54, 0, 0}); });
  // Player 2 joins player 1 at x = 50, close to the car at 54, so that both can ask for a seat.
  party.Put(2, {50, 0.1f, 0});
  party.Seconds(5);  // the protection after the spawn
  for (const int game : {1, 2}) {
    party.In(game, [] { AskForSeat(CarOfView()); });
    party.Seconds(2);
  }
  // The crash names player 1 as its cause. His mate is first downed and is dead within the 20 s,
  // yet player 1 must stay at 0 points in all four games.
  party.In(1, [] { CarOfView().DemageOnCollision(10'000, PlayerBehavior::MyPlayer()->viewId()); });
  party.Seconds(20);
  for (const int game : {0, 1, 2, 3})
    party.In(game, [&] {
      EXPECT_TRUE(TestRounds::Player(2).isDead()) << game;
      EXPECT_EQ(TestRounds::Player(1).Points(), 0) << game;
    });
}

}  // namespace
