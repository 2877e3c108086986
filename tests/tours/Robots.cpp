/*
 * Two tours in the mech arena, where each player has to sit in a mech from the start. The first
 * follows two opponents through a lost link, the rim of the arena, the flags and a second round,
 * and often asks one player about what the other did. The second sets up a line of fire with a
 * nearer enemy beside it and compares health before and after. Both place mechs directly through
 * SetPosition and then give the match time to react.
 */
#include "combatants/player/PlayerBehavior.h"
#include "engine/network/Room.h"
#include "engine/physics/CharacterController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/objectives/VictoryPointManager.h"
#include "support/TourFighting.h"
#include "vehicles/titans/TitanBehavior.h"

namespace {

// A player without a car gives a null pointer, which the cast passes on, so he counts as not at
// the helm, just like one in another kind of vehicle.
bool IsAtHelm() { return dynamic_cast<TitanBehavior*>(PlayerBehavior::MyPlayer()->CurrentCar().Get()); }

}  // namespace

TOUR(Robots) {
  tour.SetDelay(0.1);
  const TourStart start{.scene = "mech2_quarry", .room = "robots", .mode = TypeGame::WalkingRobots};
  Player ada = tour.Veteran(start), bob = tour.Veteran(start);
  for (Player player : {ada, bob}) player.WaitUntil("he sits in his mech", IsAtHelm);
  EXPECT_NE(ada.Ask(TDMManager::MyTeam), bob.Ask(TDMManager::MyTeam));
  tour.Wait(2);
  ada.Picture("a mech from the start");

  // He loses his link, and gets a new mech as he comes back.
  bob.CutLink();
  tour.Wait(3);
  bob.RestoreLink();
  bob.WaitUntil("he is back", [] { return Room::PlayerCount() == 2 && PlayerBehavior::MyPlayer(); }, 60);
  bob.WaitUntil("he sits in a new mech", IsAtHelm);
  tour.Wait(1);
  // Asked again a second later, since a mech that he gets and loses at once would satisfy the wait
  // alone.
  EXPECT_TRUE(bob.Ask(IsAtHelm));
  EXPECT_TRUE(ada.Ask([] { return bool(CharacterOf("Bob").CurrentCar()); }));

  // Nobody flies out over the rim.
  const auto flyNorth = [] {
    SceneObject& mech = PlayerBehavior::MyPlayer()->CurrentCar()->object;
    mech.SetPosition({0, 45, 80});
    // Sixty moves of 0.5 would lead from z = 80 to 110. Move heeds colliders, so ending below 90
    // means that something held the mech back.
    for (int i = 0; i < 60; ++i) mech.Find<CharacterController>()->Move({0, 0, 0.5f});
    return mech.Position().z;
  };
  EXPECT_LT(ada.Ask(flyNorth), 90);
  ada.Read([] { PlayerBehavior::MyPlayer()->CurrentCar()->object.SetPosition({0, -30, 200}); });
  ada.WaitUntil("whoever is outside all the same has not long to fall", [] { return !IsAtHelm(); }, 3);
  ada.WaitUntil("she sits in her mech again", IsAtHelm);

  // She takes a flag.
  ada.Read([] { PlayerBehavior::MyPlayer()->CurrentCar()->object.SetPosition({0, 0.2f, -3}); });
  tour.Wait(8);
  ada.Picture("at a flag");
  bob.Read([] { PlayerBehavior::MyPlayer()->CurrentCar()->object.SetPosition({5, 0.2f, -3}); });
  tour.Wait(2);
  ada.Picture("both at a flag");
  // Bob leaves first, so that Ada can take the flags without an enemy beside her.
  bob.Read([] { PlayerBehavior::MyPlayer()->CurrentCar()->object.SetPosition({5, 0.2f, 40}); });
  ada.Read([] { PlayerBehavior::MyPlayer()->CurrentCar()->object.SetPosition({-40, 0.2f, -12}); });
  tour.Wait(8);
  ada.Read([] { PlayerBehavior::MyPlayer()->CurrentCar()->object.SetPosition({40, 0.2f, 12}); });
  tour.Wait(10);
  ada.Picture("all flags");
  // Ada names her team, and Bob looks up its points, so the score must have reached his side too.
  const std::string team = ada.Ask([] { return std::string(ToText(TDMManager::MyTeam())); });
  EXPECT_GT(bob.Ask([&] { return VictoryPointManager::Instance().GetVictoryPoint(team); }), 0);

  SitOutRound(tour, ada);
  for (Player player : {ada, bob}) player.WaitFor("Hud/PlayOn");
  ada.Picture("results");
  for (Player player : {ada, bob}) player.Tap("Hud/PlayOn");
  for (Player player : {ada, bob}) player.WaitUntil("he sits in his mech again", IsAtHelm);
  tour.Wait(2);
  bob.Picture("the second round");
}

/// He hits whom he aims at, and not the one who stands nearer beside him.
TOUR(RobotsBeside) {
  const TourStart start{.scene = "mech2_quarry", .room = "robots", .mode = TypeGame::WalkingRobots};
  std::vector<Player> all;
  for (int i = 0; i < 4; ++i) {
    all.push_back(tour.Veteran(start));
    all.back().WaitUntil("he sits in his mech", IsAtHelm);
  }
  Player ada = all[0];
  std::vector<Player> enemies;
  for (const Player& player : all)
    if (player.Ask(TDMManager::MyTeam) != ada.Ask(TDMManager::MyTeam)) enemies.push_back(player);
  // Both are used by index below, so the tour cannot go on with fewer.
  ASSERT_EQ(enemies.size(), 2u);
  const auto put = [](Player player, Vector3 place) {
    player.Read([=] {
      PlayerBehavior::MyPlayer()->CurrentCar()->object.SetPosition(place);
      PlayerBehavior::MyPlayer()->CurrentCar()->SetIsImmortal(false);
    });
  };
  const auto health = [](const Player& player) {
    return player.Ask([] { return PlayerBehavior::MyPlayer()->CurrentCar()->health(); });
  };
  const Vector3 ahead = ada.Ask([] { return PlayerBehavior::MyPlayer()->CurrentCar()->object.Forward(); });
  // With ahead = (0, 0, 1), right is (1, 0, 0) and place is (-9, 0.2, -6). The far enemy then
  // stands at z = 12, straight ahead, and the near one at z = 3, first 2 and then 5 to the right.
  const Vector3 right{ahead.z, 0, -ahead.x}, place = Vector3{0, 0.2f, 8} - right * 9 - ahead * 14;  // an open field
  put(ada, place);
  put(enemies[0], place + ahead * 18);
  put(enemies[1], place + ahead * 9 + right * 2);
  tour.Wait(1);
  put(enemies[1], place + ahead * 9 + right * 5);  // still marked
  tour.Wait(0.5);
  ada.Picture("two enemies");
  const int far = health(enemies[0]), near = health(enemies[1]);
  ada.Hold("Left Mouse", 2);
  tour.Wait(0.5);
  EXPECT_LT(health(enemies[0]), far);
  EXPECT_EQ(health(enemies[1]), near);
}
