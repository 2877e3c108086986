/*
 * Plays out how a parked car is wrecked among three networked games, and who dies, who scores and
 * what the kill feed shows. CarPark sets the scene: player 0's game is the car's master, and Hit
 * deals damage from the game of whoever is to be blamed. After each action the tests let some time
 * pass, since the others learn of it only with a delay, and then ask several games for the same
 * facts. What a lambda sees therefore depends on the game it runs in.
 */
#include "combatants/player/PlayerTransformNet.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/layout/Grid.h"
#include "hud/messages/KillNotificationGrid.h"
#include "match/deathmatch/TDMManager.h"
#include "support/Gunner.h"
#include "support/TestCars.h"

namespace {

/// Three players around a parked car, which belongs to the first as the master.
struct CarPark : TestMatch {
  // The car has to be there in all three games before anybody spawns. The delay is set last, so
  // that the four seconds of settling run without it.
  explicit CarPark(TypeGame type = TypeGame::deathmath) : TestMatch(3, type) {
    InAll([] { ParkCar("_car_hatch", {0, 0, 50}); });
    SpawnAll();
    Seconds(4);
    delay = 0.05;
  }
  void InAll(const std::function<void()>& action) {
    for (const int game : {0, 1, 2}) In(game, action);
  }
  // The damage starts in the attacker's own game and carries his view id, so it has to travel to
  // the car's master like a real hit.
  void Hit(int by, float damage) {
    In(by, [&] {
      CarOfView().GetDamage(damage, DamageType::Explosive, Player(by).viewId(), Vector3::Zero, std::nullopt, 1, "");
    });
  }
};

/// A kill feed of one line.
void AddKillFeed() {
  KillNotificationGrid& grid = SceneObject::Create("lines").Add<KillNotificationGrid>();
  grid._grid = grid.object.Add<Grid>();
  KillNotification& line = SceneObject::Create("line").Add<KillNotification>();
  // One label serves as three fields and one sprite as two, because only the weapon's icon is read
  // afterwards.
  line._mainObject = line._killerNick = line._killedNick = line.object.Add<Label>();
  line._spriteWeapon = line._bg = SceneObject::Create("icon", &line.object).Add<Sprite>();
  grid._exampleNotification = line;
  KillNotificationController& feed = SceneObject::Create("feed").Add<KillNotificationController>();
  feed._topGrid = feed._downGrid = grid;
}

std::string IconOfLastKill() {
  // Reads the top grid, which is the same one as the lower. The check for no lines is needed
  // because back() of an empty list is undefined.
  const auto& lines = KillNotificationController::instance->_topGrid->_listNotifications;
  return lines.empty() ? "" : lines.back()->_spriteWeapon->sprite;
}

}  // namespace

