/*
 * Plays the zombie mode with several games at once: a match found from the lobby, a shared room in
 * which the dead change sides, and a round whose only zombie drops out. `Sides` puts one game's
 * view into text, and comparing these texts between players shows whether their games agree. Most
 * steps depend on the kills before them, so a failed kill ends the tour. Cash is noted before a
 * round's end, after the reward and again in the next round, to catch both a missing payment and a
 * double one.
 */
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "hud/status/BuffManagerUi.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/RoomTimer.h"
#include "modes/zombies/ZombieBuff.h"
#include "modes/zombies/ZombieForm.h"
#include "net/maps/ManagerPVPLevels.h"
#include "support/TourFighting.h"
#include "vehicles/garage/PrivateCarManager.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

/// Such as "Ada zombie, Bob human", as this player's game has it.
std::string Sides() {
  std::string text;
  // The names lead the outer loop, so the order of the text does not depend on how a game lists
  // its players. Somebody with another name is left out.
  for (const std::string name : {"Ada", "Bob", "Cleo", "Dan", "Eve"})
    for (const Ref<PlayerBehavior>& player : GameController::Players())
      if (player->nick() == name)
        text += Join(text.empty() ? "" : ", ", name, player->isZombie ? " zombie" : " human",
                     player->isZombie == (player->localTeam() == Team::One) ? "" : " in the wrong team");
  return text;
}

bool IsZombie() { return PlayerBehavior::MyPlayer()->isZombie; }
bool IsRoundRunning() { return RoomTimer::instance->TimerIsStarted(); }
std::string Result() { return GameController::instance->CurrentGameMode().matchResultParams->ToString(); }
int Cash() { return settings::CashCount(); }
/// All other signs have a name or a time.
bool HasSignOfStance() {
  // A bar counts if it is shown while its timer is hidden.
  return std::ranges::any_of(BuffManagerUi::instance->_holderAccelerations->Children(), [](const auto& sign) {
    const Ref<BoostBarUi> bar = sign->template Find<BoostBarUi>();
    return bar && sign->IsActiveSelf() && !bar->_timer->object.IsActiveSelf();
  });
}

std::string ResultOf(TDMResult result) {
  // Built by the same `ToString` that `Result` uses, so the tours need not know the wording.
  return MatchResultParams{TypeGame::Zombie, result == TDMResult::Winner ? 1 : 2, result}.ToString();
}

bool Kills(Tour& tour, Player killer, Player victim, Vector3 ground) {
  Face(tour, killer, victim, ground);
  return ShootAt(killer, victim, 20);
}

}  // namespace

/// From the lobby, where no other match is drawn, into the hospital.
Player GoToHospital(Tour& tour, const char* language) {
  Player player = tour.Veteran({.language = language, .stored = [](const std::string&) {
                                  ZAVStorage::Set<int>("CerrentLevel_RAVLO", 20, true);
                                }});
  player.GoToLobby();
  player.WaitUntil("he is connected", Network::IsReady);
  // Cuts the list in place, once connected, down to the zombie mode and the hospital, so that
  // nothing else can be drawn. The modes go first: only then is the front one sure to be the
  // zombie mode.
  player.Read([] {
    std::vector<SceneInfo>& modes = ManagerPVPLevels::instance->listSceneName;
    std::erase_if(modes, [](const SceneInfo& mode) { return mode.type != TypeGame::Zombie; });
    std::erase_if(modes.front().settings, [](const auto& map) { return map->nameScene != "pvp8_hospital"; });
  });
  player.Tap("Start/Play");
  return player;
}

