/*
 * Three simulated games hunt one creature, and the tests check that every game tells the same
 * story of who has it. CreatureRound builds the same hunt in each game, then Begin lets the first
 * game, the master, start the round and fix the order of creatures. Tests move players with Put or
 * Pounce, hand in with Deliver, and compare the text that Standing makes from each game's own
 * controller. Time passes only through calls such as Seconds, so a wait has to stand between an
 * act and the check of it.
 */
#include "engine/sound/AudioSource.h"
#include "modes/critterra/CritterraBehaviour.h"
#include "modes/critterra/CritterraController.h"
#include "modes/critterra/DocStantion.h"
#include "support/TestRounds.h"

namespace {

constexpr const char* names[] = {"Vixie", "Zappik", "Shellpup"};

DocStantion& AddTestDock(NetTeam team, Vector3 place) {
  DocStantion& dock = SceneObject::Create("dock").Add<DocStantion>();
  dock.object.SetPosition(place);
  dock._team = team;
  dock._dropCritterra = dock.object.Add<AudioSource>();
  dock._points = {SceneObject::Create("place", &dock.object)};
  return dock;
}

/// Three players on the plain, of whom the first and the last are mates. Creatures come out at x = 0, 40 and 80.
struct CreatureRound : TestRounds {
  CreatureRound() : TestRounds(3, {.type = TypeGame::Critterra, .roundTime = 300, .rule = "Creatures"}) {
    for (int game = 0; game < 3; ++game)
      In(game, [] {
        SceneObject& object = SceneObject::Create("hunt");
        // The object stays off until lists, docks and sound are filled in, so the controller finds
        // them all when it is switched on below.
        object.SetActive(false);
        object.Add<NetView>().number = 20;
        CritterraController& hunt = object.Add<CritterraController>();
        for (int i = 0; i < 3; ++i) {
          hunt._listCritterras.push_back({names[i], Resources::Load<SceneObject>(Join("Creatures/", names[i]))});
          hunt.pointSpawnCritterra.push_back({Vector3{40.0f * i, 0, 0}});
        }
        hunt._redDocStantion = AddTestDock(NetTeam::red, {0, 0, 100});
        hunt._blueDocStantion = AddTestDock(NetTeam::blue, {0, 0, -100});
        hunt._audioCaughtCritterra = SceneObject::Create("caught").Add<AudioSource>();
        object.SetActive(true);
      });
    // The players stand at x = 0, 10 and 20 with z = 40, so the nearest creature place is 40 m
    // from each.
    for (int game = 0; game < 3; ++game) Put(game, {10.0f * game, 0.1f, 40});  // away from all creatures
    Seconds(0.5);
    Begin("0 1 2 ");
  }

  void Begin(const std::string& order) {
    In(0, [&] {
      CritterraController::instance->StartGame();
      // Set after StartGame, so this order has the last word in the room. One text serves for both
      // lists: "0 1 2 " lets out names[0], Vixie, at the first point, x = 0.
      Room::Set({{"ListIndexCritterra", order}, {"ListIndexPoint", order}});
    });
    Seconds(1.5);
  }

  // Gives for example "0 free, Vixie with 2, 0:1": creatures at large, who carries which, then red
  // and blue deliveries. Player numbers are one above the game's index, so game 1 is player 2.
  std::string Standing(int game) {
    return Ask(game, [] {
      const CritterraController& hunt = *CritterraController::instance;
      std::string text = Join(hunt.actualCritterras.size(), " free");
      for (const auto& [creature, player, way] : hunt.carriers)
        if (player != CritterraRound::nobody) text += Join(", ", creature, " with ", player);
      return text + Join(", ", hunt._redTeamCapturedCritterra.size(), ":", hunt._blueTeamCapturedCritterra.size());
    });
  }
  // Waits a second for messages to arrive, then asks all three games. It cannot serve once a game
  // has ended.
  void ExpectStanding(const std::string& standing) {
    Seconds(1);
    for (int game = 0; game < 3; ++game) EXPECT_EQ(Standing(game), standing) << game;
  }
  /// Onto the creature, until somebody has it.
  void Pounce(std::initializer_list<int> players) {
    // At most eight tries of half a second. The creature moves, so its position is read anew each
    // time, in the player's own game. The first game is the judge, so it must be online.
    for (int i = 0; i < 8 && Standing(0).starts_with("1 free"); ++i) {
      for (const int player : players)
        In(player, [] {
          for (const Ref<CritterraBehaviour>& prey : CritterraController::instance->actualCritterras)
            PlayerBehavior::MyPlayer()->object.SetPosition(prey->object.Position() + Vector3::Up * 0.1f);
        });
      Seconds(0.5);
    }
    Seconds(0.5);
  }
  void Deliver(int game, NetTeam dock) {
    In(game, [&] { CritterraController::instance->DropCritterraInDocStantion(dock); });
  }
};

}  // namespace

