/*
 * Races with two to four players on one track and checks laps, places, results and pay on each of
 * their games, also when a link breaks or somebody leaves. DriveThrough steers a car along the
 * road, while the Rush helpers bring players from gate to gate quickly and set up the standings
 * that a check needs. The static RaceController and MyPlayer are read inside Ask, Read or
 * WaitUntil, so each answer is the view of the player asked. Laps add up through a whole tour:
 * moving or dropping one Rush call changes the counts and results expected further down.
 */
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/maths/Maths.h"
#include "engine/network/Room.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/Camera.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "modes/race/RaceController.h"
#include "support/TourDriving.h"
#include "support/TourFighting.h"
#include "support/TourParties.h"
#include "vehicles/EntityBehavior.h"

namespace {

bool IsOnGrid() { return bool(PlayerBehavior::MyPlayer() && PlayerBehavior::MyPlayer()->CurrentCar()); }
// The controller is checked first because this is polled from before the race is loaded.
bool IsRacing() { return RaceController::instance && RaceController::instance->enableMove; }
int PaidCash() { return settings::CashCount(); }

float DegreesFromTheRoad() {
  const SceneObject& car = PlayerBehavior::MyPlayer()->CurrentCar()->object;
  // Measured against the camera's heading, not the track itself. DeltaAngle goes the short way
  // round, so headings of 359 and 1 are 2 apart.
  return std::abs(DeltaAngle(car.EulerAngles().y, Camera::Main()->object.EulerAngles().y));
}

/// Such as "Ada, Bob, Cleo -".
std::string Results() {
  std::string text;
  // A time of 0 marks somebody who has not finished. Racers stay in the order of the list: Ada
  // with 80 and Bob with 0 give "Ada, Bob -".
  for (const RaceResult& racer : RaceController::instance->raceResult)
    text += Join(text.empty() ? "" : ", ", racer.name, racer.time > 0 ? "" : " -");
  return text;
}

std::vector<Vector3> RoadAhead() {
  std::vector<Vector3> places;
  for (const RaceTrackPath& line : RaceController::instance->raceTrackPath)
    places.push_back({line.center.x, 0, line.center.y});
  // The first line is left out, so the drive starts towards the second. The track needs at least
  // one line for this.
  places.erase(places.begin());
  return places;
}

}  // namespace