TOUR(Outbreak) {
  tour.SetDelay(0.1);
  const Vector3 yard{0, 0.1f, 0}, aside{3.5f, 0.1f, 0};
  std::vector<Player> all;
  // One of the three plays in another language and must still end up in the same match.
  for (const char* language : {"en", "ru", "en"}) all.push_back(GoToHospital(tour, language));
  all[0].WaitFor("GameModes/Zombie");
  all[0].Picture("the lobby");
  // All of them tap before anybody is waited for, since the match needs the others too.
  for (Player player : all) player.Tap("Lobby/FindGame");
  for (Player player : all) player.WaitForSpawn();
  for (Player player : all) player.WaitUntil("the round runs", IsRoundRunning);
  // Who becomes a zombie is drawn, so the players are sorted, zombies first. The three variables
  // below name roles, not nicknames.
  std::ranges::stable_partition(all, [](const Player& player) { return player.Ask(IsZombie); });
  Player ada = all[0], cleo = all[1], bob = all[2];
  const std::string sides = ada.Ask(Sides);
  // As zombies stand in front, this means two zombies and one human: if the second is one, so is
  // the first.
  EXPECT_TRUE(cleo.Ask(IsZombie) && !bob.Ask(IsZombie)) << sides;
  ada.Picture("a zombie");
  bob.Picture("a human");
  EXPECT_TRUE(ada.Ask([] { return PlayerBehavior::MyPlayer()->Weapon()->name; }).starts_with("Zombie_knuckles"));

  ASSERT_TRUE(Kills(tour, ada, bob, yard));
  EXPECT_EQ(ada.Ask([] { return ZombieForm::instance->CountBonuse(); }), 1);
  Face(tour, bob, cleo, aside);  // no other zombie stands in between
  bob.TurnTo(cleo);
  bob.Picture("before a zombie");
  ASSERT_TRUE(ShootAt(bob, cleo, 20));
  ASSERT_TRUE(Kills(tour, ada, bob, yard));
  tour.Wait(1);
  for (const Player& player : all) {
    EXPECT_EQ(player.Ask(Sides), sides) << "the dead stay what they were";
    // Two kills by a zombie and one by the human make 2 to 1.
    EXPECT_EQ(player.Ask([] { return VictoryPointManager::Instance().GetVictoryPoint("One"); }), 2);
    EXPECT_EQ(player.Ask([] { return VictoryPointManager::Instance().GetVictoryPoint("Two"); }), 1);
  }

  // One comes late, and the master leaves.
  Player dan = GoToHospital(tour, "en");
  dan.Tap("Lobby/FindGame");
  dan.WaitForSpawn();
  const auto master = std::ranges::find_if(all, [](const Player& player) { return player.Ask(Room::IsMaster); });
  // The newcomer takes the place of the one who left, so `all` again holds just those who are
  // present.
  master->Quit();
  *master = dan;
  tour.Wait(2);

  std::vector<int> cash;
  std::vector<TDMResult> results;
  for (const Player& player : all) {
    cash.push_back(player.Ask(Cash));
    // Noted while the round runs, as sides may change with the next. The zombies lead 2 to 1 and
    // should win.
    results.push_back(player.Ask(IsZombie) ? TDMResult::Winner : TDMResult::Loser);
  }
  SitOutRound(tour, dan);
  for (int i = 0; Player player : all) {
    player.WaitFor("Hud/ZombiesWin");
    EXPECT_EQ(player.Ask(Result), ResultOf(results[i]));
    EXPECT_GT(player.Ask(Cash), cash[i]);
    // The sum after the reward becomes the new mark, against which the next round shows whether
    // anything was paid again.
    cash[i++] = player.Ask(Cash);
  }
  dan.Picture("results");

  for (Player player : all) player.Tap("Hud/PlayOn");
  for (Player player : all) player.WaitUntil("the next round runs", IsRoundRunning, 40);
  tour.Wait(3);
  for (int i = 0; const Player& player : all) {
    EXPECT_EQ(player.Ask([] { return VictoryPointManager::Instance().GetVictoryPoint("One"); }), 0);
    EXPECT_EQ(player.Ask(Cash), cash[i++]) << "nobody is paid twice";
  }
}

