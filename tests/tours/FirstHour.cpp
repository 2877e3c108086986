#include <algorithm>
#include <string>
#include <vector>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/touch/Touchables.h"
#include "match/rounds/RoomTimer.h"
#include "missions/beacons/MissionBeacon.h"
#include "missions/beacons/MissionBeaconHolder.h"
#include "missions/story/MissionTargetCheckpoint.h"
#include "npc/street/EnemyBehavior.h"
#include "progression/levels/LevelManager.h"
#include "support/TourFighting.h"
#include "support/TourLessons.h"
#include "support/TourMissions.h"
#include "support/TourStreets.h"
#include "tutorial/guided/InGameTutorBlockPanel.h"
#include "tutorial/guided/InGameTutorial.h"

namespace {

/// Whatever a finger on the screen points at.
Ref<SceneObject> PointedControl() {
  for (const Ref<Sprite>& sprite : Scenes::FindAll<Sprite>()) {
    if (sprite->sprite != "finger" || !sprite->IsVisible()) continue;
    Ref<SceneObject> control = sprite->object;
    while (control && !control->FindBelow<BoxCollider>()) control = control->Parent();
    if (control && ReachablePoint(control->FindBelow<BoxCollider>()->object)) return control;
  }
  return nullptr;
}

const OnScreen pointed{"what the finger shows", PointedControl};

/// What has come by itself, and wants to be read or answered.
std::vector<std::string> Panels() {
  constexpr std::array openedByHim{"menu", "training", "quests", "chests"};
  std::vector<std::string> panels;
  for (const Ref<Widget>& widget : Scenes::FindAll<Widget>())
    if (const std::string& screen = widget->object.Parent() ? widget->object.Parent()->name : "";
        widget->object.name == "window" && widget->IsVisible() && !std::ranges::count(openedByHim, screen))
      panels.push_back(screen);
  const Ref<InGameTutorBlockPanel> course = InGameTutorial::panel;
  if (course && course->object.IsActive() && course->ShowingText()) panels.push_back(course->GetText());
  return panels;
}

void ExpectOnePanelAtMost(Tour& tour) {
  for (const Player& player : tour.Players())
    if (const std::vector<std::string> panels = player.Ask(Panels); panels.size() > 1)
      throw std::runtime_error(Join(player.Name(), " is asked two things at once: ", panels[0], " and ", panels[1]));
}

/// Somebody who knows nothing, and does what the screen suggests.
struct Newcomer {
  Tour& tour;
  Player player;
  int pictures = 0;

  void Picture(const std::string& name) {
    tour.Wait(0.7);
    player.Picture(Join(player.Name(), " ", 50 + pictures++, " ", name));
  }

  void ReturnToLobby() {
    player.Tap("Hud/ToLobby");
    player.GoToLobby();
  }

  void FindMatch() {
    player.WaitFor("respect_tutor/Play");
    Picture("lobby");
    player.Tap(pointed);
    player.WaitFor("respect_tutor/Mode");
    Picture("modes");
    player.Tap(pointed);
    player.WaitForSpawn();
    player.WaitFor("respect_tutor/Match");
    Picture("match");
  }

  void Buy() {
    Picture("to the shop");
    player.Tap(pointed);
    player.Tap("Lobby/Ok");
    Picture("shop");
    player.Tap(pointed);
    Picture("bought");
    player.Tap("leave shop");
    Picture("to the quests");
    player.Tap(pointed);
    Picture("quests");
    player.Tap("Hud/Take");
    player.Tap(OnScreen("Hud/Take").In("rewards"));
    player.Tap("close");
  }

  /// "Training has opponents at once."
  void Train() {
    player.Tap("Lobby/Training");
    player.Tap("PVP_map_info/pvp1_island");
    player.Tap("Lobby/Start");
    player.WaitForSpawn();
    player.WaitUntil("the round runs", RoomTimer::IsRoundRunning);
    while (player.Ask([] { return RoomTimer::IsRoundRunning() && RoomTimer::instance->GetTime() > 10; })) {
      if (const EnemyBehavior* enemy = player.Ask([] { return Opponent().Get(); })) {
        player.TurnTo([=] { return enemy->object.Position() + Vector3::Up * 1.2f; });
        player.HoldOn("view", 0.5);
      } else {
        tour.Pass(2);
      }
    }
    player.WaitFor("Hud/PlayOn", 60);
    Picture("results");
    ReturnToLobby();
  }

  void OpenChest() {
    player.Tap("chest button");
    player.WaitFor("respect_tutor/Chest");
    Picture("chest");
    player.Tap("open");
    player.Tap("Hud/Take");
    Picture("prize");
    player.Tap("close");
  }

  /// Through the streets, and on until something stops him.
  void WalkInto(Vector3 place, const OnScreen& window) {
    WalkThroughStreets(player, place + (player.Place() - place).Normalized() * 4);
    player.TurnTo(place + Vector3::Up);
    player.KeyDown("W");
    player.WaitFor(window);
    player.KeyUp("W");
  }

  void DoMission() {
    player.Tap("Lobby/City");
    player.WaitForSpawn();
    player.WaitFor("respect_tutor/Missions");
    Picture("city");
    WalkInto(player.Ask([] {
      const Vector3 me = PlayerBehavior::MyPlayer()->object.Position();
      const auto away = [&](const Ref<MissionBeacon>& beacon) { return Distance(beacon->object.Position(), me); };
      return (*std::ranges::min_element(MissionBeaconHolder::instance->missionBeaconList, {}, away))->object.Position();
    }),
             "Missions/Start");
    Picture("offer");
    player.Tap("Missions/Start");
    player.WaitUntil("the mission runs", HasMission);
    Picture("mission");
    while (player.Ask([] { return Gates().needCountTarget - Gates().curCountTarget; }) > 1)
      WalkThroughStreets(player, player.Ask(NextGate));
    WalkInto(player.Ask(NextGate), "Missions/Continue");
    Picture("done");
    player.Tap("Missions/Continue");
  }
};

}  // namespace

TOUR(FirstHour) {
  Player ada = tour.Newcomer();
  Newcomer newcomer{tour, ada};
  tour.bystander = [&, frames = 0]() mutable {
    if (++frames % 10 == 0) ExpectOnePanelAtMost(tour);
  };
  ada.Tap("Start/Accept");
  if (getenv("LEARN")) LearnToPlay(tour, ada);
  else ada.Tap("Tutorial/Skip");
  ada.Tap("Profile/Done");
  newcomer.FindMatch();
  ada.Tap("pause");  // nobody is there
  ada.Tap("Hud/Leave");
  ada.GoToLobby();
  newcomer.Buy();
  if (getenv("LEARN")) newcomer.Train();
  newcomer.OpenChest();
  newcomer.DoMission();
  EXPECT_GT(ada.Ask(LevelManager::CurrentLevel), 1);
  tour.bystander = nullptr;
}
