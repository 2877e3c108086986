/*
 * Checks the list of players kept by GameController, and that a long stay in the background leaves
 * the match just once.
 */
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "net/connection/NetworkSession.h"
#include "support/TestMatch.h"

namespace {

GAME_TEST(GameController, ListsEachCharacterOnceAndNoneThatIsGone) {
  OpenMatch();
  GameController& match = *GameController::instance;
  int added = 0;
  GameController::OnAddPlayer.Add(match, [&](PlayerBehavior&) { ++added; });
  PlayerBehavior& player = JoinMatch();
  Steps(1);
  // The player has already been added by joining, so this second call must not raise the event
  // again.
  match.addPlayerToList(player);
  EXPECT_EQ(added, 1);
  EXPECT_EQ(match.sortListPlayers(), 1);
  DestroyNow(player.object);
  EXPECT_TRUE(GameController::Players().empty());
  // The result is 1 with a single player and -1 with nobody.
  EXPECT_EQ(match.sortListPlayers(), -1);
}

TEST(GameController, IsLeftOnceAfterMoreThanAMinuteInTheBackground) {
  TestMatch match(1);
  int loads = 0;
  match.In(0, [&] {
    SceneObject::Create("session").Add<NetworkSession>();
    Scenes::Register("LoadingMenu", [&] { ++loads; });
    // The limit is exclusive: after 60 seconds he is still in the room, as the second round
    // confirms at its start, and after 61 he is out.
    for (const int seconds : {60, 61}) {
      EXPECT_TRUE(Room::IsJoined());
      Clock::SetDeviceTime(1000);
      GameController::instance->OnPause(true);
      Clock::SetDeviceTime(1000 + seconds);
      GameController::instance->OnPause(false);
    }
    EXPECT_FALSE(Room::IsJoined());
    // Both ways out are called again after he has left, and the menu must still load only once.
    GameController::instance->exitToMenu();
    GameController::instance->exitAfterDisconect();
  });
  match.Seconds(1);
  EXPECT_EQ(loads, 1);
}

}  // namespace
