/*
 * Plays a new player's opening session, from the lessons to a finished mission, by touching what
 * the screen offers. Newcomer holds one method for each step, and the tours at the end call them
 * in order, because a step starts from the screen that the one before it has left. Most steps tap
 * "pointed", which PointedControl resolves to the control under the finger. Meanwhile the
 * bystander set by WatchPanels looks for players with two panels open. The second tour sets
 * isBrokenOff, which makes Begin kill the game in the middle of a lesson and repeat it.
 */
#include <algorithm>
#include <string>
#include <vector>

#include "catalogue/products/ProductConfig.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/touch/Touchables.h"
#include "missions/beacons/MissionBeacon.h"
#include "missions/beacons/MissionBeaconHolder.h"
#include "missions/story/MissionTargetCheckpoint.h"
#include "support/TourFighting.h"
#include "support/TourMissions.h"
#include "support/TourStreets.h"
#include "tours/Pupil.h"
#include "tutorial/guided/InGameTutorBlockPanel.h"
#include "tutorial/guided/InGameTutorial.h"

namespace {

/// Whatever a finger on the screen points at.
Ref<SceneObject> PointedControl() {
  for (const Ref<Sprite>& sprite : Scenes::FindAll<Sprite>()) {
    if (sprite->sprite != "finger" || !sprite->IsVisible()) continue;
    // The finger's own object may have no collider, so this climbs until an ancestor has one at or
    // below it. Past the root it ends as null.
    Ref<SceneObject> control = sprite->object;
    while (control && !control->FindBelow<BoxCollider>()) control = control->Parent();
    // A control without a reachable point is passed over, and the next finger gets its turn.
    if (control && ReachablePoint(control->FindBelow<BoxCollider>()->object)) return control;
  }
  return nullptr;
}

const OnScreen pointed{"what the finger shows", PointedControl};

/// What has come by itself, and wants to be read or answered.
std::vector<std::string> Panels() {
  // Screens that the player opens by his own tap. They may stand beside something else without
  // counting as a second question.
  constexpr std::array openedByHim{"menu", "training", "quests", "chests"};
  std::vector<std::string> panels;
  // A window goes by the name of its parent. One without a parent gets an empty name, and still
  // counts.
  for (const Ref<Widget>& widget : Scenes::FindAll<Widget>())
    if (const std::string& screen = widget->object.Parent() ? widget->object.Parent()->name : "";
        widget->object.name == "window" && widget->IsVisible() && !std::ranges::count(openedByHim, screen))
      panels.push_back(screen);
  // The tutorial's panel is looked up apart from the windows. It counts while it shows text, and
  // that text takes the place of a name in the failure message.
  const Ref<InGameTutorBlockPanel> course = InGameTutorial::panel;
  if (course && course->object.IsActive() && course->ShowingText()) panels.push_back(course->GetText());
  return panels;
}

void ExpectOnePanelAtMost(Tour& tour) {
  // The panels are gathered separately for each player, so one panel each for two players is fine.
  // The message names the first two found.
  for (const Player& player : tour.Players())
    if (const std::vector<std::string> panels = player.Ask(Panels); panels.size() > 1)
      throw std::runtime_error(Join(player.Name(), " is asked two things at once: ", panels[0], " and ", panels[1]));
}

/// Somebody who knows nothing, and does what the screen suggests.
struct Newcomer {
  Tour& tour;
  Player player;
  bool isBrokenOff = false;  // in the middle of whatever he is taught; he starts the game again, and finds it there
  // Numbers the pictures from 50 on: the first is 50, the next 51. It stands still in a broken-off
  // run, which takes no pictures.
  int pictures = 0;

  void Picture(const std::string& name) {
    if (isBrokenOff) return;
    tour.Wait(0.7);
    player.Picture(Join(player.Name(), " ", 50 + pictures++, " ", name));
  }

  // A lesson runs once, or twice with a kill between when isBrokenOff is set. The second run
  // starts in the lobby, so the lesson must be able to begin there and must stop before the step
  // that completes it.
  void Begin(const std::function<void()>& lesson) {
    lesson();
    if (!isBrokenOff) return;
    player.Kill();
    player.Restart();
    player.GoToLobby();
    lesson();
  }

  void FindMatch() {
    Begin([&] {
      player.WaitFor("respect_tutor/Play");
      Picture("lobby");
      player.Tap(pointed);
      player.WaitFor("respect_tutor/Mode");
    });
    Picture("modes");
    // This tap stays outside Begin. Inside it, the broken-off run would enter a match before the
    // game is killed.
    player.Tap(pointed);
    player.WaitForSpawn();
    player.WaitFor("respect_tutor/Match");
    Picture("match");
  }

  /// Against somebody who was waiting there.
  void PlayMatch(Player other) {
    Face(tour, player, other, other.Place());  // on whatever arena that is
    // Asks the other player's own game whether he is dead, not the shooter's view of him.
    const auto isBeaten = [&] { return other.Ask([] { return PlayerBehavior::MyPlayer()->isDead(); }); };
    // At most 30 bursts of half a second, and fewer if he falls sooner.
    for (int bursts = 0; bursts < 30 && !isBeaten(); ++bursts) {
      // Bursts 7, 15 and 23 first move to a spot three units to the side, in case something blocks
      // the line of fire.
      if (bursts % 8 == 7) Face(tour, player, other, other.Place() + Vector3{3, 0, 0});  // past what is between them
      player.TurnTo(other);                                                              // his weapon fires by itself
      tour.Wait(0.5);
    }
    // The loop also ends when the bursts run out, so the result has to be checked.
    EXPECT_TRUE(isBeaten());
    SitOutRound(tour, player);
    other.Quit();
    player.WaitFor("Hud/PlayOn");
    Picture("results");
    player.Tap("Hud/ToLobby");
    player.WaitFor("Profile/Great");
    Picture("new level");
    player.Tap("Profile/Great");
  }

