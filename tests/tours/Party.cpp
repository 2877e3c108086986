/*
 * Brings friends together in the lobby and follows them as parties and guests into matches and
 * back. One player acts, and the effect is then awaited in the games of the others, so nearly
 * every step is an act in one game and a wait in another. Friendship comes before an invitation,
 * an invitation before joining, and a leader's choice of mode before the others are looked for in
 * the match. The tours differ in what gets in the way: other matches, lost links, kills, refusals,
 * late answers and a friend removed.
 */
#include "combatants/player/PlayerBehavior.h"
#include "engine/network/Room.h"
#include "engine/widgets/map/MapItem.h"
#include "match/deathmatch/TDMManager.h"
#include "match/rounds/RoomTimer.h"
#include "progression/levels/LevelManager.h"
#include "social/friends/FriendsController.h"
#include "social/party/ConnectPartyController.h"
#include "social/party/PartyManager.h"
#include "support/TourFighting.h"
#include "support/TourParties.h"

/// From the lobby, into the one that she then chooses.
static void CallIntoMatch(Player player, const char* friendsName) {
  // TakeAlong is tapped twice, once to get to the friends and once more after the name. The mode
  // comes last, since the friend has to be chosen before her match begins.
  player.Tap("Start/Play");
  player.Tap("Friends/TakeAlong");
  player.Tap(friendsName);
  player.Tap("Friends/TakeAlong");
  player.Tap("back");
  player.ChooseMode(TypeGame::deathmath);
}