TEST(Wrecks, BlowUpWhoStandsThereInHisOwnGame) {
  CarPark park;
  const Vector3 near{3, 0, 50}, away{9, 0, 50};
  park.In(1, [&] { park.Player(1).object.SetPosition(away); });
  park.In(2, [&] { park.Player(2).object.SetPosition(near); });
  park.Seconds(1);
  // Player 1 is 9 away from the car in his own game but only 3 away in the pictures of games 0 and
  // 2. That he survives shows that his own game's position counts.
  for (const int game : {0, 2})
    park.In(game, [&] {  // as if he had been seen there a moment ago
      park.Player(1).lerpScript->SetEnabled(false);
      park.Player(1).object.SetPosition(near);
    });
  park.Hit(2, 10'000);
  park.Step();
  EXPECT_FALSE(park.Ask(2, [] { return CarOfView().isDead(); })) << "its owner has not said so yet";
  park.Seconds(0.5);
  park.InAll([&] {
    EXPECT_TRUE(CarOfView().isDead());
    EXPECT_FALSE(park.Player(1).isDead());
    EXPECT_TRUE(park.Player(2).isDead());
  });
}

/// He hears of it when he is back.
TEST(Wrecks, HurtNobodyWhoWasAwayAsTheyBlewUp) {
  CarPark park;
  park.In(1, [&] { park.Player(1).object.SetPosition({3, 0, 50}); });
  // One after the other, so that player 0 gets the wheel and player 2 a seat beside him; the
  // assertion below relies on it.
  for (const int rider : {0, 2}) {
    park.In(rider, [] { AskForSeat(CarOfView()); });
    park.Seconds(5);
  }
  ASSERT_TRUE(park.Ask(2, [&] { return park.Player(2).IsRiding() && park.Player(0).IsDriver(); }));
  // Player 1 stands 3 away and player 2 sits inside, so the blast would reach both if they were
  // there.
  for (const int game : {1, 2}) park.SetOnline(game, false);
  park.Seconds(1);
  park.Hit(0, 10'000);
  park.Seconds(5);
  for (const int game : {1, 2}) park.SetOnline(game, true);
  park.Seconds(3);
  park.InAll([&] {
    EXPECT_TRUE(CarOfView().isDead());
    for (const int player : {1, 2}) EXPECT_EQ(park.Player(player).DeathCount, 0) << player;
  });
}

/// Each bump hurts the car in its driver's name.
TEST(Wrecks, AreTheKillOfWhoSetThemOnFireThoughTheirDriversDriveOn) {
  // With a last bump of 1 the fire has to finish the car, with 10'000 the bump does. The point
  // goes to player 1 both times.
  for (const int lastBump : {1, 10'000}) {
    CarPark park;
    park.In(0, [] { AskForSeat(CarOfView()); });
    park.Seconds(4);
    ASSERT_TRUE(park.Ask(0, [&] { return park.Player(0).IsDriver(); }));
    // Nine tenths of its health sets the car on fire but leaves it drivable.
    park.Hit(1, 0.9f * static_cast<float>(park.Ask(1, [] { return CarOfView().maxHealth(); })));
    park.Seconds(1);
    ASSERT_TRUE(park.Ask(0, [] { return CarOfView().IsBurning(); }));
    for (const int damage : {1, lastBump}) {
      park.In(0, [&] { CarOfView().DemageOnCollision(damage, park.Player(0).viewId()); });
      park.Seconds(0.5);
    }
    park.Seconds(9);
    park.InAll([&] {
      EXPECT_EQ(park.Player(0).DeathCount, 1);
      EXPECT_EQ(park.Player(1).Points(), 1);
    });
  }
}

/// The driver's game counts, and then that of who takes the wheel from him.
TEST(Wrecks, AreTheKillOfWhoSetThemOnFireThoughAnotherTakesTheWheel) {
  for (const bool hasLeft : {false, true}) {
    CarPark park;
    for (const int rider : {0, 1}) {
      park.In(rider, [] { AskForSeat(CarOfView()); });
      park.Seconds(2);
    }
    park.Hit(2, 0.9f * static_cast<float>(park.Ask(2, [] { return CarOfView().maxHealth(); })));
    park.Seconds(0.5);
    park.InAll([] { EXPECT_TRUE(CarOfView().IsBurning()); });

    for (const int rider : {0, 1}) park.In(rider, [] { PlayerBehavior::MyPlayer()->GetOutOfCar(false); });
    // Out of the blast's reach, as only the new driver is meant to die.
    park.In(0, [&] { park.Player(0).object.SetPosition({30, 0, 50}); });
    park.Seconds(1);
    if (hasLeft) park.In(2, Network::LeaveRoom);
    park.In(1, [] { AskForSeat(CarOfView()); });
    park.Seconds(2);
    ASSERT_TRUE(park.Ask(1, [&] { return park.Player(1).IsDriver(); }));
    // The fire is now 0.5 + 1 + 2 + 3.5 = 7 seconds old and the car still whole; 1.5 seconds later
    // it has to be gone. Had the countdown begun anew with the second driver, it would stand at
    // about 7 even then, which is too little.
    park.Seconds(3.5);
    for (const int game : {0, 1}) EXPECT_FALSE(park.Ask(game, [] { return CarOfView().isDead(); }));
    park.Seconds(1.5);
    // Game 2 may have left the room, so it is not asked, and its player's points count only if he
    // stayed.
    for (const int game : {0, 1})
      park.In(game, [&] {
        EXPECT_TRUE(CarOfView().isDead());
        EXPECT_FALSE(CarOfView().IsBurning());
        EXPECT_EQ(park.Player(1).DeathCount, 1);
        if (!hasLeft) EXPECT_EQ(park.Player(2).Points(), 1);
      });
  }
}

TEST(Wrecks, AreNoKillOfAMateWhoSetThemOnFireBeforeSomebodyTookTheWheel) {
  CarPark park(TypeGame::TDM);
  // Each game holds its own teams, so all three have to be told about every player.
  park.InAll([&] {
    SceneObject::Create("teams").Add<TDMManager>().SetEnabled(false);
    TDMManager::SetMyTeam(Team::One);
    for (const int game : {0, 1, 2}) park.Player(game).SetLocalTeam(Team::One);
  });
  park.Hit(2, 0.9f * static_cast<float>(park.Ask(2, [] { return CarOfView().maxHealth(); })));
  park.Seconds(0.5);
  park.In(1, [] { AskForSeat(CarOfView()); });
  park.Seconds(9);
  park.InAll([&] {
    EXPECT_EQ(park.Player(1).DeathCount, 1);
    EXPECT_EQ(park.Player(2).Points(), 0);
  });
}

/// Who has done much for a kill is told that he has helped.
TEST(Wrecks, CountWhatWasTakenFromThemAsTakenFromTheirPeople) {
  CarPark park;
  park.In(0, [] { AskForSeat(CarOfView()); });
  park.Seconds(4);
  const auto whole = static_cast<float>(park.Ask(1, [] { return CarOfView().maxHealth(); }));
  // Run in game 2, this tells how much of player 0's loss is player 2's doing. He hit only the
  // car, for half its health, hence the 50 below, although player 1 dealt the final blow.
  const auto share = [&] { return park.Player(0).gamagePercentByMe(); };
  park.Hit(2, whole / 2);
  park.Seconds(0.5);
  park.Hit(1, whole);
  park.Seconds(0.5);
  EXPECT_NEAR(park.Ask(2, share), 50, 1);
  park.InAll([] { CarOfView().reset(); });
  EXPECT_EQ(park.Ask(2, [] { return CarOfView().gamagePercentByMe(); }), 0) << "that was its last life";
}

/// Whatever the killer holds or drives by then.
TEST(Wrecks, AreNamedByAllGamesAndSoIsTheCarOfWhoGetsOutAtOnce) {
  CarPark park;
  park.InAll(AddKillFeed);
  // A pistol in the killer's hand would give the wrong icon if the feed went by what he holds.
  park.In(0, [&] { HandWeapon(park.Player(0), "Weapon_Pistol01"); });
  const auto expect = [&](const char* icon) {
    park.Seconds(0.5);
    for (const int game : {0, 1, 2}) EXPECT_EQ(park.Ask(game, IconOfLastKill), icon) << game;
  };
  park.In(0, [] { AskForSeat(CarOfView()); });
  park.Seconds(4);
  // Both calls belong in one action: the killer is out of the car before another game can hear of
  // the kill.
  park.In(0, [&] {
    park.Player(1).netView()->Call("DamageCar", To::All, 1000, park.Player(0).viewId(), false);
    park.Player(0).GetOutOfCar(false);
  });
  expect("Kill_Car");

  park.Seconds(2);
  park.In(2, [&] { park.Player(2).object.SetPosition({3, 0, 50}); });
  park.Seconds(1);
  park.In(0, [&] { park.Player(0).object.SetPosition({20, 0, 50}); });
  park.Hit(0, 10'000);
  expect("Kill_Grenades");
}

/// The next master is the one who has hit it.
TEST(Wrecks, AreTheSameInAllGamesAlsoAfterALostHit) {
  CarPark park;
  park.SetOnline(0, false);  // and nobody has noticed it yet
  park.Hit(1, 10'000);
  // Long enough for the games left to miss the master and agree on a new one. Whether the car
  // survives is left open; only the answers have to match.
  park.Seconds(15);
  const auto state = [] { return std::pair(CarOfView().isDead(), CarOfView().health()); };
  EXPECT_EQ(park.Ask(1, state), park.Ask(2, state));
}