// Three friends race to the end and on into the next race. Ada finishes first and leaves, Bob
// loses his link for a while, and Cleo has done no lap when the others are through.
TOUR(Race) {
  tour.SetDelay(0.1);
  const TourStart start{.scene = "race1_valley", .room = "race", .mode = TypeGame::race};
  Player ada = tour.Veteran(start);
  tour.Wait(4);
  const Vector3 grid = ada.Place();
  ada.Hold("W", 3);
  EXPECT_GT(Distance(ada.Place(), grid), 20) << "who waits alone tries the track";
  ada.KeyDown("W");
  ada.Hold("A", 2);
  ada.KeyUp("W");
  ada.Picture("waiting");
  TourStart russian = start;
  russian.language = "ru";
  Player bob = tour.Veteran(russian);
  bob.WaitUntil("he sits in his car", IsOnGrid);
  Player cleo = tour.Veteran(start);
  cleo.WaitUntil("the race begins", IsRacing, 40);
  tour.Wait(0.5);
  cleo.Picture("the start");
  for (const Player& player : {ada, bob, cleo}) {
    EXPECT_TRUE(player.Ask(IsOnGrid));
    EXPECT_LT(player.Ask(DegreesFromTheRoad), 10) << "wherever he has looked until then";
  }

  // The room's race has begun without him, so the same start options must bring him into a room
  // where he is alone.
  Player dan = tour.Veteran(start);
  dan.WaitUntil("he is led on to another race", [] { return Room::PlayerCount() == 1; });
  dan.Quit();

  // The first lap is really driven, with a look at the missed gate flag on the way. The later laps
  // are rushed.
  DriveThrough(tour, ada, ada.Ask(RoadAhead), 65,
               [&] { EXPECT_FALSE(ada.Ask([] { return RaceController::instance->hasMissedPoint; })); });
  tour.Wait(0.5);
  ada.Picture("a lap");
  for (const Player& player : {ada, bob, cleo}) {
    EXPECT_EQ(player.Ask([] { return RaceController::instance->GetPlayerCircleNumber(CharacterOf("Ada")); }), 1);
    EXPECT_EQ(player.Ask([] { return RaceController::instance->GetPlacePlayer(CharacterOf("Ada")); }), 1);
  }

  std::vector<int> cash;
  // Kept in the order ada, bob, cleo. The loops further down start at index 1 because ada has quit
  // by then.
  for (const Player& player : {ada, bob, cleo}) cash.push_back(player.Ask(PaidCash));
  RushThroughLap(tour, {ada, bob});

  // A broken link costs him time, but none of his laps, and he learns who has won meanwhile.
  for (int point = 0; point < 3; ++point) RushToNextPoint(tour, {ada});
  // Cut before Ada's last gate, so that she wins while he is away and he can learn it only after
  // his return.
  bob.CutLink();
  RushToNextPoint(tour, {ada});
  bob.RestoreLink();
  // Both are needed: the room may be complete again before he has his car back.
  bob.WaitUntil("he sits in his car again", [] { return Room::PlayerCount() == 3 && IsOnGrid(); }, 60);
  tour.Wait(2);
  for (const Player& player : {ada, bob, cleo})
    EXPECT_EQ(player.Ask([] { return RaceController::instance->GetPlayerCircleNumber(CharacterOf("Bob")); }), 1);
  EXPECT_EQ(bob.Ask(Results), "Ada, Bob -, Cleo -");

  ada.WaitFor("Hud/PlayOn");
  ada.Picture("the winner");
  ada.Quit();  // the master

  // Bob has kept one lap from before the break, so two more make his three. Cleo starts from none
  // and needs all three.
  RushThroughLap(tour, {bob});
  bob.Picture("the last lap");
  RushThroughLap(tour, {bob});
  bob.WaitFor("Hud/PlayOn");
  for (int lap = 0; lap < 3; ++lap) RushThroughLap(tour, {cleo});
  cleo.WaitFor("Hud/PlayOn");
  tour.Wait(1);
  for (int i = 1; const Player& player : {bob, cleo}) {
    EXPECT_EQ(player.Ask(Results), "Ada, Bob, Cleo");
    EXPECT_GT(player.Ask(PaidCash), cash[i]);
    // The new balance becomes the mark for the next race, where it must not have grown.
    cash[i++] = player.Ask(PaidCash);
  }
  bob.Picture("results");

  // Both tap before anyone waits; in a single loop Bob would wait for a race while Cleo still
  // looks at her results.
  for (Player player : {bob, cleo}) player.Tap("Hud/PlayOn");
  for (Player player : {bob, cleo}) player.WaitUntil("the next race begins", IsRacing, 90);
  tour.Wait(1);
  for (int i = 1; const Player& player : {bob, cleo}) {
    EXPECT_TRUE(player.Ask(IsOnGrid));
    EXPECT_EQ(player.Ask([] { return RaceController::instance->GetPlayerCircleNumber(CharacterOf("Bob")); }), 0);
    EXPECT_EQ(player.Ask(PaidCash), cash[i++]) << "nobody is paid twice";
  }
}

namespace {

/// From wherever he has come to, with the first gate before him.
float FarthestWayBackFromTheRoad() {
  SceneObject& car = PlayerBehavior::MyPlayer()->CurrentCar()->object;
  const std::vector<RaceTrackPath>& road = RaceController::instance->raceTrackPath;
  float farthest = 0;
  // From -90 to 90 in steps of 15 makes 13 values each way, so 169 places are tried.
  for (float x = -90; x <= 90; x += 15)
    for (float z = -90; z <= 90; z += 15) {
      car.SetPosition({x, 1, z});
      // The car's position is read right below, in the same call, so the respawn has to move it at
      // once.
      RaceController::instance->Respawn();
      float nearest = INFINITY;
      for (std::size_t i = 0; i < road.size(); ++i) {
        // The remainder joins the last line to the first, as the track is a ring.
        const Vector2 start = road[i].center, way = road[(i + 1) % road.size()].center - start;
        const Vector2 place{car.Position().x, car.Position().z};
        // Distance to the nearest point of one stretch. From (0, 0) to (10, 0), the place (4, 3)
        // gives 40 / 100 = 0.4, the point (4, 0) and a distance of 3. For (14, 3) the 1.4 is held
        // at 1, the point is (10, 0) and the distance 5. Two neighbouring lines must not share a
        // centre, or this divides by zero.
        nearest = std::min(nearest, Distance(place, start + way * Clamp01(Dot(place - start, way) / Dot(way, way))));
      }
      farthest = std::max(farthest, nearest);
    }
  return farthest;
}

}  // namespace