TOUR(Party) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran({.width = 1024, .height = 768}),
         bob = tour.Veteran({.width = 2400, .height = 1080, .language = "ru"}), cleo = tour.Veteran(),
         dan = tour.Veteran(), eve = tour.Veteran({.name = "Eve"}), fay = tour.Veteran({.name = "Fay"});
  // Player is copied freely here and in the loops: each copy drives the same game. The lists set
  // Ada's party of four apart from all six, among whom Eve and Fay are the other party.
  const std::vector party{ada, bob, cleo, dan}, all{ada, bob, cleo, dan, eve, fay};
  for (Player player : all) player.GoToLobby();
  for (Player player : {bob, cleo, dan}) BecomeFriends(ada, player);

  InviteToParty(ada, bob);
  bob.WaitFor("join");
  tour.Wait(1);
  bob.Picture("invited");
  bob.Tap("decline");
  // His refusal is not final: once Ada has gone into the party, he can join it after all.
  ada.Tap("into the party");
  bob.Tap("join");
  bob.WaitFor("Friends/msg_access");
  tour.Wait(1);
  bob.Picture("joined");
  for (Player player : {cleo, dan}) {
    InviteToParty(ada, player);
    player.Tap("join");
  }
  for (Player player : party) player.WaitUntil("all are in the party", [] { return PartySize() == 4; });
  ada.Picture("party");
  bob.Tap("Friends/Friends");
  tour.Wait(1);
  bob.Picture("party of Bob");
  bob.Press("Escape");
  ada.Press("Escape");

  // They follow her to another party that waits for a team match, and fight on one side.
  GatherParty(eve, fay);
  eve.ChooseMode(TypeGame::SkyBlock);
  // Only the two leaders choose a mode; the others have to be brought along, four and two, which
  // makes the 6 awaited below.
  ada.ChooseMode(TypeGame::SkyBlock);
  for (Player player : party) {
    player.WaitUntil("all are there", [] { return Room::PlayerCount() == 6; }, 60);
    player.WaitForSpawn();
  }
  for (const Player& player : party) EXPECT_EQ(player.Ask(TDMManager::MyTeam), ada.Ask(TDMManager::MyTeam));
  for (const Player& player : {eve, fay}) EXPECT_NE(player.Ask(TDMManager::MyTeam), ada.Ask(TDMManager::MyTeam));
  Face(tour, ada, cleo, {0, 0.1f, 39});
  ada.Picture("side by side");
  // Checked from both ends: Ada's fire has no effect by her own account, and Cleo's game still
  // gives full health.
  EXPECT_FALSE(ShootAt(ada, cleo, 3));
  EXPECT_EQ(cleo.Ask([] { return PlayerBehavior::MyPlayer()->health(); }), 100);
  const auto leave = [](Player player) {
    player.Press("Escape");
    player.Tap("Hud/Leave");
    player.GoToLobby();
  };
  // He goes alone while the others still play, since the way back is offered to one whose leader
  // is in a match.
  leave(bob);
  const OnScreen back = OnScreen("Friends/src_Notification_JoinMatchButton").In("follows the leader");
  bob.WaitFor(back);
  bob.Picture("left by himself");
  bob.Tap(back);
  bob.WaitForSpawn();
  for (Player player : all) leave(player);

  // And into a battle royale.
  for (Player leader : {eve, ada}) leader.ChooseMode(TypeGame::Brawlfields);
  for (Player player : all) player.WaitUntil("both parties are there", [] { return Room::PlayerCount() == 6; }, 60);
  for (Player player : all) player.WaitFor("Royale/Jump", 90);
  const auto number = [] { return PartyManager::instance->PartyId(); };
  for (const Player& player : party) EXPECT_EQ(player.Ask(number), ada.Ask(number));
  EXPECT_EQ(eve.Ask(number), fay.Ask(number));
  EXPECT_NE(ada.Ask(number), eve.Ask(number));
  bob.Picture("plane");
  // Jumping and spawning are separate loops: waiting for one player's spawn before the next one
  // jumps would leave the rest in the plane.
  for (Player player : all) {
    player.Tap("Royale/Jump");
    player.Dive();
  }
  for (Player player : all) {
    player.WaitForSpawn();
    player.KeyUp("W");
  }

  // They know each other, also after a lost link and under a new master, and do each other no harm.
  const auto mates = [] { return PartyManager::instance->activePlayersInMyTeam().size(); };
  // Four in the party, less the player who is asked.
  for (const Player& player : party) EXPECT_EQ(player.Ask(mates), 3u);
  const auto marks = [] {
    return std::ranges::count_if(PartyManager::instance->partyMembers,
                                 [](const auto& member) { return member.second.mapItem->object.IsActive(); });
  };
  // Ids and the green part of each colour in one text, in the order of partyMembers. Comparing it
  // with Bob's later shows that the four games agree and that the lost link has changed nothing.
  const auto colors = [] {
    std::string text;
    for (const auto& [id, member] : PartyManager::instance->partyMembers) text += Join(id, " ", member.color.g, ", ");
    return text;
  };
  const std::string before = bob.Ask(colors);
  // Her tap on the map sets a mark, which Bob in her party must see and Eve must not.
  ada.Press("M");
  ada.Tap("sheet");
  tour.Wait(1);
  ada.Press("Escape");
  EXPECT_EQ(bob.Ask(marks), 1);
  EXPECT_EQ(eve.Ask(marks), 0);
  // Needed for what follows: only if Eve is the master does her leaving hand the room to somebody
  // else, and Bob's link is cut right after she has gone.
  EXPECT_TRUE(eve.Ask(Room::IsMaster));
  eve.Quit();
  bob.CutLink();
  tour.Wait(6);
  bob.RestoreLink();
  bob.WaitUntil("he is back", [] { return Room::IsJoined() && PlayerBehavior::MyPlayer(); }, 60);
  bob.WaitForSpawn();
  for (Player player : party) {
    player.WaitUntil("all mates are there", [=] { return mates() == 3; });
    EXPECT_EQ(player.Ask(colors), before);
    EXPECT_EQ(player.Ask(number), bob.Ask(number));
  }
  EXPECT_EQ(bob.Ask(marks), 1);
  Face(tour, ada, bob, {-210, 0.3f, 100});
  tour.Wait(1);
  ada.Picture("mate");
  EXPECT_FALSE(ShootAt(ada, bob, 3));
  EXPECT_EQ(bob.Ask([] { return PlayerBehavior::MyPlayer()->health(); }), 100);

  // The leader's party wins, and meets in the lobby again.
  fay.Quit();
  for (Player player : party) player.WaitFor("Hud/ToLobby", 60);
  tour.Wait(2);
  bob.Picture("victory");
  for (Player player : party) {
    player.Tap("Hud/ToLobby");
    player.GoToLobby();
  }
  EXPECT_EQ(bob.Ask(PartySize), 4);
  for (Player player : {bob, cleo, dan}) {
    player.Tap("Friends/Friends");
    player.Tap("leave the party");
    player.WaitUntil("he is in no party", [] { return PartySize() == 0; });
  }
  // Ada does not leave by herself. A party of one is none, so the size in her game has to drop to
  // 0 once the others have gone.
  ada.WaitUntil("nor is she", [] { return PartySize() == 0; }, 60);
}