TEST(Creatures, OneOfTwoHasTheCreatureThatBothTouch) {
  CreatureRound round;
  round.ExpectStanding("1 free, 0:0");
  round.Pounce({2, 1});
  // Either player may win the race. What counts is that the answer of the first game is still the
  // answer of all games a second later.
  const std::string standing = round.Standing(0);
  EXPECT_TRUE(standing == "0 free, Vixie with 2, 0:0" || standing == "0 free, Vixie with 3, 0:0") << standing;
  round.ExpectStanding(standing);
}

TEST(Creatures, AreTakenAndHandedInOnTheSpotAlone) {
  CreatureRound round;
  round.Put(1, {60, 0.1f, 60});
  round.Seconds(0.5);
  // He calls for Vixie by name from about 85 m away from where it came out, and must not get it.
  round.In(1, [] { CritterraController::instance->TryCatckCritterra("Vixie"); });
  round.ExpectStanding("1 free, 0:0");
  round.Pounce({1});
  round.ExpectStanding("0 free, Vixie with 2, 0:0");

  round.Deliver(1, NetTeam::blue);  // from afar
  round.ExpectStanding("0 free, Vixie with 2, 0:0");
  round.Put(1, {0, 0.1f, 100});
  round.Seconds(0.5);
  round.Deliver(1, NetTeam::red);  // at the dock of the others
  round.ExpectStanding("0 free, Vixie with 2, 0:0");
  round.Put(1, {0, 0.1f, -100});
  round.Seconds(7);  // nobody is there sooner
  round.Deliver(1, NetTeam::blue);
  round.ExpectStanding("0 free, 0:1");
  // One creature counts once under the team and once under the player, read in a game that did not
  // deliver it.
  for (const char* participant : {"Two", "p1"}) EXPECT_EQ(round.Points(2, participant), 1);
}

TEST(Creatures, StayInTheRoundWhenTheirMasterLeaves) {
  CreatureRound round;
  round.Pounce({0});
  EXPECT_EQ(round.Standing(1), "0 free, Vixie with 1, 0:0");
  round.End(0);
  round.Seconds(1);
  // Asked one by one, since ExpectStanding would also ask the first game, which is gone. It was
  // both the master and the carrier.
  for (const int game : {1, 2}) EXPECT_EQ(round.Standing(game), "1 free, 0:0");
}

TEST(Creatures, AreFreeAgainIfTheirCarrierDiesAsTheMastersLinkBreaks) {
  CreatureRound round;
  round.Pounce({2});
  EXPECT_EQ(round.Standing(1), "0 free, Vixie with 3, 0:0");
  // The master is cut off before the death, so he cannot hear of it and comes back believing in
  // the old carrier.
  round.SetOnline(0, false);
  round.In(2, [] {
    PlayerBehavior::MyPlayer()->SetIsImmortal(false);
    PlayerBehavior::MyPlayer()->DieBy();
  });
  round.Seconds(3.5);  // by then he lives again
  round.SetOnline(0, true);
  round.ExpectStanding("1 free, 0:0");
}

TEST(Creatures, AreThereOnceIfTwoMastersLetThemFree) {
  // The link breaks 50, 100, 150 or 200 ms after the death, to meet the news of it at different
  // points of its way.
  for (const int frames : {1, 2, 3, 4}) {
    CreatureRound round;
    round.Pounce({2});
    round.In(2, [] {
      PlayerBehavior::MyPlayer()->SetIsImmortal(false);
      PlayerBehavior::MyPlayer()->DieBy();
    });
    round.Step(frames, 1 / 20.0);
    round.SetOnline(0, false);
    round.Seconds(3);
    // Pounce would watch the first game, which is cut off here, so the second game is asked
    // whether it has the creature.
    for (int i = 0; i < 8 && !round.Ask(1, [] { return CritterraController::instance->hasCritterra; }); ++i) {
      round.In(1, [] {
        for (const Ref<CritterraBehaviour>& prey : CritterraController::instance->actualCritterras)
          PlayerBehavior::MyPlayer()->object.SetPosition(prey->object.Position() + Vector3::Up * 0.1f);
      });
      round.Seconds(0.2);
    }
    round.SetOnline(0, true);
    round.Seconds(1);
    round.ExpectStanding("0 free, Vixie with 2, 0:0");
  }
}

TEST(Creatures, RunAwayFromWhoKeepsThem) {
  CreatureRound round;
  round.Pounce({1});
  // The first check comes four seconds before the limit, counted from the end of Pounce, the
  // second three seconds after it. By the first, another creature is out; by the second, Vixie has
  // joined it.
  round.Seconds(Carrying::longest - 5);
  round.ExpectStanding("1 free, Vixie with 2, 0:0");
  round.Seconds(6);
  round.ExpectStanding("2 free, 0:0");
}

TEST(Creatures, AreLetOutByNoOrderThatMakesNoSense) {
  CreatureRound round;
  // One index is past the end, one is negative and one is no number. There must still be exactly
  // one creature at large in every game.
  round.Begin("99 -1 x");
  round.ExpectStanding("1 free, 0:0");
}
