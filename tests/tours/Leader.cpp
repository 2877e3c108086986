#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/network/Room.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "match/rounds/RoomTimer.h"
#include "support/TourFighting.h"
#include "support/TourParties.h"

namespace {

bool AreTwoPlaying() { return Room::PlayerCount() == 2 && PlayerBehavior::MyPlayer(); }
bool IsInTheLobby() { return Scenes::Active() == "Lobby"; }

}  // namespace

/// Whatever she does, her friend goes with her, and neither waits for what cannot come.
TOUR(Leader) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran({.width = 1024, .height = 768}), bob = tour.Veteran({.language = "ru"}),
         cleo = tour.Veteran();
  for (Player player : {ada, bob, cleo}) player.GoToLobby();

  // She plays while he has her invitation, and he comes into the match.
  BecomeFriends(ada, bob);
  InviteToParty(ada, bob);
  bob.WaitFor("join");
  ada.Press("Escape");
  ada.ChooseMode(TypeGame::deathmath);
  bob.Tap("join");
  bob.WaitUntil("he is with her", AreTwoPlaying, 60);

  // He plays to the end of the round, and is paid, before he goes after her.
  cleo.ChooseMode(TypeGame::deathmath);
  for (Player player : {ada, bob, cleo}) player.WaitForSpawn();
  ada.Press("Escape");
  ada.Tap("Hud/Leave");
  ada.GoToLobby();
  SitOutRound(tour, bob);
  bob.Tap("Hud/PlayOn");
  bob.GoToLobby();
  cleo.Quit();
  tour.Wait(1);
  bob.Picture("follows");
  bob.Tap("play");
  EXPECT_FALSE(bob.Sees("Lobby/ChooseMode"));

  // A search that she breaks off.
  ada.ChooseMode(TypeGame::Brawlfields);
  bob.WaitUntil("he has followed", AreTwoPlaying, 60);
  bob.WaitFor("Hud/GetReady", 60);
  tour.Wait(2);
  bob.Picture("waits with her");
  ada.Tap("Hud/ToLobby");
  ada.GoToLobby();
  bob.WaitUntil("he has left, too", IsInTheLobby, 30);
  bob.GoToLobby();
  tour.Wait(5);
  EXPECT_FALSE(bob.Sees("Friends/LeaderPlays"));

  // He leaves a match while his link is broken, and stays out.
  ada.WaitUntil("she is connected", Network::IsReady);
  ada.ChooseMode(TypeGame::TDM);
  bob.WaitUntil("he is with her", AreTwoPlaying, 60);
  for (Player player : {ada, bob}) player.WaitUntil("the round runs", RoomTimer::IsRoundRunning, 60);
  SitOutRound(tour, bob);
  bob.CutLink();
  tour.Wait(1);
  bob.Tap("Hud/ToLobby");
  bob.RestoreLink();
  tour.Wait(30);
  EXPECT_TRUE(bob.Ask(IsInTheLobby));
  bob.GoToLobby();
  bob.Tap(OnScreen("Friends/src_Notification_JoinMatchButton").In("follows the leader"));
  bob.WaitUntil("he is with her again", AreTwoPlaying, 60);

  // So he does when he leaves as soon as the link is back.
  bob.WaitForSpawn();
  bob.CutLink();
  tour.Wait(6);
  bob.RestoreLink();
  bob.WaitUntil("he is back", AreTwoPlaying, 60);
  bob.WaitForSpawn();
  bob.Tap("pause");
  bob.Tap("Hud/Leave");
  bob.GoToLobby();
  bob.CutLink();
  tour.Wait(6);
  bob.RestoreLink();
  tour.Wait(30);
  EXPECT_TRUE(bob.Ask(IsInTheLobby)) << "another broken link changes nothing";

  // A random battle.
  ada.Tap("Hud/ToLobby");
  ada.GoToLobby();
  ada.Tap("Start/Play");
  ada.Tap("Lobby/FindGame");
  bob.WaitUntil("he is with her", AreTwoPlaying, 60);
}

/// Her friend plays with somebody else, as long as he likes, and she does not wait for him for ever.
TOUR(LeaderWithoutCompany) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran(), bob = tour.Veteran({.language = "ru"}), cleo = tour.Veteran();
  for (Player player : {ada, bob, cleo}) player.GoToLobby();
  BecomeFriends(cleo, bob);
  cleo.Press("Escape");
  GatherParty(ada, bob);
  cleo.ChooseMode(TypeGame::Brawlfields);
  cleo.WaitFor("Hud/GetReady", 60);
  bob.Tap("Friends/Friends");
  bob.Tap("Cleo");
  bob.Tap("into his match");
  const auto flies = [] { return PlayerBehavior::MyPlayer() && PlayerBehavior::MyPlayer()->inPlane; };
  for (Player player : {bob, cleo}) player.WaitUntil("they fly together", flies, 90);
  EXPECT_EQ(bob.Ask(Room::PlayerCount), 2);

  ada.ChooseMode(TypeGame::Brawlfields);
  ada.WaitFor("Hud/GetReady", 60);
  tour.Wait(2);
  EXPECT_FALSE(ada.Sees("Royale/PlayAlone")) << "he may be on his way";
  ada.WaitFor("Royale/PlayAlone", 70);
  ada.Picture("her friend does not come");
  ada.Tap("Royale/PlayAlone");
  ada.WaitUntil("she flies", flies, 30);
}