/// From their first round on, though she is there long before them.
TOUR(PartyAmongStrangers) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran({.width = 1024, .height = 768}), bob = tour.Veteran({.language = "ru"}),
         cleo = tour.Veteran(), eve = tour.Veteran({.name = "Eve"}),
         fay = tour.Veteran({.name = "Fay", .language = "ru"});
  const std::vector party{ada, bob, cleo}, strangers{eve, fay}, all{ada, bob, cleo, eve, fay};
  for (Player player : all) player.GoToLobby();
  GatherParty(ada, bob);
  BecomeFriends(ada, cleo);
  InviteToParty(ada, cleo);
  cleo.Tap("join");
  for (Player player : party) player.WaitUntil("all are in the party", [] { return PartySize() == 3; });
  for (Player player : {ada, cleo}) player.Press("Escape");
  for (const TypeGame mode : {TypeGame::TDM, TypeGame::WalkingRobots}) {
    SCOPED_TRACE(ToText(mode));
    // Bob and Cleo choose nothing, as Ada brings them. Fay comes last and is told to wait for the
    // party; then it is three against two.
    for (Player player : {eve, ada, fay}) player.ChooseMode(mode);
    fay.WaitFor("Hud/WaitingForParty", 30);
    tour.Wait(0.5);
    for (Player player : {ada, fay}) player.Picture(Join(player.Name(), " waits for friends in ", mode));
    for (Player player : all) player.WaitUntil("the round runs", RoomTimer::IsRoundRunning, 40);
    for (const Player& player : party) EXPECT_EQ(player.Ask(TDMManager::MyTeam), ada.Ask(TDMManager::MyTeam));
    for (const Player& player : strangers) EXPECT_NE(player.Ask(TDMManager::MyTeam), ada.Ask(TDMManager::MyTeam));
    for (Player player : {eve, fay, ada, bob, cleo}) {
      player.WaitForSpawn();
      player.Press("Escape");
      player.Tap("Hud/Leave");
      player.GoToLobby();
    }
  }
}

TOUR(NobodyWaitsForFriendsWhoPlaySomethingElse) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran(), bob = tour.Veteran(), eve = tour.Veteran({.name = "Eve"});
  for (Player player : {ada, bob, eve}) player.GoToLobby();
  GatherParty(ada, bob);
  // He goes before Ada chooses, so that he is elsewhere when her match fills.
  bob.GoIntoMatch();
  for (Player player : {eve, ada}) player.ChooseMode(TypeGame::TDM);
  for (Player player : {eve, ada}) player.WaitForSpawn();
  // Much shorter than the 40 of the tour before, so that waiting for Bob in vain would show.
  ada.WaitUntil("the round runs", RoomTimer::IsRoundRunning, 8);
}

/// His link is silent just then, and its verdict comes late.
TOUR(WhoPlaysOnAfterHisLeaderHasLeftReadsHowTheRoundEnds) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran(), bob = tour.Veteran(), eve = tour.Veteran({.name = "Eve"});
  const std::vector all{ada, bob, eve};
  for (Player player : all) player.GoToLobby();
  GatherParty(ada, bob);
  for (Player player : {eve, ada}) player.ChooseMode(TypeGame::deathmath);
  for (Player player : all) player.WaitUntil("the round runs", RoomTimer::IsRoundRunning, 60);
  Face(tour, bob, eve);
  // An ASSERT, unlike the EXPECTs around it: if he does not hit her, the tour ends here.
  ASSERT_TRUE(ShootAt(bob, eve));
  ada.Press("Escape");
  ada.Tap("Hud/Leave");
  const auto left = [&] { return bob.Ask([] { return static_cast<double>(RoomTimer::instance->GetTime()); }); };
  // left() asks his clock anew each time. With 120 left the tour passes 115, then waits about 4 of
  // the remaining 5, which puts the cut about 1 before the end of the round.
  tour.Pass(left() - 5);
  tour.Wait(left() - 1);
  bob.CutLink();
  // The round ends about 1 into this wait, and he gets his link back some 8 later.
  tour.Wait(9);
  bob.RestoreLink();
  bob.WaitFor("Hud/ForRound");
}

