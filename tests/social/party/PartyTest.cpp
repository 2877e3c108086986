/*
 * Plays the life of a party across several players' games, then checks a single game against
 * scripted HTTP answers. In the first kind of test, In runs an action in one player's game, Pass
 * gives requests and polls time to take effect, and Ask reads the result back, so an expectation
 * about another player needs a Pass before it. In the second kind a carrier answers in place of
 * the backend while Steps moves the one game on. State carries over within a test, so moving a
 * step changes what the later ones prove.
 */
#include "backend/ZAVServer.h"
#include "engine/core/Scenes.h"
#include "engine/http/Http.h"
#include "engine/http/Transfers.h"
#include "engine/network/NetView.h"
#include "match/GameController.h"
#include "net/connection/NetworkSession.h"
#include "social/friends/FriendsController.h"
#include "social/party/ConnectPartyController.h"
#include "social/party/ServerPartyController.h"
#include "support/TestPlayers.h"

namespace {

using Texts = std::vector<std::string>;

// Places in the list of names given to TestPlayers, so cleo may be used only where three players
// were made.
constexpr int ann = 0, bob = 1, cleo = 2;

// Answers for the player whose turn it is: the same expression inside Ask gives Ann's party or
// Bob's. Call it within In or Ask when there are several players.
ConnectPartyController& Party() { return ConnectPartyController::Instance(); }

// Has to run in the guest's own game, since it subscribes that game's controller; from then on an
// invitation is taken up without a click.
void AcceptEveryParty() {
  FriendsController::OnInviteGroup.Add(
      &Party(), [](const std::string& sender, const std::string& party) { Party().JoinGroup(sender, party); });
}

void GoToLobby() {
  Scenes::Register("Lobby", [] {
    SceneObject::Create("session").Add<NetworkSession>().SetEnabled(false);  // it would load the match
  });
  Scenes::Load("Lobby");
  Network::Connect("test");
}

// The order counts as well as the content: the first id in the list is the leader's.
Texts MembersFor(TestPlayers& players, int player) {
  return players.Ask(player, [] { return Party().listGroupPlayerId; });
}

TEST(Party, IsFormedFollowedAndLeft) {
  TestPlayers players{"Ann", "Bob", "Cleo"};
  for (const int player : {bob, cleo}) {
    players.Befriend(ann, player);
    players.In(player, &AcceptEveryParty);
  }
  for (const int player : {ann, bob, cleo}) players.In(player, &GoToLobby);
  // Both invitations leave in the same turn, so the test leaves open whether Bob or Cleo comes
  // second in the list.
  players.In(ann, [&] {
    Party().SendParty(players.IdOf(bob));
    Party().SendParty(players.IdOf(cleo));
  });
  players.Pass(45);
  const Texts all = MembersFor(players, ann);
  // Stops the test here if somebody is missing, because all[0], all[1] and the range from the
  // second member on are read later.
  ASSERT_EQ(all.size(), 3u);
  EXPECT_EQ(all[0], players.IdOf(ann));
  for (const int player : {ann, bob, cleo}) {
    EXPECT_EQ(MembersFor(players, player), all);
    EXPECT_EQ(players.Ask(player, [] { return Party().GroupLeader(); }), player == ann);
  }

  // Outside the lobby she must not be pulled into the leader's match; only loading the lobby
  // again, further down, lets her follow.
  players.In(cleo, [] {
    Scenes::Register("Elsewhere", [] {});
    Scenes::Load("Elsewhere");
  });
  players.In(ann, [] {
    Party().ConnectInGame();
    EXPECT_EQ(NetworkSession::instance->expectedUsers.size(), 3u);
    EXPECT_TRUE(Network::CreateRoom({.name = "match", .isListed = false}));
  });
  players.Pass(1);
  players.In(bob, [] { Party().server->RoomUpdateParty("trap", Party().partyID); });  // only the leader may
  players.Pass(20);
  EXPECT_FALSE(players.Ask(cleo, Room::IsJoined));
  players.In(cleo, [] { Scenes::Load("Lobby"); });
  players.Pass(5);
  for (const int player : {bob, cleo}) EXPECT_EQ(players.Ask(player, [] { return Room::Name(); }), "match");
  EXPECT_FALSE(players.Ask(bob, [] { return Party().MayFollowAgain(); }));

  // Leaving of his own will must hold: he stays out although his leader is still in the match, and
  // only gets the offer to follow again.
  players.In(bob, Network::LeaveRoom);
  players.Pass(20);
  EXPECT_FALSE(players.Ask(bob, Room::IsJoined)) << "he has left by himself";
  EXPECT_TRUE(players.Ask(bob, [] { return Party().MayFollowAgain(); }));
  players.In(bob, [] { EXPECT_TRUE(Network::CreateRoom({.name = "another match", .isListed = false})); });
  players.Pass(2);
  // Leaving and then raising OnMatchLost plays a broken link. The match lost is not his leader's,
  // so it must not undo his earlier choice to stay away; FollowAgain does that below.
  players.In(bob, [] {
    Network::LeaveRoom();
    NetworkSession::OnMatchLost();
  });
  players.Pass(20);
  EXPECT_FALSE(players.Ask(bob, Room::IsJoined)) << "a broken link has cost him another one";
  players.In(bob, [] { Party().FollowAgain(); });
  players.Pass(5);
  EXPECT_TRUE(players.Ask(bob, Room::IsJoined));

  // Restarted with true, a player is still in the party afterwards; Restart(bob) without it, at
  // the end, takes him out. Her invitation goes out at once, before her new game can have learned
  // of her old party, and must not found a second one.
  players.Restart(cleo, true);
  players.In(cleo, [&] {
    GoToLobby();
    Party().SendParty(players.IdOf(ann));
  });
  players.Pass(25);
  EXPECT_EQ(MembersFor(players, cleo), all) << "her new game did not know her party";
  EXPECT_TRUE(players.Ask(cleo, Room::IsJoined));
  players.Restart(ann, true);
  players.In(cleo, Network::LeaveRoom);
  players.Pass(45);
  EXPECT_FALSE(players.Ask(cleo, [] { return Party().MayFollowAgain(); })) << "the leader's new game is in no match";

  players.In(ann, [] { Party().SendServerLeaveParty(); });
  players.Pass(16);
  EXPECT_EQ(MembersFor(players, ann), Texts{});
  // The others keep their order when the leader goes, so the former second, all[1], now leads.
  EXPECT_EQ(MembersFor(players, bob), Texts(all.begin() + 1, all.end()));
  EXPECT_TRUE(players.Ask(all[1] == players.IdOf(bob) ? bob : cleo, [] { return Party().GroupLeader(); }));
  players.Restart(bob);
  players.Pass(20);
  EXPECT_EQ(MembersFor(players, cleo), Texts{}) << "who quits has left, and nobody is a party alone";
}

// A follower must stay in the lobby when his leader's match has nothing left to join.
TEST(Party, LeadsNobodyIntoAMatchThatIsOverForItsLeader) {
  TestPlayers players{"Ann", "Bob"};
  players.Befriend(ann, bob);
  players.In(bob, &AcceptEveryParty);
  for (const int player : {ann, bob}) players.In(player, &GoToLobby);
  players.Pass(1);
  players.In(ann, [&] {
    const NetProperties battle{{"TypeGame", TypeGame::tanks}, {"IndexRound", 1}};
    EXPECT_TRUE(Network::CreateRoom({.name = "match", .isListed = false, .properties = battle}));
    Party().SendParty(players.IdOf(bob));
  });
  players.Pass(1);
  players.In(ann, [] {
    SceneObject& match = SceneObject::Create("match");
    match.Add<NetView>().number = 1;
    match.Add<GameController>();
  });
  players.Pass(60);
  // Two members show that Bob did enter the party, so his staying out of the room is a decision
  // and not a lost invitation.
  EXPECT_EQ(MembersFor(players, bob).size(), 2u);
  EXPECT_FALSE(players.Ask(bob, Room::IsJoined));
}

// Neither runs AcceptEveryParty, so the crossing invitations alone must bring both into one party.
// The two answers to GroupLeader have to differ, which means exactly one leader.
TEST(Party, OfTwoWhoInviteEachOther) {
  TestPlayers players{"Ann", "Bob"};
  players.Befriend(ann, bob);
  for (const auto& [player, other] : {std::pair(ann, bob), std::pair(bob, ann)})
    players.In(player, [&] { Party().SendParty(players.IdOf(other)); });
  players.Pass(40);
  EXPECT_EQ(MembersFor(players, ann), MembersFor(players, bob));
  EXPECT_EQ(MembersFor(players, ann).size(), 2u);
  EXPECT_NE(players.Ask(ann, [] { return Party().GroupLeader(); }),
            players.Ask(bob, [] { return Party().GroupLeader(); }));
}

/// Into whatever party she is in, until he answers.
TEST(Party, InvitesAFriendWhateverBecomesOfIt) {
  TestPlayers players{"Ann", "Bob", "Cleo"};
  players.Befriend(ann, bob);
  players.Befriend(ann, cleo);
  const auto invitationOf = [&](int guest) {
    return players.Ask(guest, [&] { return FriendsController::instance->partyInvites[players.IdOf(ann)].party; });
  };
  // The 40 seconds after the link is back leave room for whatever was held up to be sent again.
  const auto loseLink = [&](double seconds) {
    players.SetOnline(ann, false);
    players.Pass(seconds);
    players.SetOnline(ann, true);
    players.Pass(40);
  };
  players.In(ann, [&] { Party().SendParty(players.IdOf(bob)); });
  loseLink(10);
  const std::string first = invitationOf(bob);
  EXPECT_NE(first, "");
  // Long enough for the backend to drop her party, unlike the 10 seconds before. Bob has not
  // answered, so he must be invited anew, under another party id.
  loseLink(200);
  const std::string second = invitationOf(bob);
  EXPECT_NE(second, "") << "the backend has ended her party meanwhile";
  EXPECT_NE(second, first);

  players.In(cleo, [&] { Party().SendParty(players.IdOf(ann)); });
  players.Pass(30);
  players.In(ann, [&] { Party().JoinFriend(players.IdOf(cleo)); });
  players.Pass(40);
  EXPECT_EQ(invitationOf(bob), players.Ask(cleo, [] { return Party().partyID; })) << "she has joined another one";

  // An answer ends the repeating: after one more long break no new invitation may reach him.
  players.In(bob, [&] { FriendsController::instance->DeclineInvitations(players.IdOf(ann)); });
  players.Pass(5);
  loseLink(200);
  EXPECT_EQ(invitationOf(bob), "");
}

TEST(Party, IsJoinedAndLeftOnceTheLinkIsBack) {
  TestPlayers players{"Ann", "Bob"};
  players.Befriend(ann, bob);
  players.In(ann, [&] { Party().SendParty(players.IdOf(bob)); });
  players.Pass(25);
  // The size picks the action as well as the result: 2 joins, 0 leaves. The order matters, since
  // the second round needs the party of the first. Both are asked for while offline and must be
  // carried out within 5 seconds of the link's return.
  for (const std::size_t size : {2, 0}) {
    players.SetOnline(bob, false);
    players.In(bob, [&] { size > 0 ? Party().JoinFriend(players.IdOf(ann)) : Party().SendServerLeaveParty(); });
    players.Pass(10);
    players.SetOnline(bob, true);
    players.Pass(5);
    EXPECT_EQ(MembersFor(players, bob).size(), size);
  }
}

GAME_TEST(Party, HearsAtLastWhereItsLeaderIs) {
  std::vector<std::string> told;
  bool isReachable = false;
  Http::SetCarrier([&](Transfer& transfer) {
    const std::string post = transfer.post.value_or("");
    // Posts that met the 503 are not noted, so told holds just what got through. Of the two rooms
    // set meanwhile only the last, match, may arrive, and only once.
    if (isReachable && post.starts_with("action=group_room_update")) told.push_back(post);
    transfer.status = isReachable ? 200 : 503;
    transfer.answer = "0";
    transfer.isFinished = true;
  });
  ZAVServer::idPlayer = "5";
  Party().partyID = "1203";
  // Player 5 stands first and so is the leader, whose word on the room counts.
  Party().listGroupPlayerId = {"5", "7"};
  for (const char* room : {"waiting", "match"}) Party().server->RoomUpdateParty(room, "1203");
  Steps(4);
  isReachable = true;
  Steps(40, 0.5f);
  ASSERT_EQ(told.size(), 1u);
  EXPECT_NE(told[0].find("room_name=match"), std::string::npos) << told[0];

  // His game ends there, and he stands in the lobby.
  Scenes::Register("Lobby", [] {});
  Scenes::Load("Lobby");
  Network::SetOffline(true);
  Steps(2);
  Party().CheckRoom("match");
  Steps(4);
  ASSERT_EQ(told.size(), 2u);
  EXPECT_EQ(told[1].find("room_name=match"), std::string::npos) << told[1];
}

GAME_TEST(Party, BelievesOnlyTheBackend) {
  std::string reply, asked;
  int polls = 0;
  Http::SetCarrier([&](Transfer& transfer) {
    asked = transfer.post.value_or("");
    polls += asked.starts_with("action=get_group_info");
    transfer.status = 200;
    transfer.answer = reply;
    transfer.isFinished = true;
  });
  ZAVServer::idPlayer = "5";
  // Single digits are refusals and not ids, and text that is no number is none either; 1203 below
  // is taken as an id.
  for (const char* refusal : {"1", "2", "3", "4", "9", "<html>", "fail", ""}) {
    reply = refusal;
    Party().server->CreateParty();
    Steps(2);
    EXPECT_EQ(Party().partyID, "") << refusal;
  }
  reply = "1203";
  Party().server->CreateParty();
  Steps(2);
  EXPECT_EQ(Party().partyID, "1203");

  // Goes on for 32 steps of 0.5, 16 seconds, so that at least one poll falls within them.
  const auto poll = [&](const char* answer) {
    reply = answer;
    Steps(32, 0.5f);
    return Party().listGroupPlayerId;
  };
  EXPECT_EQ(poll(R"({"player_ids":["5"]})"), Texts{"5"});
  // Members are sorted by their time, 4 before 9, whether ids and times come as text or numbers.
  // Player 8 has no time and 6 is no member, so both drop out, and 7 leads.
  EXPECT_EQ(
      poll(R"({"player_ids":["5","7","8"],"ctime":[{"id":"5","time":9},{"id":7,"time":"4"},{"id":"6","time":1}]})"),
      (Texts{"7", "5"}));
  EXPECT_FALSE(Party().GroupLeader());
  for (const char* nonsense : {"<html>", "[]", "2", "fail"}) EXPECT_EQ(poll(nonsense), (Texts{"7", "5"})) << nonsense;

  reply = "9";  // full
  Party().localPartyID = "1300";
  Party().JoinGroup("8", "1300");
  Steps(2);
  EXPECT_EQ(Party().localPartyID, "") << "the next invitation can be taken up";
  EXPECT_EQ(Party().partyID, "1203");

  poll(R"({"player_ids":["5"]})");  // he is alone, and leaves
  reply = "0";
  Party().SendServerLeaveParty();
  Steps(2);
  EXPECT_FALSE(Party().InParty());
  // The 30 seconds that follow are nearly twice what poll() waits, so an unchanged count means the
  // polling has ended.
  const int pollsBefore = polls;
  Steps(60, 0.5f);
  EXPECT_EQ(polls, pollsBefore);
}

}  // namespace
