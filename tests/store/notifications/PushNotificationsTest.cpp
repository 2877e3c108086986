/*
 * Checks that reminders are scheduled when the game is paused and withdrawn when it resumes, and
 * that one left from an earlier run is gone after the start.
 */
#include "engine/outside/LocalNotifications.h"
#include "engine/text/Json.h"
#include "foundation/storage/ZAVStorage.h"
#include "store/notifications/PushNotificationsController.h"
#include "support/GameTest.h"

GAME_TEST(PushNotifications, RemindOnlyWhileTheGameIsAway) {
  LocalNotifications::Schedule({.title = "of an earlier run"});
  SceneObject::Create("reminders").Add<PushNotificationsController>();
  Steps(2);
  EXPECT_TRUE(LocalNotifications::Waiting().empty());
  const int ofAnother = LocalNotifications::Schedule({.title = "of another"});

  ZAVStorage::Set<int>("AdChestManager_FreeChestCoolDown_Duration", 3600);
  // Two rounds show that reminders do not pile up: each pause adds one to the foreign one, which
  // must survive each return.
  for (int i = 0; i < 2; ++i) {
    Frame::Pause();
    ASSERT_EQ(LocalNotifications::Waiting().size(), 2);
    EXPECT_EQ(LocalNotifications::Waiting().rbegin()->second.delay, 3600);
    Frame::Resume();
    EXPECT_EQ(LocalNotifications::Waiting().size(), 1);
    EXPECT_TRUE(LocalNotifications::Waiting().contains(ofAnother));
  }
  const Json log = ReadJson(ZAVStorage::Get<std::string>("PushNotificationsLog_Key")).value();
  EXPECT_EQ(log.at("logs").front(), "start application");
  // The log writes the delay of 3600 seconds as 1:00:00.
  EXPECT_NE(log.at("logs").back().get<std::string>().find(" 1:00:00 "), std::string::npos);
}
