#include "engine/network/Network.h"
#include "foundation/storage/ZAVStorage.h"
#include "support/OnScreen.h"
#include "support/Tour.h"
#include "support/TourPlayer.h"
#include "tutorial/firstmatch/GamePlayTutorialManager.h"

namespace {

const OnScreen play = "play", skip = "Tutorial/Skip";

/// Who has just been through his first match.
Player FreshGraduate(Tour& tour, TourStart start = {}) {
  start.stored = [](const std::string&) {
    ZAVStorage::Set<bool>("CleanedCach2", true, true);
    GamePlayTutorialManager::SetIsComplete(true);
  };
  return tour.Newcomer(std::move(start));
}

void ExpectOnlyPlay(const Player& player) {
  EXPECT_TRUE(player.CanTap(play));
  EXPECT_FALSE(player.CanTap("Lobby/Training"));
  EXPECT_FALSE(player.CanTap("shop"));
}

}  // namespace

TOUR(GuidedCourses) {
  Player ada = FreshGraduate(tour);
  ada.GoToLobby();
  ada.WaitFor("respect_tutor/Play");
  tour.Wait(0.5);
  ada.Picture("lobby");
  ExpectOnlyPlay(ada);

  ada.Tap(play);
  ada.WaitFor("respect_tutor/Mode");
  tour.Wait(0.5);
  ada.Picture("modes");
  ada.Kill();
  ada.Restart();
  ada.GoToLobby();
  ada.WaitFor("respect_tutor/Play");
  ada.Tap(play);
  ada.WaitUntil("she is connected", Network::IsReady);
  ada.Tap(OnScreen("join").In("deathmath"));
  ada.WaitForSpawn();
  ada.WaitFor("respect_tutor/Match");
  ada.Picture("match");
  tour.Wait(10);
  EXPECT_FALSE(ada.Sees("respect_tutor/Match"));
}

TOUR(ChestCourse) {
  Player ada = FreshGraduate(tour);
  ada.GoToLobby();
  ada.WaitFor("respect_tutor/Play");
  ada.Press("Escape");
  tour.Wait(0.5);
  ada.Picture("left");
  EXPECT_TRUE(ada.CanTap("Lobby/Training"));
  ada.Tap("chest button");
  ada.WaitFor("respect_tutor/Chest");
  tour.Wait(1);
  ada.Picture("chest");
  ada.Tap("open");
  ada.WaitFor("Hud/Take");
  tour.Wait(1);
  ada.Picture("prize");
  ada.Tap("Hud/Take");
  tour.Wait(1);
  ada.Picture("taken");
  tour.Wait(5);
  ada.Picture("over");
}

TOUR(MissionCourse) {
  Player ada = FreshGraduate(tour);
  ada.GoToLobby();
  ada.WaitFor("respect_tutor/Play");
  ada.Tap(skip);
  ada.Tap("Lobby/City");
  ada.WaitForSpawn();
  ada.WaitFor("respect_tutor/Match");
  ada.WaitFor("respect_tutor/Missions");
  tour.Wait(1);
  ada.Picture("city");
}