TOUR(FriendsMatch) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran({.width = 1024, .height = 768, .isAtHome = true}),
         bob = tour.Veteran({.language = "ru", .isAtHome = true});
  for (Player player : {ada, bob}) player.GoToLobby();

  // She finds him by the network that both are in.
  ada.Tap("Friends/Friends");
  ada.Tap("Friends/Search");
  ada.WaitFor("Friends/near_you", 60);
  ada.Tap("Bob");
  ada.Picture("nearby");
  ada.Tap("Friends/btn_addFriend");
  bob.Tap("Friends/Friends");
  bob.Tap("Friends/Requests");
  bob.Tap("Ada");
  bob.Tap("accept");
  bob.WaitFor("Friends/src_Notification_AcceptInviteSuccessful");
  bob.Press("Escape");
  // In() narrows the search, as the same label stands in more than one place.
  ada.Tap(OnScreen("Friends/Friends").In("tabs"));
  ada.WaitFor("Bob");
  ada.Press("Escape");
  // Asks for the count and for his own player, as being in the room is not yet having a figure
  // there.
  const auto areTogether = [] { return Room::PlayerCount() == 2 && PlayerBehavior::MyPlayer(); };

  // She takes him along, out of his training.
  bob.GoIntoMatch();
  CallIntoMatch(ada, "Bob");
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

  // There they write to each other as friends, too.
  bob.Tap("chat");
  bob.Tap(OnScreen("Friends/Friends").In("chat window"));
  bob.Tap(OnScreen("message line").In("friends"));
  bob.Type("Привет\n");
  bob.WaitFor("Привет");
  tour.Wait(1);
  bob.Picture("a friend in the match");
  ada.WaitFor("Привет");  // while she fights
  ada.Picture("a friend writes");
  // Opening the chat is not enough to have read it: the count of new messages goes from 1 to 0
  // only when she opens the friends' part.
  ada.Tap("chat");
  tour.Wait(1);
  EXPECT_EQ(ada.Ask([] { return FriendsController::instance->CountNewMessages(); }), 1) << "she has not seen it there";
  ada.Tap(OnScreen("Friends/Friends").In("chat window"));
  ada.WaitFor("Привет");
  EXPECT_EQ(ada.Ask([] { return FriendsController::instance->CountNewMessages(); }), 0);

  // He goes, and comes online again while she looks.
  ada.Press("Escape");
  bob.Quit();
  tour.Wait(70);
  ada.Tap("Hud/PlayOn");  // alone for so long, she has her results
  ada.Tap("chat");
  ada.Tap(OnScreen("Friends/Friends").In("chat window"));
  ada.WaitFor("Friends/no_friends_online");
  EXPECT_FALSE(ada.Sees("Привет")) << "she would write to nobody";
  bob.Restart();
  bob.GoToLobby();
  // His message comes back with him, so it was hidden and not lost.
  ada.WaitFor("Привет", 60);
  tour.Wait(1);
  ada.Picture("online again");
}

TOUR(Invitations) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran({.width = 1024, .height = 768}), bob = tour.Veteran({.language = "ru"});
  for (Player player : {ada, bob}) player.GoToLobby();
  BecomeFriends(ada, bob);

  // He trains alone when she invites him, and is asked when he comes back.
  bob.GoIntoMatch();
  InviteToParty(ada, bob);
  tour.Wait(30);
  bob.Press("Escape");
  bob.Tap("Hud/Leave");
  bob.GoToLobby();
  bob.WaitFor("join", 10);
  // The offer goes away by itself, but the request behind it outlasts the next 200 and can still
  // be accepted.
  bob.WaitUntil("the offer has gone", [] { return !OnScreen("join").Point(); });
  tour.Wait(200);
  bob.Picture("not answered");

  // It still stands among his requests.
  bob.Tap("Friends/Friends");
  bob.Tap("Friends/Requests");
  bob.Tap("Ada");
  bob.Picture("among his requests");
  bob.Tap("accept");
  const auto areTwo = [] { return PartySize() == 2; };
  for (Player player : {ada, bob}) player.WaitUntil("they are a party", areTwo);
  bob.WaitFor("Friends/NoRequests");

  // His game breaks down, and he is back in the party.
  bob.Kill();
  bob.Restart();
  bob.GoToLobby();
  bob.WaitUntil("he is in the party", areTwo);

  // Both quit. On the next evening each invites the other.
  for (Player player : {ada, bob}) player.Quit();
  tour.SkipHours(20);
  for (Player player : {ada, bob}) {
    player.Restart();
    player.GoToLobby();
    player.Tap("Friends/Friends");
  }
  // Invitations that cross must still end in one party of two. GroupLeader() is then compared
  // between the games, and the two have to answer differently.
  InviteToParty(ada, bob);
  InviteToParty(bob, ada);
  for (Player player : {ada, bob}) player.WaitUntil("they are a party again", areTwo);
  EXPECT_NE(ada.Ask([] { return ConnectPartyController::Instance().GroupLeader(); }),
            bob.Ask([] { return ConnectPartyController::Instance().GroupLeader(); }));
}

