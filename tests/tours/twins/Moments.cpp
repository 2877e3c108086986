#include "combatants/health/DamageType.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/network/Room.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/GameController.h"
#include "match/rounds/RoomTimer.h"
#include "support/TourDriving.h"
#include "support/TourFighting.h"
#include "tours/twins/Twins.h"
#include "vehicles/EntityBehavior.h"

namespace {

PlayerBehavior& Me() { return *PlayerBehavior::MyPlayer(); }

Moment Presses(std::string name, std::string key) {
  return {std::move(name), [key](Story& story) { story.ada.Hold(key, 0.2); }};
}

Moment Holds(std::string name, std::string key) {
  return {std::move(name), [key](Story& story) {
            story.ada.KeyDown(key);
            story.tour.Wait(0.4);
          }};
}

// --- Fights ---

/// An enemy does it, as soon as he sees her: each of them may just be coming back.
void Strike(Story& story, const std::function<void(PlayerBehavior& victim)>& blow) {
  story.bob.RestoreLink();
  const auto seesEnemy = [] {
    return std::ranges::any_of(GameController::Players(), [](const Ref<PlayerBehavior>& player) {
      const bool isSeated = !IsGameOfDrivers() || player->CurrentCar();  // he may have come a moment ago
      return player->nick() == "Ada" && isSeated && !player->isMine() && !player->IsTeammate();
    });
  };
  for (const double end = story.tour.Time() + 10; story.tour.Time() < end; story.tour.Wait(0.1))
    for (const Player& enemy : story.tour.Players())
      if (enemy.Ask(seesEnemy)) return enemy.Read([&] { blow(CharacterOf("Ada")); });
}

/// As soon as she can be.
void IsKilled(Story& story) {
  const auto isDead = [] { return Me().isDead(); };
  for (const double end = story.tour.Time() + 8; !story.ada.Ask(isDead) && story.tour.Time() < end;
       story.tour.Wait(0.1))
    Strike(story, [](PlayerBehavior& ada) {
      Mortal& victim = IsGameOfDrivers() ? static_cast<Mortal&>(*ada.CurrentCar()) : ada;
      victim.GetDamage(1000, DamageType::Kinetic, Me().viewId(), Me().object.Position(), std::nullopt, 1,
                       "Weapon_Rifle01");
    });
}

/// With bare hands and a finger on the view she does so by herself.
void LungesAtBob(Story& story) {
  if (story.ada.Ask([] { return Me().object.Position().y > 500; })) return;  // she is parked there between two rounds
  story.ada.Press("5");
  Put(story.bob, story.ada.Ask([] { return Me().object.PointToWorld({0, 0.1f, 5}); }));
  story.ada.DragAt({900, 400}, {5, 0}, 0.5);
}

/// By whatever weapon.
Moment Suffers(std::string name, void (*blow)(PlayerBehavior& victim)) {
  return {std::move(name), [blow](Story& story) {
            Strike(story, blow);
            story.tour.Wait(0.3);
          }};
}

// --- The room ---

/// Not between two rounds: that would lead to the lobby.
void CutLink(Story& story, Player player) {
  PlayOnTogether(story.tour);
  player.CutLink();
}

/// Until she has found back. Bob would have given up by then.
void LosesTheLink(Story& story) {
  story.bob.RestoreLink();
  CutLink(story, story.ada);
  story.tour.Wait(3);
  story.ada.RestoreLink();
  story.ada.WaitUntil("she is back", [] { return Network::IsConnected() && PlayerBehavior::MyPlayer(); }, 60);
  story.tour.Wait(1);
}

void StartsAnew(Story& story, Player player) {
  player.RestoreLink();
  player.Restart();
  story.bob.RestoreLink();  // he would give up during a second start
  story.tour.Wait(1);
}

/// Neither would believe the other.
void SeesTheRoundEnd(Story& story) {
  for (const Player& player : {story.ada, story.bob}) player.Read([] { RoomTimer::instance->EndTimerImmidetly(); });
  story.tour.Wait(3);
}

void PlaysOn(Story& story) {
  for (Player player : {story.ada, story.bob})
    if (player.CanTap("Hud/PlayOn")) player.Tap("Hud/PlayOn");
  story.tour.Wait(3);
}

// --- Vehicles ---

/// The nearest with two seats, one of them free: who comes second rides along.
EntityBehavior& ParkedCar() {
  std::vector<Ref<EntityBehavior>> cars = GameController::instance->arrAllCar;
  std::erase_if(cars, [](const auto& car) {
    return !car || car->privateCar || car->isDead() || !car->isFree() || car->sitPoints.size() < 2;
  });
  return *std::ranges::min(cars, {}, [](const auto& car) { return Distance(car->object.Position(), Vector3::Zero); });
}

void Board(Story& story, Player player) {
  player.Read([] { Me().object.SetPosition(ParkedCar().object.PointToWorld({-1.9f, 0.2f, 0})); });
  for (const double end = story.tour.Time() + 3; !player.CanTap("car door") && story.tour.Time() < end;)
    story.tour.Wait(0.2);
  player.Press("E");
  story.tour.Wait(1.5);
}

void RamsBob(Story& story) {
  Put(story.ada, story.ground + Vector3{0, 0.3f, -9});
  Put(story.bob, story.ground + Vector3{0, 0.3f, 3}, 90);
  story.ada.Hold("W", 2);
}

void TurnsOver(Story& story) {
  story.ada.Read([] {
    if (const Ref<EntityBehavior> mine = Me().CurrentCar())
      mine->object.SetPose(mine->object.Position() + Vector3::Up * 3,
                           mine->object.Rotation() * Quaternion::Euler(0, 0, 180));
  });
  story.tour.Wait(3);
}

}  // namespace

