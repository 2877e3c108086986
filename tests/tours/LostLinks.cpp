/*
 * Plays matches in which a player's link is cut or slowed, his game is paused or killed, or the
 * room server stops, and checks what he is left with afterwards. The usual course is to wait for
 * the round, let one player shoot another, note the cash or the standing, break something, and
 * compare after the return. Functions handed to Ask and Read work on the state of the player they
 * are called for, so one helper serves everybody. Baselines have to be read before the break,
 * since the pay may come at any moment after it.
 */
#include <set>

#include "combatants/player/PlayerBehavior.h"
#include "engine/Frame.h"
#include "engine/core/Scenes.h"
#include "engine/network/Link.h"
#include "engine/network/Messages.h"
#include "engine/network/Room.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/RoomTimer.h"
#include "modes/race/RaceController.h"
#include "modes/royale/BrawlfieldsController.h"
#include "services/rooms/RoomServer.h"
#include "support/Peer.h"
#include "support/Tour.h"
#include "support/TourDriving.h"
#include "support/TourFighting.h"
#include "support/TourParties.h"

namespace {

int Cash() { return settings::CashCount(); }
std::string RoomHere() { return Room::Name(); }
bool IsInLobby() { return Scenes::Active() == "Lobby"; }

/// The services speak another language from now on.
struct LinkToNewServices : Link {
  // The one reply waiting to be received; empty means that there is none. It is declared before
  // the server, whose callback writes to it, and so outlives it.
  std::string answer;
  // A room server of its own, which puts its reply into this object instead of sending it. The
  // callback holds this, so the object has to stay where it was made.
  std::unique_ptr<RoomServer> server = std::make_unique<RoomServer>(
      [this](std::span<const int>, std::string_view message) { answer = message; }, [](int) {});

  // Open from the start, so the refusal reaches the game as a message and not as a failed link.
  State GetState() const override { return State::Open; }
  std::string Cause() const override { return ""; }
  // What the game sends is dropped. The server hears a greeting with a protocol one higher than
  // ours instead, so its answer is the real one to a wrong version.
  void Send(std::string_view) override { server->Received(1, peer::Hello({.protocol = protocolVersion + 1})); }
  std::optional<Arrival> Receive() override {
    if (answer.empty()) return std::nullopt;
    // The exchange empties the answer as it is handed over, so it arrives once, and the next call
    // gives nothing until something is sent again.
    return Arrival{std::exchange(answer, {}), Now()};
  }
  double Now() const override { return Clock::RealTime(); }
  void Close() override {}
};

/// As soon as his link breaks.
void LeadToNewServices(const Player& player) {
  // This sets what makes links, and leaves the present one alone. Each new attempt gets a fresh
  // link with a server of its own.
  player.Read([] { Network::SetLinks([] { return std::make_unique<LinkToNewServices>(); }); });
}

}  // namespace

/// Whoever is away for so long that he cannot come back is paid for what he had done, and learns why.
TOUR(LostLinks) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran({.room = "lost"}), bob = tour.Veteran({.room = "lost", .language = "ru"});
  // A Player is a handle: the copies in these loops act on the same player as ada and bob do.
  for (Player player : {ada, bob}) player.WaitUntil("the round runs", RoomTimer::IsRoundRunning);
  Face(tour, ada, bob);
  // The pay checked below is for what was done in the match, so the tour ends here if the attack
  // fails.
  ASSERT_TRUE(ShootAt(ada, bob));
  tour.Wait(60);
  std::vector<int> cash;
  for (Player player : {ada, bob}) {
    // Read while he is still in the match; after the cut the pay could already be in it.
    cash.push_back(player.Ask(Cash));
    player.CutLink();
  }
  ada.Tap("Hud/ToLobby");  // she does not wait
  // The list has the same order as the one that filled cash, so cash[0] is Ada's and cash[1] is
  // Bob's. Bob has tapped nothing and must get to the lobby by himself.
  for (int i = 0; Player player : {ada, bob}) {
    player.WaitUntil("he is in the lobby", IsInLobby, 60);
    tour.Wait(1);
    player.Picture("the lobby of " + player.Name());
    EXPECT_GT(player.Ask(Cash), cash[i++]);
  }
}

