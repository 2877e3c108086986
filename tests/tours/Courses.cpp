/*
 * Leads new players through the guided courses and checks which hint is up, what can be tapped
 * meanwhile and when a course counts as over. Progress is read in two ways: the hints on the
 * screen by their names under respect_tutor, and the stored outcome through
 * InGameTutorial::HasEnded. Several tours kill and restart the game in the middle of a course,
 * because what is stored at that moment decides where the player finds himself afterwards.
 * FreshGraduate skips the first match for the tours that are about later courses.
 */
#include <algorithm>
#include <string>

#include "catalogue/products/ProductConfig.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/network/Network.h"
#include "foundation/storage/ZAVStorage.h"
#include "market/shop/MarketControllerUI.h"
#include "missions/beacons/MissionBeacon.h"
#include "missions/beacons/MissionBeaconHolder.h"
#include "support/OnScreen.h"
#include "support/Tour.h"
#include "support/TourParties.h"
#include "support/TourPlayer.h"
#include "support/TourShopping.h"
#include "tutorial/firstmatch/GamePlayTutorialManager.h"
#include "tutorial/guided/InGameTutorial.h"
#include "tutorial/guided/LobbyCourse.h"
#include "tutorial/quests/TutorialQuest.h"

namespace {

const OnScreen play = "play", skip = "Tutorial/Skip";

/// Who has just been through his first match.
Player FreshGraduate(Tour& tour, TourStart start = {}) {
  // Replaces whatever the caller has put into start.stored. The first match is marked as complete
  // in storage, so the newcomer comes to the lobby with that behind him but with the lobby's
  // course still to do.
  start.stored = [](const std::string&) {
    ZAVStorage::Set<bool>("CleanedCach2", true, true);
    GamePlayTutorialManager::SetIsComplete(true);
  };
  return tour.Newcomer(std::move(start));
}

bool IsOver(const Player& player, const char* course) {
  return player.Ask([&] { return InGameTutorial::HasEnded(course); });
}

// While the lobby's first hint is up, play is the one way on. The training, the city and the shop
// must not react.
void ExpectOnlyPlay(const Player& player) {
  EXPECT_TRUE(player.CanTap(play));
  for (const char* other : {"Lobby/Training", "Lobby/City", "Market/Title"})
    EXPECT_FALSE(player.CanTap(other)) << other;
}

// The mark sits somewhere below the buy button and is switched on and off, so it is found by name
// and asked whether it is active.
bool IsSentToBuy() { return MarketControllerUI::instance->object.Descendant("buy")->Descendant("mark")->IsActive(); }

// Expects the list of modes to be open already. The join button is looked for inside of deathmath
// because the name alone does not say which mode it belongs to.
void JoinFreeForAll(Player player) {
  player.WaitUntil("he is connected", Network::IsReady);
  player.Tap(OnScreen("join").In("deathmath"));
  player.WaitForSpawn();
}

}  // namespace

TOUR(GuidedCourses) {
  Player ada = tour.Newcomer();
  ada.Tap("Start/Accept");
  ada.Tap(skip);  // the first match
  ada.Tap("Lobby/Ok");
  ada.GoToLobby();
  ada.WaitFor("respect_tutor/Play");
  tour.Wait(0.5);
  ada.Picture("1 lobby");
  ExpectOnlyPlay(ada);

  // Away in the middle, back in the middle.
  ada.Tap(play);
  ada.WaitFor("respect_tutor/Mode");
  tour.Wait(0.5);
  ada.Picture("2 modes");
  // Stopped while the modes were shown, the course is not over, so after the restart it begins
  // again with the hint at play. The back button below leads to the same hint.
  ada.Kill();
  ada.Restart();
  ada.GoToLobby();
  ada.WaitFor("respect_tutor/Play");
  ada.Tap(play);
  ada.WaitFor("respect_tutor/Mode");
  ada.Tap("back");
  ada.WaitFor("respect_tutor/Play");
  ExpectOnlyPlay(ada);

  ada.Tap(play);
  JoinFreeForAll(ada);
  // Joining a match is what ends the lobby's course, and the match's own hints take over from
  // there.
  EXPECT_TRUE(IsOver(ada, "new_lobby_tutorial"));
  ada.WaitFor("respect_tutor/Match");
  ada.Picture("3 match");
  // She stays until these hints have run out, since leaving earlier would break the course off.
  ada.WaitUntil("the hint is over", [] { return InGameTutorial::HasEnded("new_tutorial"); });
  ada.Tap("pause");
  ada.Tap("Hud/Leave");

  // The lobby is hers now, and marks the shop.
  ada.GoToLobby();
  tour.Wait(2);
  ada.Picture("4 shop");
  EXPECT_TRUE(ada.CanTap("Lobby/Training"));
  ada.Tap("Market/Title");
  tour.Wait(1);
  ada.Picture("5 grenade");
  // The shop opens on the grenade by itself, with the mark at the buy button. Choosing something
  // else takes the mark away, so she has to go back to the grenade before she buys it.
  EXPECT_EQ(ChosenProduct(ada), "Weapon_Frag01");
  EXPECT_TRUE(ada.Ask(IsSentToBuy));
  OpenShopFolder(ada, "Weapons", "Rifles");
  ChooseProduct(ada, "Weapon_Smg01");
  EXPECT_FALSE(ada.Ask(IsSentToBuy)) << "she cannot pay for it";
  OpenShopFolder(ada, "Supplies", "Grenades");
  ChooseProduct(ada, "Weapon_Frag01");
  ada.Tap("buy");
  tour.Wait(1);
  ada.Picture("6 bought");
  ada.Press("Escape");
  tour.Wait(1);
  ada.Picture("7 lobby");
  ada.Tap("Quests/Title");
  // Buying the grenade also completes the first quest on the list.
  EXPECT_TRUE(ada.Ask([] { return TutorialManager::instance->Quests().front()->IsComplete(); }));
}