/// His game breaks down in the plane. That match cannot take him back: so he may choose one until she is through.
TOUR(CrashInTheRoyale) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran(), bob = tour.Veteran({.language = "ru"}), cleo = tour.Veteran(), dan = tour.Veteran();
  for (Player player : {ada, bob, cleo, dan}) player.GoToLobby();
  GatherParty(ada, bob);
  for (Player player : {ada, cleo, dan}) player.ChooseMode(TypeGame::Brawlfields);
  for (Player player : {ada, bob, cleo, dan}) player.WaitFor("Royale/Jump", 120);
  tour.Wait(31);  // so much is paid
  const int before = bob.Ask(settings::CashCount), ofDan = dan.Ask(settings::CashCount);
  cleo.Read([&] {  // he is in his first fight, and paid for all of it
    CharacterOf(dan.Name()).GetDamage(10, DamageType::Special, PlayerBehavior::MyPlayer()->viewId(), 1);
  });
  tour.Wait(1);
  bob.Kill();
  dan.Quit();
  const OnScreen read = OnScreen("Lobby/Ok").In("question");
  for (Player player : {bob, dan}) {
    player.Restart();
    if (player.Name() == dan.Name()) player.Tap("Profile/Great");  // he has reached a level by it
    player.WaitFor(read, 60);
  }
  tour.Wait(1);
  bob.Picture("what has become of it");
  const int paid = bob.Ask(settings::CashCount);
  EXPECT_GT(paid, before);
  EXPECT_GT(dan.Ask(settings::CashCount) - ofDan, 5 * (paid - before));
  bob.Tap(read);
  bob.Kill();
  bob.Restart();
  bob.GoToLobby();
  EXPECT_EQ(bob.Ask(settings::CashCount), paid) << "nobody is paid twice";

  tour.Wait(1);
  bob.Picture("he may choose");
  bob.ChooseMode(TypeGame::deathmath);
  bob.WaitForSpawn();
  ada.Press("Escape");
  ada.Tap("Hud/Leave");
  ada.GoToLobby();
  tour.Wait(30);
  EXPECT_FALSE(bob.Ask(IsInTheLobby)) << "he plays, as in any match of his own";
  bob.Press("Escape");
  bob.Tap("Hud/Leave");
  bob.GoToLobby();
  bob.Tap("play");
  EXPECT_FALSE(bob.Sees("Lobby/ChooseMode"));
  ada.ChooseMode(TypeGame::TDM);
  bob.WaitUntil("he has followed her", AreTwoPlaying, 60);
}

/// The next one takes him along.
TOUR(LateForTheTankBattle) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran(), bob = tour.Veteran({.language = "ru"}), cleo = tour.Veteran();
  for (Player player : {ada, bob, cleo}) player.GoToLobby();
  BecomeFriends(ada, cleo);
  InviteToParty(ada, cleo);
  ada.Press("Escape");
  for (Player player : {ada, bob}) player.ChooseMode(TypeGame::tanks);
  for (Player player : {ada, bob}) player.WaitUntil("the battle runs", RoomTimer::IsRoundRunning, 90);
  SitOutRound(tour, ada);
  cleo.Tap("Friends/Friends");
  cleo.Tap("Friends/Requests");
  cleo.Tap("Ada");
  cleo.Tap("accept");
  for (int seconds = 0; seconds < 40; ++seconds, tour.Wait(1))
    ASSERT_TRUE(cleo.Ask(IsInTheLobby)) << "that battle is over";
  ada.Tap("Hud/PlayOn");
  cleo.WaitUntil("she is with her", [] { return Room::PlayerCount() > 1 && PlayerBehavior::MyPlayer(); }, 90);
}

/// Friends who take up her invitation while she searches, and while she plays, come to her as well.
TOUR(LeaderWhoSearches) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran(), bob = tour.Veteran({.language = "ru"}), cleo = tour.Veteran(), dan = tour.Veteran();
  for (Player player : {ada, bob, cleo, dan}) player.GoToLobby();
  for (Player player : {bob, cleo}) BecomeFriends(ada, player);
  for (const Player& player : {bob, cleo}) InviteToParty(ada, player);
  ada.Press("Escape");
  ada.Tap("Start/Play");
  ada.Tap("Lobby/FindGame");
  bob.Tap("join");
  bob.WaitFor("Friends/LeaderSearches", 60);
  bob.Picture("she searches");
  dan.Tap("Start/Play");
  dan.Tap("Lobby/FindGame");
  const auto are = [](int count) { return [=] { return Room::PlayerCount() == count && PlayerBehavior::MyPlayer(); }; };
  bob.WaitUntil("he is with both", are(3), 60);
  cleo.Tap("Friends/Friends");
  cleo.Tap("Friends/Requests");
  cleo.Tap("Ada");
  cleo.Tap("accept");
  cleo.WaitUntil("all are there", are(4), 60);
}