/// He answers a call, and it takes longer than the match waits for him.
TOUR(PutAsideForLong) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran({.room = "aside"}), bob = tour.Veteran({.room = "aside"});
  for (Player player : {ada, bob}) player.WaitUntil("the round runs", RoomTimer::IsRoundRunning);
  Face(tour, ada, bob);
  ASSERT_TRUE(ShootAt(ada, bob));
  tour.Pass(60);
  const int cash = bob.Ask(Cash);
  // Only Bob's game stands still; Ada's goes on, and so does the match.
  bob.Read(Frame::Pause);
  // This has to be longer than the match waits for him. After a shorter pause he could still be in
  // it, and the wait for the lobby would fail.
  tour.Pass(70);
  bob.Read(Frame::Resume);
  bob.WaitUntil("he is in the lobby", IsInLobby, 60);
  tour.Wait(1);
  bob.Picture("the lobby");
  EXPECT_GT(bob.Ask(Cash), cash);
}

// One of three loses his link after the jump. He still gets a place and his results, and once the
// link is back he can go on to another match.
TOUR(LostInTheRoyale) {
  tour.SetDelay(0.1);
  std::vector<Player> all;
  for (int i = 0; i < 3; ++i) {
    Player player = all.emplace_back(tour.Veteran());
    player.GoToLobby();
    player.ChooseMode(TypeGame::Brawlfields);
  }
  Player bob = all[1];
  bob.WaitFor("Royale/Jump", 120);
  tour.Wait(3);
  bob.CutLink();
  bob.WaitFor("Royale/Place", 60);
  tour.Wait(40);  // he reads them at leisure
  bob.Picture("his results");
  // Not before the results have been seen without a link. The next match needs one again, so this
  // comes before the tap.
  bob.RestoreLink();
  bob.Tap("Hud/PlayOn");
  // He could be in a room and have a controller in a running match too; that it has no start yet
  // tells the new one from it.
  bob.WaitUntil(
      "he looks for another match",
      [] { return Room::IsJoined() && BrawlfieldsController::instance && !BrawlfieldsController::StartOfMatch(); }, 60);
}

/// It ends for all at once: nobody has come in last.
TOUR(AnUpdateEndsTheRoyale) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran(), bob = tour.Veteran();
  for (Player player : {ada, bob}) {
    player.GoToLobby();
    player.ChooseMode(TypeGame::Brawlfields);
  }
  for (Player player : {ada, bob}) player.WaitFor("Royale/Jump", 120);
  // Before the server stops: otherwise the games would look for the old services again and never
  // hear of a new version.
  for (const Player& player : {ada, bob}) LeadToNewServices(player);
  tour.Rooms().StopServer();
  for (Player player : {ada, bob}) {
    player.Tap("Lobby/Ok");  // he has read that he needs the new version
    player.WaitFor("Lobby/MatchIsOver");
  }
}

// Bob is in Ada's party but is turned away by the new services. Ada then plays with Cleo, and the
// round must not be held up for him.
TOUR(NobodyWaitsForAFriendWhoHasNotUpdated) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran(), bob = tour.Veteran(), cleo = tour.Veteran();
  for (Player player : {ada, bob, cleo}) player.GoToLobby();
  GatherParty(ada, bob);
  LeadToNewServices(bob);
  // He breaks his own link, as the new services are met only with the next one. The server runs on
  // for Ada and Cleo.
  bob.Read(Network::Disconnect);
  bob.Tap("Lobby/Ok");
  tour.Wait(16);
  for (Player player : {ada, cleo}) player.ChooseMode(TypeGame::TDM);
  for (Player player : {ada, cleo})
    player.WaitUntil("both are there", [] { return GameController::Players().size() == 2; });
  // Taken when both have seen each other, so the time spent on finding a match does not count
  // against the eight seconds.
  const double met = tour.Time();
  ada.WaitUntil("the round runs", RoomTimer::IsRoundRunning);
  EXPECT_LT(tour.Time() - met, 8);
}

// Bob drops out after one lap and is paid at once, but less than Ada, who drives two more and
// finishes.
TOUR(LostInTheRace) {
  tour.SetDelay(0.1);
  const TourStart start{.scene = "race1_valley", .room = "lost", .mode = TypeGame::race};
  Player ada = tour.Veteran(start), bob = tour.Veteran(start);
  ada.WaitUntil("the race begins", [] { return RaceController::instance->enableMove; }, 60);
  RushThroughLap(tour, {ada, bob});
  const int cash = bob.Ask(Cash);
  bob.CutLink();
  bob.WaitUntil("he is in the lobby", IsInLobby, 60);
  tour.Wait(1);
  bob.Picture("the lobby");
  // Ada's cash is read before her last laps, so the difference below holds what she gets for the
  // finish.
  const int paid = bob.Ask(Cash) - cash, before = ada.Ask(Cash);
  for (int lap = 0; lap < 2; ++lap) RushThroughLap(tour, {ada});
  ada.WaitFor("Hud/PlayOn");
  EXPECT_GT(paid, 0);
  EXPECT_LT(paid, ada.Ask(Cash) - before);
}