TOUR(Infection) {
  tour.SetDelay(0.1);
  const TourStart start{.scene = "pvp11_Zombie", .room = "infection", .mode = TypeGame::Zombie};
  const Vector3 street{0, 0.1f, 0};
  Player ada = tour.Veteran(start);
  tour.Wait(3);
  ada.Picture("waiting");
  // The same room, entered in another language.
  TourStart russian = start;
  russian.language = "ru";
  Player bob = tour.Veteran(russian), cleo = tour.Veteran(start), dan = tour.Veteran(start);
  dan.WaitUntil("the round begins", IsRoundRunning);
  tour.Wait(4);
  // The first to enter the room is the zombie here; all four games have to say so.
  for (const Player& player : {ada, bob, cleo, dan})
    EXPECT_EQ(player.Ask(Sides), "Ada zombie, Bob human, Cleo human, Dan human");
  for (Player player : {ada, bob}) player.Picture("the round of " + player.Name());
  EXPECT_FALSE(bob.Ask([] { return bool(PrivateCarManager::instance->currentCar()); })) << "here one fights on foot";

  const std::vector<Player> all{ada, bob, cleo, dan};
  for (std::size_t i = 1; i < all.size(); ++i)
    for (std::size_t other = 0; other < i; ++other)
      EXPECT_GT(ProjectOnPlane(all[i].Place() - all[other].Place(), Vector3::Up).Length(), 0.6f) << "one on the other";

  // Who dies is a zombie for all, and leaves something behind for the first who comes.
  bob.Tap("crouch");
  bob.WaitUntil("he sees what it does for him", HasSignOfStance);
  ASSERT_TRUE(Kills(tour, ada, bob, street));
  ada.WaitUntil("she is stronger", [] { return ZombieForm::instance->CountBonuse() == 1; });
  ASSERT_TRUE(Kills(tour, ada, cleo, street));
  ada.WaitUntil("she is stronger still", [] { return ZombieForm::instance->CountBonuse() == 2; });
  tour.Wait(1);
  for (const Player& player : {ada, bob, cleo, dan}) {
    EXPECT_EQ(player.Ask(Sides), "Ada zombie, Bob zombie, Cleo zombie, Dan human");
    // Both bonuses were collected by the killer, so none may be left lying in any of the games.
    EXPECT_FALSE(player.Ask([] { return bool(Scenes::Find<ZombieBuff>()); }));
  }
  dan.Picture("the last human");
  bob.WaitForSpawn();
  tour.Wait(1);
  bob.Picture("infected");
  EXPECT_FALSE(bob.Ask(HasSignOfStance));

  // The master leaves, and somebody comes late.
  ada.Quit();
  Player eve = tour.Veteran(start);
  eve.WaitForSpawn();
  tour.Wait(2);
  for (const Player& player : {bob, cleo, dan, eve})
    EXPECT_EQ(player.Ask(Sides), "Bob zombie, Cleo zombie, Dan human, Eve zombie");

  // A broken link cures nobody.
  bob.CutLink();
  tour.Wait(3);
  bob.RestoreLink();
  // Asked in his own game, which has to learn the sides again after the break.
  bob.WaitUntil("he is back", [] { return Sides() == "Bob zombie, Cleo zombie, Dan human, Eve zombie"; }, 60);

  // Nor do services that are started anew, and with them all numbers. They heal nobody either.
  bob.Read([] { PlayerBehavior::MyPlayer()->SetHealth(60); });
  tour.Rooms().StopServer();
  tour.Wait(2);
  tour.Rooms().StartServer();
  tour.Wait(10);
  for (const Player& player : {bob, cleo, dan, eve})
    EXPECT_EQ(player.Ask(Sides), "Bob zombie, Cleo zombie, Dan human, Eve zombie");
  EXPECT_EQ(bob.Ask([] { return PlayerBehavior::MyPlayer()->health(); }), 60);

  std::vector<int> before;
  for (const Player& player : {bob, cleo, dan, eve}) before.push_back(player.Ask(Cash));
  ASSERT_TRUE(Kills(tour, bob, dan, street));
  for (int i = 0; Player player : {bob, cleo, dan, eve}) {
    player.WaitFor("Hud/ZombiesWin");
    // The last human has just turned, so all four are zombies and all have won, he included.
    EXPECT_EQ(player.Ask(Result), ResultOf(TDMResult::Winner));
    EXPECT_GT(player.Ask(Cash), before[i]);
    before[i++] = player.Ask(Cash);
  }
  dan.Picture("results");

  for (Player player : {bob, cleo, dan, eve}) player.Tap("Hud/PlayOn");
  dan.WaitUntil("the next round begins", IsRoundRunning, 40);
  tour.Wait(3);
  const std::string sides = bob.Ask(Sides);
  for (int i = 0; const Player& player : {bob, cleo, dan, eve}) {
    EXPECT_EQ(player.Ask(Sides), sides);
    // Each "zombie" has one z, and nothing else in the text has any, so this counts the zombies:
    // one of the four is drawn for the new round.
    EXPECT_EQ(std::ranges::count(sides, 'z'), 1) << sides;
    EXPECT_EQ(player.Ask(Cash), before[i++]) << "nobody is paid twice";
  }
}

/// The humans have won when the last zombie is gone, and he learns it as well.
TOUR(LastZombie) {
  tour.SetDelay(0.1);
  const TourStart start{.scene = "pvp11_Zombie", .room = "infection", .mode = TypeGame::Zombie};
  Player ada = tour.Veteran(start), bob = tour.Veteran(start);
  bob.WaitUntil("the round begins", IsRoundRunning);
  tour.Wait(5);
  // She came first and is the only zombie; with her link cut, no zombie is left in the room.
  ada.CutLink();
  bob.WaitFor("Hud/HumansWin", 60);
  EXPECT_EQ(bob.Ask(Result), ResultOf(TDMResult::Winner));
  ada.RestoreLink();
  // Time for her game to return and catch up with a round that ended without her.
  tour.Wait(10);
  ada.Picture("back after the end");
}