/// Both have missed the jump.
TOUR(RaceOutOfTheGully) {
  const TourStart start{.scene = "race1_valley", .room = "gully", .mode = TypeGame::race};
  Player ada = tour.Veteran(start), bob = tour.Veteran(start);
  const std::vector both{ada, bob};
  for (Player player : both) player.WaitUntil("the race begins", IsRacing, 40);
  // Asked before the first gate is passed, because a respawn depends on how far the racer has
  // come.
  EXPECT_LT(ada.Ask(FarthestWayBackFromTheRoad), 6);
  RushToNextPoint(tour, both);
  for (Player player : both) {
    player.Read([] {
      // Both cars go to the very same spot with no fuel, so the respawn has to lift them out, set
      // them apart and give them enough to drive on.
      PlayerBehavior::MyPlayer()->CurrentCar()->object.SetPosition({0, -2.5f, 86});
      PlayerBehavior::MyPlayer()->CurrentCar()->currentFuel = 0;
    });
    player.Press("R");
  }
  tour.Wait(1);
  const auto fuel = [] { return PlayerBehavior::MyPlayer()->CurrentCar()->currentFuel; };
  EXPECT_GT(ada.Ask(fuel), 5) << "she can drive on";
  ada.Picture("before the jump");
  EXPECT_GT(Distance(ada.Place(), bob.Place()), 2) << "they stand in each other";
  ada.Hold("W", 6);
  EXPECT_GT(ada.Place().y, -1) << "she lies in the gully again";
  EXPECT_LT(ada.Place().x, -10) << "she has not come across";
  RushToNextPoint(tour, {ada});
  // An upper limit this time: the fuel given after a respawn and at a gate must stay small.
  EXPECT_LT(ada.Ask(fuel), 15) << "no gate pays for a whole race of boost";
}

/// Each of them sees what the other does, and they write to each other.
TOUR(RaceOfFriends) {
  TourStart start{.scene = "race1_valley", .room = "friends", .mode = TypeGame::race, .hasMouse = true};
  start.width = 640;
  start.height = 360;
  Player ada = tour.Veteran(start);
  // Written out anew and not copied from the start above, so that he gets neither her mouse nor
  // her small window.
  Player bob = tour.Veteran({.scene = start.scene, .room = start.room, .mode = start.mode, .language = "ru"});
  ada.WaitUntil("both sit in their cars", [] { return Room::PlayerCount() == 2 && IsOnGrid(); }, 40);
  tour.Wait(3);
  ada.Picture("seconds to go");
  bob.Picture("seconds to go for him");
  for (Player player : {ada, bob}) player.WaitUntil("the race begins", IsRacing, 40);
  tour.Wait(1);
  bob.Picture("her place");
  ada.Press("Escape");
  ada.Picture("keys");
  ada.Press("Escape");
  ada.Press("Return");
  ada.Type("Catch me!\n");
  bob.WaitFor("Ada: Catch me!");
  RushToNextPoint(tour, {ada, bob});

  // Past the gate, not through it.
  ada.Read([] {
    const std::vector<RaceTrackPath>& lines = RaceController::instance->raceTrackPath;
    // Finds the first line of gate 2 and goes two lines further, which is past the gate without
    // having touched it. The track must have those two lines after it.
    const auto behind = std::ranges::find(lines, 2, &RaceTrackPath::checkPointIndex) + 2;
    PlayerBehavior::MyPlayer()->CurrentCar()->object.SetPosition({behind->center.x, 0.5f, behind->center.y});
  });
  ada.WaitFor("Race/Missed");
  ada.Picture("a gate is missed");
  ada.Press("R");
  tour.Wait(1);
  EXPECT_FALSE(ada.Sees("Race/Missed"));
  ada.Picture("before the gate again");
  ada.KeyDown("W");
  // The index names the last gate passed, so 2 means that she has now taken the one she had gone
  // around.
  ada.WaitUntil("she is through the gate", [] { return RaceController::instance->activeCheckPointIndex == 2; }, 12);
  ada.KeyUp("W");

  // One gate was rushed and one driven through, so these ten make twelve, which is three laps of
  // four.
  for (int point = 0; point < 10; ++point) RushToNextPoint(tour, {ada});
  ada.WaitFor("Hud/PlayOn");
  RushToNextPoint(tour, {bob});
  ada.Picture("her friend still drives");
  ada.CutLink();
  tour.Wait(6);
  ada.RestoreLink();
  ada.WaitUntil("she is back", [] { return Room::PlayerCount() == 2; });
  // The notice has to be there again after her own link was broken, though she had finished
  // before.
  ada.WaitFor("Bob is still racing");

  bob.CutLink();
  tour.Wait(6);
  bob.RestoreLink();
  bob.WaitUntil("he sits in his car again", [] { return Room::PlayerCount() == 2 && IsOnGrid(); }, 60);
  tour.Wait(1);
  EXPECT_FALSE(bob.Ask([] { return RaceController::instance->hasMissedPoint; })) << "he goes on where he was";
  bob.Picture("back in the lap");
  // Bob too had passed two gates, one of them while Ada waited. If the break had cost him any, ten
  // would not bring him home.
  for (int point = 0; point < 10; ++point) RushToNextPoint(tour, {bob});
  tour.Wait(1);
  EXPECT_FALSE(ada.Sees("Bob is still racing"));
  EXPECT_EQ(ada.Ask(Results), "Ada, Bob");
  ada.Picture("all have finished");
}

