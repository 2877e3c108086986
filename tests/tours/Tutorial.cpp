#include "buffs/sources/TimedBuff.h"
#include "engine/network/Network.h"
#include "foundation/storage/CustomiseSettings.h"
#include "inventory/carrying/InventoryController.h"
#include "support/TourLessons.h"
#include "tutorial/firstmatch/GamePlayTutorialManager.h"

namespace {

void ExpectTutorialBehind(Player player) {
  player.GoToLobby();
  player.Read([] {
    EXPECT_FALSE(GamePlayTutorialManager::isActive);
    EXPECT_EQ(DeathMatchGrenadeCooldown::COOLDOWN_TIME(), 10);
    EXPECT_EQ(TimedBuffManager::activeTimedBuffs().size(), 1u);
  });
  player.WaitUntil("he is online", [] { return Network::IsReady() && !Network::IsOffline(); });
  player.Kill();
  player.Restart();
  player.GoToLobby();
}

}  // namespace

TOUR(Tutorial) {
  Player ada = tour.Newcomer();
  ada.Tap("Start/Accept");
  LearnToPlay(tour, ada);
  ExpectTutorialBehind(ada);
  EXPECT_TRUE(ada.Ask([] { return bool(CustomiseSettings::AutoFire); }));
}

TOUR(TutorialWithKeys) {
  Player bob = tour.Newcomer({.name = "Bob", .width = 1024, .height = 768, .language = "ru", .hasMouse = true});
  bob.Tap("Start/Accept");
  LearnToPlay(tour, bob);
  ExpectTutorialBehind(bob);
  EXPECT_FALSE(bob.Ask([] { return bool(CustomiseSettings::AutoFire); }));
}

TOUR(TutorialSkipped) {
  Player ada = tour.Newcomer();
  ada.Tap("Start/Accept");
  ada.WaitUntil("she is to look around", [] { return LessonNow() == "Look"; });
  ada.Kill();
  ada.Restart();
  ada.WaitUntil("it begins anew", [] { return LessonNow() == "Welcome"; });

  ada.WaitUntil("she is to look around", [] { return LessonNow() == "Look"; });
  ada.Tap("pause");
  ada.Tap("Hud/Replay");
  ada.WaitUntil("it starts over", [] { return LessonNow() == "Welcome"; });

  ada.Tap("pause");
  ada.Tap("Hud/Leave");
  ada.GoToLobby();
  EXPECT_FALSE(ada.Ask([] { return GamePlayTutorialManager::isActive; }));
  EXPECT_EQ(ada.Ask(DeathMatchGrenadeCooldown::COOLDOWN_TIME), 10);
  ada.Restart();
  ada.Tap("Tutorial/Skip");
  ExpectTutorialBehind(ada);

  Player bob = tour.Newcomer({.hasMouse = true});
  bob.Tap("Start/Accept");
  bob.WaitFor("Lessons/Look_keys");
  bob.Press("C");
  tour.Wait(0.5);
  EXPECT_EQ(bob.Ask(LessonNow), "Look") << "the key for crouching ends no lesson";
  bob.Press("P");
  ExpectTutorialBehind(bob);
  EXPECT_FALSE(bob.Ask([] { return bool(CustomiseSettings::AutoFire); })) << "his mouse button has to fire";
}