/// His character still stood there, and would have played on his side for half a minute.
TOUR(StartedAnewAfterACrash) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran({.room = "crash"}), bob = tour.Veteran({.room = "crash"});
  for (Player player : {ada, bob}) player.WaitUntil("the round runs", RoomTimer::IsRoundRunning, 60);
  bob.Kill();
  bob.Restart();
  bob.WaitForSpawn();
  tour.Wait(1);
  // Three would mean that the old character or its member is still there beside the new one. The
  // room and the game keep separate counts, so both are asked.
  EXPECT_EQ(ada.Ask(Room::PlayerCount), 2);
  EXPECT_EQ(ada.Ask([] { return std::ssize(GameController::Players()); }), 2);
}

/// Their characters are made anew, on the same ground and with the same score, whoever is back first.
TOUR(ServicesStartedAnew) {
  tour.SetDelay(0.1);
  const TourStart start{.room = "anew", .mode = TypeGame::TDM};
  Player ada = tour.Veteran(start);
  // Ada is still alone, so the rule is settled before the others join.
  PlayRule(ada, "Plain");
  Player bob = tour.Veteran(start), cleo = tour.Veteran(start), dan = tour.Veteran(start);
  for (Player player : {ada, bob, cleo, dan}) player.WaitUntil("the round runs", RoomTimer::IsRoundRunning, 60);
  Face(tour, ada, bob);
  ASSERT_TRUE(ShootAt(ada, bob));
  bob.WaitForSpawn();
  tour.Wait(4);
  // Gives for example "Two with 60, score 1". The score is that of team One whoever is asked, so
  // it is 1 for both teams after Ada's one hit.
  const auto standing = [] {
    const PlayerBehavior& me = *PlayerBehavior::MyPlayer();
    return Join(ToText(me.localTeam()), " with ", me.health(), ", score ",
                VictoryPointManager::Instance().GetVictoryPoint("One"));
  };
  const std::string one = "One with 60, score 1", two = "Two with 60, score 1";
  // Teams alternate in the order of joining: Ada and Cleo are One, Bob and Dan are Two.
  const std::vector<std::string> before{one, two, one, two};
  // The second time, what was restored by the first has to survive as well.
  for (int again = 0; again < 2; ++again) {
    std::vector<Vector3> places;
    for (const Player& player : {ada, bob, cleo, dan}) {
      // A health that a newly made character would not have by itself, so it shows that the old
      // state was brought back.
      player.Read([] { PlayerBehavior::MyPlayer()->SetHealth(60); });
      places.push_back(player.Place());
    }
    // These two stay cut while the server is already running again, so Bob and Dan are back before
    // them, although Ada was the first in the room.
    for (Player player : {ada, cleo}) player.CutLink();
    tour.Rooms().StopServer();
    tour.Wait(2);
    tour.Rooms().StartServer();
    tour.Wait(4);
    for (Player player : {ada, cleo}) player.RestoreLink();
    tour.Wait(10);
    for (int i = 0; const Player& player : {ada, bob, cleo, dan}) {
      EXPECT_EQ(player.Ask(standing), before[i]);
      // The index moves on here, in the last use of the pass; before[i] above needs the same one.
      EXPECT_LT(Distance(player.Place(), places[i++]), 1.5f);
    }
  }
}

/// All read the same result, also who is back later than the others.
TOUR(ServicesStartedAnewAsARoundEnds) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran({.room = "end"}), bob = tour.Veteran({.room = "end"}), cleo = tour.Veteran({.room = "end"});
  // Whoever has just spawned cannot be hurt for a while, and a shot in that time would change no
  // places.
  for (Player player : {ada, bob, cleo})
    player.WaitUntil(
        "he can be hurt", [] { return RoomTimer::IsRoundRunning() && !PlayerBehavior::MyPlayer()->IsImmortal(); }, 60);
  Face(tour, bob, ada);
  ASSERT_TRUE(ShootAt(bob, ada));
  tour.Wait(3);
  // The end is moved to one second from now. The server stops half a second later, so the round
  // runs out while nobody has a link.
  ada.Read([] { Room::Set("EndRoundTime", Network::Time() + 1); });
  tour.Wait(0.5);
  bob.CutLink();
  tour.Rooms().StopServer();
  tour.Wait(2);
  tour.Rooms().StartServer();
  tour.Wait(6);
  bob.RestoreLink();
  tour.Wait(20);
  // A set, as it would shrink if two players had worked out the same place: 1, 2, 2 leaves two
  // entries and fails.
  std::set<int> places;
  for (const Player& player : {ada, bob, cleo})
    places.insert(player.Ask([] { return GameController::instance->CurrentGameMode().matchResultParams->place; }));
  EXPECT_EQ(places, (std::set{1, 2, 3}));
}

