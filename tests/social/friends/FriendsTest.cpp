/*
 * Plays several players against one backend and checks friendship, chat and battle invitations
 * from each side. In runs code as one player, Ask also brings back a value, and Pass lets time go
 * by so that requests are answered and news arrives. Do, Write, Conversation and FriendsOf wrap
 * these steps for the tests. What a player does himself shows at once in his own lists, while the
 * others need a Pass of some twenty seconds or more. The last two tests replace the backend by a
 * carrier of their own to choose the answers and their order.
 */
#include "backend/ZAVServer.h"
#include "engine/http/Transfers.h"
#include "engine/store/Preferences.h"
#include "social/friends/FriendsController.h"
#include "social/friends/WrittenByOthers.h"
#include "support/TestPlayers.h"

namespace {

using Texts = std::vector<std::string>;
using enum ServerResponse;

// Indices into the names given to TestPlayers; the ids the backend knows come from IdOf.
constexpr int ann = 0, boris = 1, eve = 2;

FriendsController& Friends() { return *FriendsController::instance; }

/// What the backend answers to it.
ServerResponse Do(TestPlayers& players, int player, int other,
                  void (FriendsController::*request)(const std::string&, FriendsController::OnAnswer)) {
  // Stays if no answer comes within the half second, so a lost request cannot pass for Successful.
  auto answer = ServerResponse::NoOpponent;
  players.In(player, [&] { (Friends().*request)(players.IdOf(other), [&](ServerResponse code) { answer = code; }); });
  players.Pass(0.5);
  return answer;
}

void Write(TestPlayers& players, int player, int other, const std::string& text, int64_t number) {
  players.In(player, [&] { EXPECT_TRUE(Friends().AddMessage(players.IdOf(other), text, number)); });
}

Texts Conversation(TestPlayers& players, int player, int other) {
  return players.Ask(player, [&] {
    Texts texts;
    for (const Message& message : Friends().GetMessages(players.IdOf(other)))
      texts.push_back(Join(message.isMine ? "I: " : "he: ", message.text, message.timeStamp == 0 ? " …" : ""));
    return texts;
  });
}

Texts FriendsOf(TestPlayers& players, int player) {
  return players.Ask(player, [] { return Friends().FriendsIds; });
}

TEST(Friends, FindEachOtherAndMissNothing) {
  TestPlayers players{"Ann", "Борис"};
  std::vector<PlayerInfo> found;
  // Part of a name is enough, and capitals don't matter, in Cyrillic either.
  players.In(ann, [&] { Friends().FindPlayer("БОР", [&](const std::vector<PlayerInfo>& some) { found = some; }); });
  players.Pass(0.5);
  ASSERT_EQ(found.size(), 1u);
  EXPECT_EQ(found[0].name, "Борис");
  EXPECT_EQ(found[0].playerId, players.IdOf(boris));
  EXPECT_TRUE(found[0].isOnline);
  players.In(ann, [&] { Friends().FindPlayer(players.IdOf(boris), [&](const auto& some) { found = some; }); });
  players.Pass(0.5);
  ASSERT_EQ(found.size(), 1u);
  EXPECT_EQ(found[0].name, "Борис") << "he has told her his id";

  EXPECT_EQ(Do(players, ann, boris, &FriendsController::InviteFriend), Successful);
  EXPECT_EQ(Do(players, ann, boris, &FriendsController::InviteFriend), EntityExists);
  // Boris is not told by Ann's request itself; the invitation reaches him with the news he asks
  // for from time to time.
  players.Pass(21);
  EXPECT_EQ(players.Ask(boris, [] { return Friends().InvitesIds; }), Texts{players.IdOf(ann)});
  EXPECT_EQ(Do(players, boris, ann, &FriendsController::AcceptInvite), Successful);
  players.Pass(50);
  EXPECT_EQ(FriendsOf(players, ann), Texts{players.IdOf(boris)});
  EXPECT_EQ(players.Ask(ann, [] { return Friends().CountNewFriends(); }), 1);
  EXPECT_EQ(players.Ask(boris, [] { return Friends().CountNewFriends(); }), 0) << "he accepted her himself";
  EXPECT_EQ(players.Ask(ann, [] { return Friends().GetFiendsList().at(0).name; }), "Борис");

  players.SetOnline(boris, false);
  // Both messages have the number 1, which must not make one pass for the other, as each writer
  // counts his own.
  Write(players, ann, boris, "Where \"are\" \\you?", 1);
  Write(players, boris, ann, "Еду", 1);
  players.Pass(25);
  // Offline he sees only his own message, still unconfirmed. Hers waits at the backend until he is
  // back.
  EXPECT_EQ(Conversation(players, boris, ann), Texts{"I: Еду …"});
  players.Restart(ann);
  players.SetOnline(boris, true);
  players.Pass(45);
  EXPECT_EQ(players.Ask(ann, [] { return Friends().CountNewMessages(); }), 1);
  // The first round checks the delivery, the next two what is left after restarts: nothing lost,
  // doubled or out of order. Ann's game is killed after the first round and closed in the ordinary
  // way after the second.
  for (const auto restart : {0, 1, 2}) {
    EXPECT_EQ(Conversation(players, ann, boris), (Texts{"I: Where \"are\" \\you?", "he: Еду"})) << restart;
    EXPECT_EQ(Conversation(players, boris, ann), (Texts{"he: Where \"are\" \\you?", "I: Еду"})) << restart;
    players.Restart(ann, restart == 0);
    players.Restart(boris);
    players.Pass(25);
  }
}

TEST(Friends, SeeWhatEachOtherWears) {
  TestPlayers players{"Ann", "Boris"};
  players.Befriend(ann, boris);
  players.In(ann, [] { Preferences::SetText("skin", "shablon_05"); });
  // Gives Ann's game time to report the new skin before Boris asks for it.
  players.Pass(16);
  players.In(boris, [&] { Friends().RequestPlayerInfo({players.IdOf(ann)}, nullptr, true); });
  players.Pass(0.5);
  // Only the part after "shablon_" travels as the skin's id.
  EXPECT_EQ(players.Ask(boris, [&] { return Friends().playerDB()[players.IdOf(ann)].skinId; }), "05");
}

TEST(Friends, KeepWhatTheyWroteIfTheirGamesAreKilled) {
  TestPlayers players{"Ann", "Boris"};
  players.Befriend(ann, boris);
  Write(players, ann, boris, "Are you there?", 1);
  players.Pass(25);
  Write(players, boris, ann, "Да", 1);
  players.Pass(25);
  // With true the game gets no chance to save on its way out, so the conversation has to come back
  // all the same.
  for (const int player : {ann, boris}) players.Restart(player, true);
  players.Pass(45);
  EXPECT_EQ(Conversation(players, ann, boris), (Texts{"I: Are you there?", "he: Да"}));
  EXPECT_EQ(Conversation(players, boris, ann), (Texts{"he: Are you there?", "I: Да"}));
}

TEST(Friends, RefuseAndPart) {
  TestPlayers players{"Ann", "Boris", "Eve"};
  EXPECT_EQ(Do(players, eve, ann, &FriendsController::InviteFriend), Successful);
  players.Pass(21);
  EXPECT_EQ(Do(players, ann, eve, &FriendsController::RejectInvite), Successful);
  EXPECT_EQ(Do(players, eve, ann, &FriendsController::InviteFriend), EntityExists) << "not on the same day";
  players.Pass(21);
  EXPECT_EQ(players.Ask(ann, [] { return Friends().InvitesIds; }), Texts{});

  players.Befriend(ann, boris);
  ASSERT_EQ(FriendsOf(players, boris), Texts{players.IdOf(ann)});
  Write(players, boris, ann, "Hello?", 1);
  players.Pass(25);
  const auto unread = [] { return Friends().CountNewMessages(); };
  EXPECT_EQ(players.Ask(ann, unread), 1);
  EXPECT_EQ(Do(players, ann, boris, &FriendsController::RemoveFriend), Successful);
  EXPECT_EQ(FriendsOf(players, ann), Texts{});
  // Boris has not heard of the removal yet, so his game still takes the message, but it never gets
  // into Ann's conversation below.
  Write(players, boris, ann, "Why?", 2);
  players.Pass(25);
  // The unread "Hello?" stops counting as well, although it stays in the conversation.
  EXPECT_EQ(players.Ask(ann, unread), 0) << "no window would show it";
  EXPECT_EQ(FriendsOf(players, boris), Texts{});
  EXPECT_EQ(Conversation(players, ann, boris), Texts{"he: Hello?"});
  EXPECT_EQ(Do(players, boris, ann, &FriendsController::InviteFriend), EntityExists) << "she has removed him";
  EXPECT_EQ(Do(players, ann, boris, &FriendsController::InviteFriend), Successful) << "she may change her mind";
}

TEST(Friends, WaitForAnAnswerUntilItIsGiven) {
  TestPlayers players{"Ann", "Boris"};
  players.Befriend(ann, boris);
  players.SetOnline(ann, false);
  // Ann is offline, so the invitation has to be kept and sent once she is back.
  players.In(ann, [&] { Friends().InviteFriendToBattle({players.IdOf(boris), "77"}); });
  players.Pass(10);
  players.SetOnline(ann, true);
  const auto waiting = [&] { return players.Ask(boris, [] { return Friends().WhoWaits(); }); };
  players.Pass(25);
  EXPECT_EQ(waiting(), Texts{players.IdOf(ann)});
  players.In(boris, [&] { Friends().ClearBattleInvites(); });  // he comes into a match of his own
  players.Pass(21);
  // Clearing is no refusal: the invitation still stands at the backend and is there again after
  // the next news.
  EXPECT_EQ(waiting(), Texts{players.IdOf(ann)});
  players.SetOnline(boris, false);
  players.In(boris, [&] { Friends().DeclineInvitations(players.IdOf(ann)); });
  // The refusal works at once on his own list, even offline. It must also be sent later, or the
  // next news would bring the invitation back.
  EXPECT_EQ(waiting(), Texts{});
  players.SetOnline(boris, true);
  players.Pass(21);
  EXPECT_EQ(waiting(), Texts{});
}

GAME_TEST(Friends, OutliveWhatOthersSend) {
  std::string reply, asked;
  // Answers each request on the spot with whatever reply holds at that moment, so a test changes
  // the backend's mind by assigning to it.
  Http::SetCarrier([&](Transfer& transfer) {
    asked = transfer.post.value_or("");
    transfer.status = 200;
    transfer.answer = reply;
    transfer.isFinished = true;
  });
  ZAVServer::idPlayer = "5";
  // Saved history and friends must be in place before the controller is made, as it takes them up
  // at its start. A message is text, time and whether it is one's own; the entry with the text
  // alone is dropped.
  Preferences::SetText("ChatHistory_7", R"([3,[["a][\"",1,1]["b",2,0]["damaged"]]])");
  Preferences::SetText("FriendAndInvitesIdsArrayKeys", "[1,[7,8],[8]]");
  // Only "007" is a usable friend and becomes "7"; -1, "x" and the bare 5 are passed over. Lists
  // of the wrong kind, an empty text and a message without sender must not spoil the rest.
  reply = R"({"friends":[{"id":"007","status":"2"},{"id":-1},{"id":"x"},5],"invites":7,"fight_invites":["x",9],
    "group_invites":[{"id":9}],"chat":{"user_messages":[["[FF[-]0000]fuck\n!",3,"7"],["",1],["x",1,""]],"last":"x"}})";
  FriendsController& friends = SceneObject::Create("friends").Add<FriendsController>();
  Steps(3);
  EXPECT_EQ(friends.FriendsIds, Texts{"7"});
  EXPECT_EQ(friends.CountNewFriends(), 1) << "7 was one in the last run";
  const std::vector<Message> messages = friends.GetMessages("7");
  ASSERT_EQ(messages.size(), 3u);
  EXPECT_EQ(messages[0].text, "a][\"");
  // Taking out "[-]" first joins "[FF" and "0000]" into a new colour tag, which has to go too. The
  // line break becomes a space.
  EXPECT_EQ(messages[2].text, "*** !");

  for (const char* nobody : {"", "x", "-3", "5,6"}) EXPECT_FALSE(friends.AddMessage(nobody, "hello", 1)) << nobody;
  EXPECT_FALSE(friends.AddMessage("7", "  ", 1));
  // An answer that cannot be read is not an empty list of friends, so the last good one stays.
  for (const char* nonsense : {"<html>", "[]", "fail", "2", ""}) {
    reply = nonsense;
    Pass(21);
    EXPECT_EQ(friends.FriendsIds, Texts{"7"}) << nonsense;
  }
  friends.OnPause(true);
  // Friend 8 was saved but is missing from the answer, so he is gone from the first list.
  EXPECT_EQ(Preferences::Text("FriendAndInvitesIdsArrayKeys"), "[1,[7],[8]]");
  EXPECT_EQ(Preferences::Text("ChatHistory_7"), R"([0,[["a][\"",1,1]["b",2,0]["*** !",3,0]]])");
}

GAME_TEST(Friends, ReadAMessageOnceWhereAnswersCross) {
  std::vector<Transfer*> asked;
  // Only collects the transfers, so both stay open until the test answers them.
  Http::SetCarrier([&](Transfer& transfer) { asked.push_back(&transfer); });
  ZAVServer::idPlayer = "5";
  FriendsController& friends = SceneObject::Create("friends").Add<FriendsController>();
  Steps(2);
  friends.AddMessage("7", "Hello", 1);  // asks for news at once
  Steps(2);
  ASSERT_EQ(asked.size(), 2u);
  for (Transfer* transfer : asked) {
    transfer->status = 200;
    // Both answers carry the same message, as neither request could know of the other's. Counting
    // it per answer would give 2.
    transfer->answer = R"({"friends":[{"id":7,"status":1}],"chat":{"user_messages":[["Hi",3,"7"]],"last":3000}})";
    transfer->isFinished = true;
  }
  Steps(2);
  EXPECT_EQ(friends.CountNewMessages(), 1);
  EXPECT_EQ(friends.GetMessages("7").size(), 2u) << "hers, and his on its way";
}

}  // namespace
