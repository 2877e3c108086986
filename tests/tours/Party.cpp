#include "combatants/player/PlayerBehavior.h"
#include "engine/network/Room.h"
#include "social/party/PartyManager.h"
#include "support/TourFighting.h"
#include "support/TourParties.h"

TOUR(Party) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran({.width = 1024, .height = 768}),
         bob = tour.Veteran({.width = 2400, .height = 1080, .language = "ru"}), cleo = tour.Veteran(),
         dan = tour.Veteran();
  for (Player player : {ada, bob, cleo, dan}) player.GoToLobby();
  BecomeFriends(ada, bob);
  BecomeFriends(cleo, dan);

  InviteToParty(ada, bob);
  bob.WaitFor("join");
  tour.Wait(1);
  bob.Picture("invited");
  bob.Tap("decline");
  ada.Tap("into the party");
  bob.Tap("join");
  bob.WaitFor("Friends/msg_access");
  tour.Wait(1);
  bob.Picture("joined");
  ada.WaitUntil("he is in her party", [] { return PartySize() == 2; });
  ada.Picture("party");
  bob.Tap("Friends/Friends");
  tour.Wait(1);
  bob.Picture("party of Bob");
  bob.Press("Escape");
  InviteToParty(cleo, dan);
  dan.Tap("join");
  cleo.WaitUntil("he is in her party", [] { return PartySize() == 2; });
  for (Player leader : {ada, cleo}) {
    leader.Press("Escape");
    leader.ChooseMode(TypeGame::Brawlfields);
  }
  const auto isInRoom = [] { return Room::PlayerCount() == 4; };
  for (Player player : {ada, bob, cleo, dan}) player.WaitUntil("both parties are there", isInRoom, 60);
  for (Player player : {ada, bob, cleo, dan}) player.WaitFor("Royale/Jump", 90);
  const auto number = [] { return PartyManager::instance->PartyId(); };
  EXPECT_EQ(ada.Ask(number), bob.Ask(number));
  EXPECT_EQ(cleo.Ask(number), dan.Ask(number));
  EXPECT_NE(ada.Ask(number), cleo.Ask(number));
  bob.Picture("plane");
  ada.Tap("Royale/Jump");
  bob.Tap("Royale/Jump");
  cleo.Tap("Royale/Jump");
  dan.Tap("Royale/Jump");
  for (Player player : {ada, bob, cleo, dan}) player.Dive();
  for (Player player : {ada, bob, cleo, dan}) {
    player.WaitForSpawn();
    player.KeyUp("W");
  }

  // They know each other, also after a lost link and under a new master, and do each other no harm.
  const auto mates = [] { return PartyManager::instance->activePlayersInMyTeam().size(); };
  for (const Player& player : {ada, bob, cleo, dan}) EXPECT_EQ(player.Ask(mates), 1u);
  const auto knowsPlaceToMeet = [] {
    return std::ranges::any_of(PartyManager::instance->partyMembers,
                               [](const auto& member) { return member.second.mapItem->object.IsActive(); });
  };
  ada.Press("M");
  ada.Tap("sheet");
  tour.Wait(1);
  ada.Press("Escape");
  EXPECT_TRUE(bob.Ask(knowsPlaceToMeet));
  EXPECT_FALSE(dan.Ask(knowsPlaceToMeet));
  bob.CutLink();
  tour.Wait(6);
  bob.RestoreLink();
  bob.WaitUntil("he is back", [] { return Room::IsJoined() && PlayerBehavior::MyPlayer(); }, 60);
  bob.WaitForSpawn();
  ada.WaitUntil("her mate is back", [=] { return mates() == 1; });
  bob.WaitUntil("his mate is there", [=] { return mates() == 1; });
  EXPECT_EQ(ada.Ask(number), bob.Ask(number));
  Face(tour, ada, bob, {-210, 0.3f, 100});
  tour.Wait(1);
  ada.Picture("mate");
  EXPECT_FALSE(ShootAt(ada, bob, 3));
  EXPECT_EQ(bob.Ask([] { return PlayerBehavior::MyPlayer()->health(); }), 100);

  // The leader's party wins, and meets in the lobby again.
  for (Player player : {cleo, dan}) player.Quit();
  for (Player player : {ada, bob}) player.WaitFor("Hud/ToLobby", 60);
  tour.Wait(2);
  bob.Picture("victory");
  for (Player player : {ada, bob}) {
    player.Tap("Hud/ToLobby");
    player.GoToLobby();
  }
  EXPECT_EQ(bob.Ask(PartySize), 2);
  bob.Tap("Friends/Friends");
  bob.Tap("leave the party");
  bob.WaitUntil("he is in no party", [] { return PartySize() == 0; });
  ada.WaitUntil("nor is she", [] { return PartySize() == 0; }, 60);
}

TOUR(FriendsMatch) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran({.width = 1024, .height = 768}), bob = tour.Veteran({.language = "ru"});
  for (Player player : {ada, bob}) player.GoToLobby();
  BecomeFriends(ada, bob);
  ada.WaitFor("Bob");
  ada.Press("Escape");
  const auto areTogether = [] { return Room::PlayerCount() == 2 && PlayerBehavior::MyPlayer(); };

  // She takes him along, out of his training.
  bob.GoIntoMatch();
  ada.Tap("Start/Play");
  ada.Tap("Friends/TakeAlong");
  ada.Tap("Bob");
  ada.Tap("Friends/TakeAlong");
  ada.Tap("back");
  ada.ChooseMode(TypeGame::deathmath);
  bob.WaitFor("join", 90);
  tour.Wait(1);
  bob.Picture("wanted");
  bob.Tap("join");
  bob.WaitUntil("he is with her", areTogether, 60);

  // He goes, and comes back by himself.
  bob.Quit();
  bob.Restart();
  bob.GoToLobby();
  bob.Tap("Friends/Friends");
  bob.Tap("Ada");
  tour.Wait(1);
  bob.Picture("she plays");
  bob.Tap("into his match");
  bob.WaitUntil("he is with her again", areTogether, 60);
  bob.WaitForSpawn();
  bob.Picture("together");
}
