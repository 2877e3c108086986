#include <iostream>

#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/touch/TouchMessages.h"
#include "social/chat/FriendsUIChat.h"
#include "social/friends/FriendsController.h"
#include "social/screens/FriendsUIController.h"
#include "support/OnScreen.h"
#include "support/Tour.h"

TOUR(Friends) {
  Player ada = tour.Veteran(), bob = tour.Veteran({.width = 2400, .height = 1080, .language = "ru"});
  for (Player player : {ada, bob}) {
    player.GoToLobby();
    player.Tap("Friends/Friends");
    player.WaitFor("Friends/NoFriends");
    player.Picture("no friends " + player.Name());
  }

  ada.Tap("Friends/Search");
  ada.WaitFor("Friends/SearchHint");
  ada.Tap("input");
  ada.Type("zzz\n");
  ada.WaitFor("Friends/NobodyFound");
  ada.Picture("nobody found");
  ada.Tap("input");
  ada.Type("\b\b\bbO");
  ada.Tap("Friends/Find");
  ada.Tap("Bob");
  ada.Picture("found");
  ada.Tap("Friends/btn_addFriend");
  ada.WaitFor("Friends/src_Notification_InviteSuccessful");
  ada.Picture("asked");

  bob.Tap("Friends/Requests");
  bob.Tap("Ada");
  bob.Picture("request");
  bob.Tap("accept");
  bob.WaitFor("Friends/src_Notification_AcceptInviteSuccessful");
  bob.Tap(OnScreen("Friends/Friends").In("tabs"));
  bob.WaitFor("Ada");
  bob.Tap("Ada");
  bob.Picture("friend");
  bob.Tap("write");
  bob.Tap("message line");
  bob.Type("Привет! [ff0000]Красный[-] текст\n");
  bob.WaitFor("Привет! [ff0000]Красный[-] текст");
  bob.Picture("on its way");

  ada.WaitUntil("she has heard of it", [] { return FriendsController::instance->CountNewMessages() == 1; });
  ada.Tap("Friends/Chat");
  ada.WaitFor("Привет! Красный текст");
  ada.Tap("message line");
  ada.Type("Hello Bob, here is a longer message that needs more than one line in its bubble, and says little.");
  ada.Tap("send");
  ada.Picture("chat");
  bob.WaitFor("Hello Bob, here is a longer message that needs more than one line in its bubble, and says little.");
  bob.Picture("chat ru");

  ada.Tap(OnScreen("Friends/Friends").In("tabs"));
  ada.Tap("Bob");
  ada.Tap("remove");
  ada.Picture("sure");
  ada.Tap("Friends/Remove");
  ada.WaitFor("Friends/src_Notification_RemoveFriendSuccessful");
  bob.WaitFor("Friends/NoFriends");
  bob.Picture("alone again");
  bob.Press("Escape");
  bob.WaitFor("Start/Play");
}