TOUR(CalledOutOfAMatch) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran({.width = 1024, .height = 768}), bob = tour.Veteran({.language = "ru"});
  for (Player player : {ada, bob}) player.GoToLobby();
  BecomeFriends(ada, bob);
  ada.Press("Escape");
  bob.ChooseMode(TypeGame::TDM);
  bob.WaitForSpawn();

  // He plays with others when she calls him, and comes when he has left them.
  CallIntoMatch(ada, "Bob");
  bob.WaitFor("Ada зовёт вас в матч", 60);
  // He is told of the call during his match, but cannot follow it from there; the offer has to be
  // open still when he reaches the lobby, 60 later.
  EXPECT_FALSE(bob.CanTap("join"));
  tour.Wait(60);
  bob.Press("Escape");
  bob.Tap("Hud/Leave");
  bob.GoToLobby();
  bob.WaitFor("join", 10);
  bob.Tap("decline");
  tour.Wait(30);
  EXPECT_FALSE(bob.Sees("Ada зовёт вас в матч"));

  // She asks once more, from the match.
  ada.Tap("chat");
  ada.Tap(OnScreen("Friends/Friends").In("chat window"));
  ada.Tap("Friends/btn_invite");
  bob.Tap("join");
  bob.WaitUntil("he is with her", [] { return Room::PlayerCount() == 2 && PlayerBehavior::MyPlayer(); }, 60);
}

/// He has reached a level, and what it brings him does not keep him from her.
TOUR(GiftsBeforeTheMatch) {
  Player ada = tour.Veteran(), bob = tour.Veteran();
  for (Player player : {ada, bob}) player.GoToLobby();
  GatherParty(ada, bob);
  bob.Read([] { LevelManager::AddExpiriance(250); });
  bob.WaitFor("Profile/LevelUp");
  // The window stays for 10 on its own, so it is still open when Ada chooses. He then has to get
  // to her without a tap that would close it.
  tour.Wait(10);
  EXPECT_TRUE(bob.Sees("Profile/LevelUp")) << "nobody calls him";
  ada.ChooseMode(TypeGame::deathmath);
  bob.WaitUntil("he is with her", [] { return Room::PlayerCount() == 2 && PlayerBehavior::MyPlayer(); }, 60);
}

TOUR(LateGuests) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran({.width = 1024, .height = 768}), bob = tour.Veteran({.language = "ru"}),
         cleo = tour.Veteran();
  for (Player player : {ada, bob, cleo}) player.GoToLobby();
  for (Player guest : {bob, cleo}) {
    BecomeFriends(ada, guest);
    guest.GoIntoMatch();
    InviteToParty(ada, guest);
  }

  // She does not wait for their answers, and they come one by one.
  ada.Press("Escape");
  ada.ChooseMode(TypeGame::deathmath);
  ada.WaitForSpawn();
  const auto follow = [&](Player guest, int players) {
    guest.WaitUntil("he is with her", [&] { return Room::PlayerCount() == players && PlayerBehavior::MyPlayer(); }, 60);
    guest.WaitForSpawn();
  };
  // Starts with 2, for Ada and Bob, and grows after the first call, so that Cleo is to see 3.
  for (int players = 2; Player guest : {bob, cleo}) {
    tour.Wait(20);
    guest.Press("Escape");
    guest.Tap("Hud/Leave");
    guest.GoToLobby();
    guest.Tap("join");
    follow(guest, players++);
  }

  // His game breaks down, and he comes back to her.
  bob.Kill();
  tour.Wait(20);
  bob.Restart();
  bob.GoToLobby();
  // No tap on join this time: being in the party is enough to take him to her match, where the
  // other two still are.
  follow(bob, 3);
  EXPECT_EQ(bob.Ask(PartySize), 3);
}

TOUR(FriendRemovedFromTheParty) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran(), bob = tour.Veteran();
  for (Player player : {ada, bob}) player.GoToLobby();
  BecomeFriends(ada, bob);
  InviteToParty(ada, bob);
  bob.Tap("join");
  bob.WaitUntil("he is in the party", [] { return PartySize() == 2; });
  ada.Tap("remove");
  ada.Tap("Friends/Remove");
  ada.WaitFor("Friends/src_Notification_RemoveFriendSuccessful");
  ada.Press("Escape");
  ada.ChooseMode(TypeGame::deathmath);
  ada.WaitForSpawn();
  // Time enough for a follower to be drawn into her match; he must not be in any room after it.
  tour.Wait(30);
  bob.Picture("left alone");
  EXPECT_FALSE(bob.Ask(Room::IsJoined));
}