  void Buy() {
    Begin([&] {
      Picture("to the shop");
      player.Tap(pointed);
      // "pointed" is looked up afresh at each use: first it is the way into the shop, here it is
      // whatever the finger shows inside.
      player.WaitFor(pointed);
    });
    Picture("shop");
    player.Tap(pointed);
    player.Tap("leave shop");
  }

  void LookAtQuests() {
    Begin([&] { player.WaitFor(pointed); });
    Picture("to the quests");
    player.Tap(pointed);
    Picture("quests");
    player.Tap("Hud/Take");
    // The same button name is used again, so this search is narrowed to "rewards".
    player.Tap(OnScreen("Hud/Take").In("rewards"));
    player.Tap("close");
  }

  void OpenChest() {
    Begin([&] {
      player.Tap("chest button");
      player.WaitFor("respect_tutor/Chest");
    });
    Picture("chest");
    player.Tap("open");
    player.Tap("Hud/Take");
    Picture("prize");
    player.Tap("close");
  }

  /// Through the streets, and on until something stops him.
  void WalkInto(Vector3 place, const OnScreen& window) {
    // Stops four units short of the place, on the side he comes from. For a place at x 0 and a
    // player at x 10, that is x 4.
    WalkThroughStreets(player, place + (player.Place() - place).Normalized() * 4);
    player.TurnTo(place + Vector3::Up);
    // The key stays down until the window shows, so the exact distance at which the place reacts
    // does not matter.
    player.KeyDown("W");
    player.WaitFor(window);
    player.KeyUp("W");
  }

  void TakeJob() {
    Begin([&] {
      player.Tap("Lobby/City");
      player.WaitForSpawn();
      player.WaitFor("respect_tutor/Missions");
    });
    Picture("city");
    // Picks the beacon nearest to the player. The result is dereferenced at once, so the list must
    // hold at least one.
    WalkInto(player.Ask([] {
      const Vector3 me = PlayerBehavior::MyPlayer()->object.Position();
      const auto away = [&](const Ref<MissionBeacon>& beacon) { return Distance(beacon->object.Position(), me); };
      return (*std::ranges::min_element(MissionBeaconHolder::instance->missionBeaconList, {}, away))->object.Position();
    }),
             "Missions/Start");
    Picture("offer");
    player.Tap("Missions/Start");
    player.WaitUntil("the mission runs", HasMission);
  }

  void DoJob() {
    Picture("mission");
    // Leaves the last gate to WalkInto, since that one brings up the closing window. With three
    // gates to go the loop walks to two of them. NextGate is asked again each time.
    while (player.Ask([] { return Gates().needCountTarget - Gates().curCountTarget; }) > 1)
      WalkThroughStreets(player, player.Ask(NextGate));
    WalkInto(player.Ask(NextGate), "Missions/Continue");
    Picture("done");
    player.Tap("Missions/Continue");
    player.WaitFor("joystick");
  }
};

/// From now on nobody may be asked two things at once.
void WatchPanels(Tour& tour) {
  // The frame counter lives inside the lambda. The check runs on every tenth call, so a panel that
  // is just giving way to another has a chance to go.
  tour.bystander = [&tour, frames = 0]() mutable {
    if (++frames % 10 == 0) ExpectOnePanelAtMost(tour);
  };
}

}  // namespace

TOUR(FirstHour) {
  Player ada = tour.Newcomer();
  WatchPanels(tour);
  Pupil{tour, ada}.Learn();
  ada.Tap("Profile/Done");
  EXPECT_EQ(ada.Ask([] { return ProductConfig::GetEquipedProductByKey("car")->id; }), "_car_hatch");

  // Bob has to be in the match before the newcomer looks for one, since PlayMatch needs an
  // opponent who is already there.
  Player bob = tour.Graduate();
  bob.GoToLobby();
  bob.ChooseMode(TypeGame::deathmath);
  bob.WaitForSpawn();
  Newcomer newcomer{tour, ada};
  newcomer.FindMatch();
  newcomer.PlayMatch(bob);
  newcomer.Buy();
  newcomer.LookAtQuests();
  newcomer.OpenChest();
  newcomer.TakeJob();
  newcomer.DoJob();
  // Ends the panel check, which holds a reference to the tour.
  tour.bystander = nullptr;
}

TOUR(FirstHourInPieces) {
  Player ada = tour.Newcomer();
  WatchPanels(tour);
  ada.Tap("Start/Accept");
  // Waits until the lesson is under way, so that the kill falls in the middle of it.
  ada.WaitUntil("she is to look around", [] { return LessonNow() == "Look"; });
  ada.Kill();
  ada.Restart();
  ada.Tap("Tutorial/Skip");
  ada.Tap("Lobby/Ok");
  ada.Tap("Profile/Done");
  Newcomer newcomer{tour, ada, true};
  newcomer.FindMatch();
  // Nobody is waiting in this match, so it is left by a kill instead of being played. Buy then
  // starts from the lobby.
  ada.Kill();
  ada.Restart();
  ada.GoToLobby();
  newcomer.Buy();
  newcomer.LookAtQuests();
  newcomer.OpenChest();
  newcomer.TakeJob();
  tour.bystander = nullptr;
}