/// Nobody is told to pick a mode where none is to be seen.
TOUR(LobbyCourseWithoutModes) {
  Player ada = FreshGraduate(tour);
  ada.GoToLobby();
  ada.WaitFor("respect_tutor/Play");
  ada.Tap(play);
  ada.WaitFor("respect_tutor/Mode");
  // The link is cut while the hint points at the modes, and no mode can be picked then. Going back
  // must bring up the hint at play again instead of leaving her stuck.
  ada.CutLink();
  ada.Tap(OnScreen("Lobby/Back").In("no connection"));
  ada.WaitFor("respect_tutor/Play");
  ada.Quit();

  Player bob = tour.Veteran(), cleo = tour.Veteran();
  for (Player player : {bob, cleo}) player.GoToLobby();
  // The party is formed before Cleo restarts, so she comes back as somebody who follows Bob and
  // does not choose a mode herself.
  GatherParty(bob, cleo);
  cleo.Read([] { ZAVStorage::Set<std::string>(LobbyCourse::key, "", true); });
  cleo.Kill();
  cleo.Restart();
  cleo.GoToLobby();
  cleo.WaitUntil("she follows her friend instead", [] { return InGameTutorial::HasEnded(LobbyCourse::key); });
  tour.Wait(1);
  cleo.Picture("follower");
  EXPECT_FALSE(cleo.Sees("respect_tutor/Play"));
}

TOUR(ChestCourse) {
  Player ada = FreshGraduate(tour, {.width = 1024, .height = 768, .language = "ru"});
  ada.GoToLobby();
  ada.WaitFor("respect_tutor/Play");
  tour.Wait(0.5);
  ada.Picture("1 lobby");
  ada.Tap(play);
  ada.WaitFor("respect_tutor/Mode");
  tour.Wait(0.5);
  ada.Picture("2 modes");
  // Escape means two things here. From the modes it only goes back, and the course goes on;
  // pressed once more in the lobby, it ends the course and frees the other buttons.
  ada.Press("Escape");
  ada.WaitFor("respect_tutor/Play");
  EXPECT_FALSE(IsOver(ada, "new_lobby_tutorial"));
  ada.Press("Escape");
  EXPECT_TRUE(IsOver(ada, "new_lobby_tutorial"));
  EXPECT_TRUE(ada.CanTap("Lobby/Training"));

  ada.Tap("chest button");
  ada.WaitFor("respect_tutor/Chest");
  tour.Wait(1);
  ada.Picture("3 chest");
  ada.Tap("open");
  ada.Tap("Hud/Take");
  ada.WaitFor("respect_tutor/Prize");
  ada.Picture("4 prize");
  // Left to end by itself while the prize is shown, before the window is closed.
  ada.WaitUntil("the course is over", [] { return InGameTutorial::HasEnded("new_tutorial_gotcha"); });
  ada.Tap("close");
  EXPECT_TRUE(ada.CanTap("Lobby/Training"));
}

/// Whoever has opened his first chest is not shown another that he would have to pay for.
TOUR(ChestCourseBrokenOff) {
  Player ada = FreshGraduate(tour);
  ada.GoToLobby();
  ada.WaitFor("respect_tutor/Play");
  ada.Press("Escape");
  ada.Tap("chest button");
  ada.WaitFor("respect_tutor/Chest");
  ada.Tap("open");
  tour.Wait(0.2);
  // The chest is already being opened, but the course has not reached its end. After the restart
  // the hint at the chest must stay away nevertheless.
  ada.Kill();
  ada.Restart();
  ada.GoToLobby();  // by way of her prize
  ada.Tap("chest button");
  tour.Wait(2);
  ada.Picture("no chest to open");
  EXPECT_FALSE(ada.Sees("respect_tutor/Chest"));
}

TOUR(MissionCourse) {
  Player ada = FreshGraduate(tour, {.hasMouse = true});
  ada.GoToLobby();
  ada.WaitFor("respect_tutor/Play");
  ada.Press("Escape");
  ada.Tap("Lobby/City");
  ada.WaitForSpawn();
  ada.WaitFor("respect_tutor/Match");
  ada.WaitFor("respect_tutor/Missions");
  tour.Wait(1);
  ada.Picture("city");

  // The nearest beacon is picked inside her game, where MyPlayer() is her. There must be at least
  // one, as the result of min_element is dereferenced at once.
  ada.WalkTo(ada.Ask([] {
    const Vector3 me = PlayerBehavior::MyPlayer()->object.Position();
    const auto away = [&](const Ref<MissionBeacon>& beacon) { return Distance(beacon->object.Position(), me); };
    return (*std::ranges::min_element(MissionBeaconHolder::instance->missionBeaconList, {}, away))->object.Position();
  }),
             2.7f);
  // The walk stops 2.7 short of the beacon, and this short step brings her into its reach.
  ada.Hold("W", 0.3);
  ada.Tap("Missions/Start");
  ada.WaitUntil("the course is over", [] { return InGameTutorial::HasEnded("new_mission_Tutorial"); }, 2);
}