/// He answers a call, and has won the day's first round all the same.
TOUR(PutAsideAsTheRoundEnds) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran({.room = "call"}), bob = tour.Veteran({.room = "call"});
  for (Player player : {ada, bob}) player.WaitUntil("the round runs", RoomTimer::IsRoundRunning);
  Face(tour, ada, bob);
  ASSERT_TRUE(ShootAt(ada, bob));
  // Leaves five seconds of the round. The pause of ten then covers its end, with about five more
  // behind it.
  tour.Pass(ada.Ask([] { return RoomTimer::instance->GetTime(); }) - 5);
  ada.Read(Frame::Pause);
  tour.Wait(10);
  ada.Read(Frame::Resume);
  ada.WaitFor("Hud/ForFirstWin");
}

/// Half a minute on a slow link ends the match as a lost one does. Whoever comes back into it is not paid twice.
TOUR(SlowLinks) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran({.room = "slow"}), bob = tour.Veteran({.room = "slow"});
  for (Player player : {ada, bob}) player.WaitUntil("the round runs", RoomTimer::IsRoundRunning, 60);
  Face(tour, ada, bob);
  ASSERT_TRUE(ShootAt(ada, bob));
  tour.Wait(20);
  const int cash = bob.Ask(Cash);
  // The delay holds for everybody in the tour, not for Bob alone, which is why somebody new has to
  // join below.
  tour.SetDelay(0.6);
  tour.Wait(10);
  tour.Veteran({.room = "slow"});  // keeps the match going
  bob.WaitUntil("he is in the lobby", IsInLobby, 40);
  tour.SetDelay(0.1);
  tour.Wait(1);
  bob.Picture("the lobby");
  EXPECT_GT(bob.Ask(Cash), cash);

  bob.Tap(OnScreen("Lobby/Ok").In("question"));
  bob.GoToLobby();
  bob.ChooseMode(TypeGame::deathmath);
  bob.WaitForSpawn();
  bob.Picture("back");
  // The same room by name: he is back in the match that has already paid him, not in a new one.
  EXPECT_EQ(bob.Ask(RoomHere), "slow");
  bob.WaitFor("Hud/PlayOn", 300);
  // His share covers only what he has played since he came back, so it has to stay clearly below a
  // whole match.
  EXPECT_LT(bob.Ask([] { return RoomTimer::instance->EarnedShare(); }), 0.9f);
}

/// Just before it, or before its results: she has lost all the same, and is paid for it.
TOUR(LinksThatBreakAsTheRoundEnds) {
  tour.SetDelay(0.1);
  // Four cases: each mode with the link cut four seconds before the end, and 0.3 seconds after it.
  for (const TypeGame mode : {TypeGame::deathmath, TypeGame::TDM})
    for (const double left : {4.0, -0.3}) {
      // Each case has a room of its own, and the name tells in a failed check which one it was.
      const std::string room = Join("end of ", ToText(mode), left);
      Player ada = tour.Veteran({.room = room, .mode = mode});
      if (mode == TypeGame::TDM) PlayRule(ada, "Plain");
      Player bob = tour.Veteran({.room = room, .mode = mode});
      ada.WaitUntil(
          "she can be hurt", [] { return RoomTimer::IsRoundRunning() && !PlayerBehavior::MyPlayer()->IsImmortal(); },
          60);
      tour.Wait(1);
      // Bob deals the damage under his own view id, more than she can bear, so that Ada is behind
      // when the round ends.
      bob.Read([&] {
        CharacterOf(ada.Name())
            .GetDamage(200, DamageType::Special, PlayerBehavior::MyPlayer()->viewId(), {}, std::nullopt, 1,
                       "Weapon_Rifle01");
      });
      tour.Wait(1);
      const auto timeLeft = [&] { return ada.Ask([] { return static_cast<double>(RoomTimer::instance->GetTime()); }); };
      // The time is asked again after the pass, so what it took too long is made up for. With 8
      // seconds left the wait is 4 for the first case and 8.3 for the second.
      tour.Pass(timeLeft() - 8);
      tour.Wait(timeLeft() - left);
      const int cash = ada.Ask(Cash);
      ada.CutLink();
      tour.Wait(1);
      ada.RestoreLink();
      tour.Wait(15);
      EXPECT_GT(ada.Ask(Cash), cash) << room;
      EXPECT_EQ(ada.Ask([] { return GameController::instance->CurrentGameMode().matchResultParams->matchResult; }),
                TDMResult::Loser)
          << room;
      // Both leave before the next case starts its own pair.
      for (Player player : {ada, bob}) player.Quit();
    }
}