/// He drives on in his own game: where he stands in hers, she drives through him.
TOUR(RaceBesideABrokenLink) {
  tour.SetDelay(0.1);
  const TourStart start{.scene = "race1_valley", .room = "beside", .mode = TypeGame::race};
  Player ada = tour.Veteran(start), bob = tour.Veteran(start);
  for (Player player : {ada, bob}) player.WaitUntil("the race begins", [] { return IsRacing() && IsOnGrid(); }, 60);
  // She starts 20 behind him, on his heading, at a speed of 30. In 0.8 seconds that is 24, enough
  // to pass the place where he stands. If more than 27 of her speed is left, nothing has stopped
  // her.
  const auto getsPastHim = [&] {
    constexpr float speed = 30;
    ada.Read([] {
      const SceneObject& his = CharacterOf("Bob").CurrentCar()->object;
      const EntityBehavior& hers = *CharacterOf("Ada").CurrentCar();
      hers.object.SetPose(his.Position() - his.Forward() * 20, his.Rotation());
      hers.rigidCar->SetVelocity(his.Forward() * speed);
    });
    tour.Wait(0.8);
    return ada.Ask([] { return CharacterOf("Ada").CurrentCar()->rigidCar->Velocity().Length(); }) > 0.9f * speed;
  };
  bob.CutLink();
  tour.Wait(0.7);
  EXPECT_TRUE(getsPastHim());
  // Asked once soon after the break and once much later, as his car must let her through for the
  // whole time he is away.
  tour.Wait(8);
  EXPECT_TRUE(getsPastHim());
  bob.RestoreLink();
  tour.Wait(4);
  EXPECT_FALSE(getsPastHim()) << "he is back";
}

/// By the lobby's "Join", into a race that is closed to others. His own begins anew.
TOUR(RaceJoinedAgain) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran(), bob = tour.Veteran(), cleo = tour.Veteran();
  const std::vector all{ada, bob, cleo};
  for (Player player : all) player.GoToLobby();
  GatherParty(ada, bob);
  // Bob does not choose: as a member of Ada's party he is taken along. Cleo is outside it and
  // comes by her own choice.
  for (Player player : {ada, cleo}) player.ChooseMode(TypeGame::race);
  for (Player player : all) player.WaitUntil("the race begins", [] { return IsRacing() && IsOnGrid(); }, 90);
  RushThroughLap(tour, {ada, bob});
  bob.Press("Escape");
  bob.Tap("Hud/Leave");
  RushThroughLap(tour, {ada});
  // Two gates for Cleo and no full lap. This puts her ahead of Bob when he returns with nothing,
  // which makes the places below certain.
  for (int point = 0; point < 2; ++point) RushToNextPoint(tour, {ada, cleo});
  bob.Tap("Friends/src_Notification_JoinMatchButton");
  bob.WaitUntil("he races again", [] { return IsRacing() && IsOnGrid(); }, 60);
  tour.Wait(1);
  bob.Picture("back");
  for (const Player& player : all) {
    const auto laps = [&](const char* racer) {
      return player.Ask([&] { return RaceController::instance->GetPlayerCircleNumber(CharacterOf(racer)); });
    };
    // Asked of all three, since the one who came back and those who stayed must agree that his
    // earlier lap is gone.
    EXPECT_EQ(laps("Ada"), 2);
    EXPECT_EQ(laps("Bob"), 0);
  }
  EXPECT_EQ(ada.Ask([] { return RaceController::instance->GetRacePlace(); }), "1/3");
  EXPECT_EQ(bob.Ask([] { return RaceController::instance->GetRacePlace(); }), "3/3");
  for (int lap = 0; lap < 3; ++lap) RushThroughLap(tour, {bob});
  bob.WaitFor("Hud/ToLobby");
  // Two commas mean three racers. Who of the other two comes second is left open, and only Bob's
  // place and his finish are checked.
  EXPECT_EQ(std::ranges::count(bob.Ask(Results), ','), 2);
  EXPECT_TRUE(bob.Ask(Results).starts_with("Bob, ")) << "the others still race";
  bob.Tap("Hud/ToLobby");
  bob.WaitUntil("he is in the lobby", [] { return Scenes::Active() == "Lobby"; }, 60);
  // Gives the button time to turn up; asked at once, its absence would prove little.
  tour.Wait(25);
  bob.Picture("his leader still races");
  EXPECT_FALSE(bob.Sees("Friends/src_Notification_JoinMatchButton")) << "that race has paid him already";
}
