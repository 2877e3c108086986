/*
 * Sends messages to everybody and to a team, and checks what the others see on their screens.
 * Three players join in an order that puts ada and cleo on one side and bob on the other, which
 * the team part needs. Focus matters as well: while she is in the chat the keys must not move her,
 * and after Escape they must again.
 */
#include "lobby/profile/PlayerProfile.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "net/properties/PlayerPropsKeys.h"
#include "support/OnScreen.h"
#include "support/Tour.h"

namespace {

const OnScreen ownTeam = OnScreen("Hud/YourTeam").In("chat window");

int CountLines(const Player& player, const std::string& beginning) {
  return player.Ask([&] {
    // Looks at the texts on the whole screen, so a message shown both in the window and at the
    // side counts twice.
    return static_cast<int>(
        std::ranges::count_if(OnScreen::Texts(), [&](const std::string& text) { return text.starts_with(beginning); }));
  });
}

}  // namespace

TOUR(Chat) {
  tour.SetDelay(0.1);
  TourStart start{.room = "chat", .mode = TypeGame::TDM, .width = 1024, .height = 768};
  Player ada = tour.Veteran(start);
  start.width = 2400, start.height = 1080, start.language = "ru";
  Player bob = tour.Veteran(start), cleo = tour.Veteran({.room = "chat", .mode = TypeGame::TDM});
  tour.Wait(2);
  EXPECT_EQ(ada.Ask(TDMManager::MyTeam), cleo.Ask(TDMManager::MyTeam));
  EXPECT_NE(ada.Ask(TDMManager::MyTeam), bob.Ask(TDMManager::MyTeam));
  ada.Picture("before");

  // To everybody, in one line; those who play read it at the side.
  ada.Press("Return");
  ada.Type("Good luck, and no shit today");
  ada.Picture("line");
  ada.Type("\n");
  EXPECT_FALSE(ada.CanTap("line to everybody"));
  ada.WaitFor("Ada: Good luck");
  // Bob must get the masked word, while ada's own line is checked just up to its beginning.
  bob.WaitFor("Ada: Good luck, and no *** today");
  bob.Picture("told");
  tour.Wait(0.5);
  ada.Press("Return");
  EXPECT_TRUE(ada.CanTap("line to everybody"));
  ada.Press("Escape");
  EXPECT_FALSE(ada.CanTap("line to everybody"));
  ada.WaitForSpawn();  // that was no pause
  tour.Wait(0.5);
  ada.Press("Return");
  ada.Tap("whole chat");
  bob.Tap("chat");
  bob.Tap("message line");
  bob.Type("Привет! [ff0000]Красные[-] сегодня точно не победят никого\n");
  cleo.WaitFor("Bob: Привет! Красные сегодня");
  ada.WaitFor("Bob: Привет! Красные сегодня");
  EXPECT_FALSE(ada.Sees("победят")) << "a line has its length";

  // The keys write, and do not play.
  const Vector3 place = ada.Place();
  ada.Hold("W", 1);
  EXPECT_EQ(ada.Place(), place);

  // To the own team.
  ada.Tap(ownTeam);
  EXPECT_FALSE(ada.Sees("Good luck"));
  ada.Tap("message line");
  ada.Type("we take the tower\n");
  cleo.WaitFor("Ada: we take the tower");
  cleo.Tap("chat");
  cleo.Tap(ownTeam);
  cleo.WaitFor("Ada: we take the tower");
  cleo.Picture("team");
  EXPECT_FALSE(bob.Sees("tower"));

  // A name may hold what stands between a name and the words.
  cleo.Tap(OnScreen("Friends/Everybody").In("chat window"));
  // The name goes into both the profile and the player's network properties; cleo must then see
  // the whole of it before the words.
  bob.Read([] {
    PlayerProfile::SetPlayerName("Bob: Jr");
    NetPlayer::Me().Set(std::string(PlayerPropsKeys::nickname), PlayerProfile::PlayerName());
  });
  bob.Tap("message line");
  bob.Type("no way\n");
  cleo.WaitFor("Bob: Jr: no way");

  // Somebody's game sends more than it may.
  bob.Read([] {
    // Fifty messages claim to be from Ada and carry a line break and a colour. Cleo must see the
    // sender's own name, a space for the break and no tag, and at most 9 such lines.
    for (int i = 0; i < 50; ++i)
      GameController::instance->addMessageToListOnline("Ada: buy\n[00ff00]gold", 0, Team::One, IdChatType::general);
  });
  cleo.WaitFor("Bob: Jr: buy gold");
  tour.Wait(1);
  EXPECT_LE(CountLines(cleo, "Bob: Jr: buy gold"), 9) << "with those at the side";
  cleo.Picture("flood");
  ada.Press("Escape");
  ada.WaitForSpawn();
  ada.Hold("W", 1);
  EXPECT_NE(ada.Place(), place);
  cleo.Tap("Friends/Friends");
  cleo.WaitFor("Friends/no_friends_online");
  cleo.Picture("no friends");
}