void PlayOnTogether(Tour& tour) {
  const auto isBetweenRounds = [] {
    const Ref<GameInfoWindow> scores = GameInfoWindow::instance;
    return scores && scores->holder && scores->holder->IsActive();
  };
  const auto readsResults = [&](const Player& player) { return player.Ask(isBetweenRounds); };
  for (const double end = tour.Time() + 15; tour.Time() < end; tour.Wait(0.5)) {
    const std::vector<Player> players = tour.Players();
    if (std::ranges::none_of(players, readsResults)) return;
    for (Player player : players)
      for (const OnScreen& button : {"Hud/PlayOn", "Hud/Resume"})  // a pause may lie over the results
        if (player.CanTap(button)) player.Tap(button);
  }
}

Moments operator+(Moments a, const Moments& b) {
  a.insert(a.end(), b.begin(), b.end());
  return a;
}

Moments MomentsOfStayers() {
  return {Holds("walks", "W"),
          Holds("runs", "Left Shift"),
          Holds("fires", "Left Mouse"),
          Holds("looks around", "Left Alt"),
          Holds("holds a grenade", "G"),
          Presses("jumps", "Space"),
          Presses("crouches", "C"),
          Presses("aims", "Right Mouse"),
          Presses("takes her shotgun", "2"),
          Presses("takes her sniper rifle", "3"),
          Presses("reloads", "R"),
          Presses("takes medicine", "H"),
          Presses("pauses", "Escape"),
          Presses("opens her inventory", "I"),
          Presses("reads the scores", "Tab"),
          {"waits", [](Story& story) { story.tour.Wait(4); }},
          {"lunges at Bob", LungesAtBob},
          {"is killed", IsKilled},
          Suffers("is stunned", [](PlayerBehavior& ada) { ada.GetStun(2); }),
          Suffers("is blinded", [](PlayerBehavior& ada) { ada.GetBlinding(2); }),
          Suffers("is slowed", [](PlayerBehavior& ada) { ada.GetSpeedNegative(-50, 3); }),
          {"puts her device away", [](Story& story) { story.tour.SkipHours(0.002); }},
          {"loses the link", LosesTheLink},
          {"is alone as the link of Bob breaks", [](Story& story) {
             CutLink(story, story.bob);
             story.bobsLinkBroke = story.tour.Time();
           }}};
}

Moments UsualMoments() {
  return MomentsOfStayers() + Moments{{"starts anew", [](Story& story) { StartsAnew(story, story.ada); }},
                                      {"gets a new master", [](Story& story) { StartsAnew(story, story.bob); }}};
}

Moments MomentsAtSea(Vector3 place) {
  return {{"swims", [place](Story& story) {
             story.ada.Read([&] { Me().object.SetPosition(place); });
             story.tour.Wait(1);
           }}};
}

Moments MomentsInRounds() { return {{"sees the round end", SeesTheRoundEnd}, {"plays on", PlaysOn}}; }

Moments MomentsInVehicles() {
  return {Presses("reads the map", "M"),
          Presses("calls her car", "V"),
          {"boards a car", [](Story& story) { Board(story, story.ada); }},
          {"meets Bob in a car", [](Story& story) { Board(story, story.bob); }},
          Presses("leaves the car", "E")};
}

Moments MomentsOfDrivers() { return {{"rams Bob", RamsBob}, {"turns over", TurnsOver}}; }
