/*
 * Plays the life of a friendship through the windows of two games: search, request, messages, an
 * invitation to a match, removal and refusal. What one player does is mostly checked on the
 * other's screen, so the order of steps counts: a request must be sent before it can be accepted,
 * and a message written before it can be news. The second tour makes the same two friends from
 * inside a match, without the search.
 */
#include "match/rounds/RoomTimer.h"
#include "social/friends/FriendsController.h"
#include "support/OnScreen.h"
#include "support/Tour.h"

namespace {

// The lobby has a button with the same text, so this one is sought among the tabs.
const OnScreen friendsTab = OnScreen("Friends/Friends").In("tabs");

// The line break sends the message. The wait needs the text to appear just as it was typed, so
// text whose colour codes are taken out on display does not suit it.
void Write(Player& player, const std::string& text) {
  player.Tap("message line");
  player.Type(text + "\n");
  player.WaitFor(text.c_str());
}

/// How often that text stands on the screen.
int Count(const Player& player, const std::string& text) {
  // Compares whole texts: a longer one that merely contains the text is not counted.
  return player.Ask([&] { return static_cast<int>(std::ranges::count(OnScreen::Texts(), text)); });
}

}  // namespace

TOUR(Friends) {
  Player ada = tour.Veteran({.width = 1024, .height = 768}),
         bob = tour.Veteran({.width = 2400, .height = 1080, .language = "ru"});
  for (Player player : {ada, bob}) {
    player.GoToLobby();
    player.Tap("Friends/Friends");
    player.WaitFor("Friends/NoFriends");
    player.Picture("no friends " + player.Name());
  }

  // She finds him by the beginning of his name.
  ada.Tap("Friends/Search");
  ada.WaitFor("Friends/SearchHint");
  ada.Tap("input");
  ada.Type("zzz\n");
  ada.WaitFor("Friends/NobodyFound");
  ada.Tap("input");
  // The first search was sent with a line break, this one goes by the button. "bO" must find
  // "Bob", so the case of the letters may not matter.
  ada.Type("bO");
  ada.Tap("Friends/Find");
  ada.Tap("Bob");
  ada.CutLink();
  // With the link cut, the request has to fail with a message and leave the button usable, for the
  // same tap is repeated once the link is back.
  ada.Tap("Friends/btn_addFriend");
  ada.WaitFor("Friends/src_Notification_ServerFail");
  ada.RestoreLink();
  ada.Tap("Friends/btn_addFriend");
  ada.WaitFor("Friends/src_Notification_InviteSuccessful");
  ada.Picture("asked");
  bob.Tap("Friends/Requests");
  bob.Tap("Ada");
  bob.Picture("request");
  bob.Tap("accept");
  bob.WaitFor("Friends/src_Notification_AcceptInviteSuccessful");

  // Both write, she only in the next run of her game.
  ada.Quit();
  // Ada's game is closed by now, so the message has to be kept for her until she starts again.
  bob.Tap(friendsTab);
  bob.Tap("Ada");
  bob.Picture("friend");
  bob.Tap("write");
  bob.Type("Привет! [ff0000]Красный[-] текст\n");
  bob.WaitFor("Привет! [ff0000]Красный[-] текст");
  bob.Tap(friendsTab);
  bob.Tap("Friends/Chat");
  bob.WaitFor("Привет!");
  bob.Picture("on its way");
  // He has left the conversation and come back to it through the list. The message must neither be
  // lost nor stand there twice.
  tour.Wait(21);
  EXPECT_EQ(Count(bob, "Привет! [ff0000]Красный[-] текст"), 1) << "it was on its way when he came back";
  // Set while her game is closed, so that the restart takes it up.
  ada.Start().hasMouse = true;
  ada.Restart();
  ada.GoToLobby();
  ada.WaitUntil("she has heard of him", [] { return FriendsController::instance->CountNewMessages() == 1; });
  ada.Picture("news");
  ada.Tap("Friends/Friends");
  ada.Tap("Friends/Chat");
  // She reads the text without the colour codes that Bob typed and saw in his own line.
  ada.WaitFor("Привет! Красный текст");
  ada.Type("Hello Bob, here is a longer message that needs more than one line in its bubble, and says little.\n");
  ada.WaitFor("Hello Bob");
  tour.Wait(1.1);
  // 130 letters without a space, so the bubble cannot break the line between words.
  Write(ada, std::string(60, 'W') + std::string(70, 'm'));
  ada.Picture("chat");
  bob.WaitFor("Hello Bob");
  // After a new start the conversation must come back, and nothing that was read may count as new
  // again.
  for (Player player : {ada, bob}) {
    tour.Wait(21);
    player.Quit();
    player.Restart();
    player.GoToLobby();
    player.Tap("Friends/Friends");
    player.Tap("Friends/Chat");
    player.WaitFor("Hello Bob");
    player.Picture("chat later " + player.Name());
    EXPECT_EQ(player.Ask([] { return FriendsController::instance->CountNewMessages(); }), 0);
  }

  // She wants him in her next match, and then no more.
  ada.Press("Escape");
  ada.Tap("Start/Play");
  ada.Tap("Friends/TakeAlong");
  ada.Tap("Bob");
  ada.Picture("taken along");
  EXPECT_EQ(ada.Ask([] { return FriendsController::instance->IdsFrinedsInviteToBattle.size(); }), 1u);
  ada.Tap("Friends/TakeAlong");
  ada.Tap("back");
  ada.Tap("Friends/Friends");
  ada.Tap("Bob");
  ada.Tap("remove");
  ada.Picture("sure");
  // Escape must only close the question. The next tap on "remove" works just because Bob is still
  // her friend.
  ada.Press("Escape");
  ada.Tap("remove");
  ada.Tap("Friends/Remove");
  ada.WaitFor("Friends/src_Notification_RemoveFriendSuccessful");
  // Bob does nothing himself here: her removal must reach his list, too.
  bob.WaitFor("Friends/NoFriends");
  bob.Picture("alone again");

  // He does not want her any more, either.
  ada.Tap("Friends/Search");
  ada.Tap("input");
  ada.Type("bob\n");
  ada.Tap("Bob");
  ada.Tap("Friends/btn_addFriend");
  bob.Tap("Friends/Requests");
  bob.Tap("Ada");
  bob.Tap("decline");
  bob.WaitFor("Friends/src_Notification_RejectInviteSuccessful");
  bob.WaitFor("Friends/NoRequests");
  // Refusing leaves him in the friends window, and Escape has to bring him back to the lobby.
  bob.Press("Escape");
  bob.WaitFor("Start/Play");
}

TOUR(StrangersBecomeFriends) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran({.room = "strangers", .width = 1024, .height = 768}),
         bob = tour.Veteran({.room = "strangers", .language = "ru"});

  // She asks him from the scores, and he her from the results.
  ada.Tap("scores");
  ada.Tap("plus");
  ada.WaitFor("Friends/FriendsLimit");
  ada.Picture("asked in the scores");
  ada.Tap("Lobby/Ok");
  ada.WaitFor("Friends/src_Notification_Succesful");
  // Ends the round early, because Bob's button is on the results.
  ada.Read([] { RoomTimer::instance->EndTimerImmidetly(); });
  bob.WaitFor("Hud/PlayOn");
  bob.Tap("plus");
  bob.WaitFor("Friends/FriendsLimit");
  bob.Picture("asked in the results");
  bob.Tap("Lobby/Ok");
  // Nobody accepts anything here: two requests that cross must make one friendship, with exactly
  // one entry on either side.
  for (Player player : {ada, bob})
    player.WaitUntil("they are friends", [] { return FriendsController::instance->FriendsIds.size() == 1; });
}
