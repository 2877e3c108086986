/*
 * Plays a story mission through to its end: DoJob repeats DoStep while a mission runs, and DoStep
 * chooses between boarding, fighting, driving and walking by the type of the present target. A
 * single call may do only a part of a step, because the next one looks at the mission afresh. The
 * progress is kept by the game in ManagerMissions::currMission, and helpers without a player
 * parameter read it, so they have to be called inside his game. Task and Gates need a running
 * mission, which HasMission tells.
 */
#include "support/TourMissions.h"

#include "combatants/player/PlayerBehavior.h"
#include "content/scenes/city/Plan.h"
#include "engine/core/Scenes.h"
#include "match/GameController.h"
#include "missions/beacons/CheckpointForMT.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"
#include "missions/story/MissionTargetCheckpoint.h"
#include "missions/story/MissionTargetHijackVehicle.h"
#include "missions/story/MissionTargetKills.h"
#include "npc/mobs/MobSpawner.h"
#include "npc/street/EnemyBehavior.h"
#include "support/TourRides.h"
#include "support/TourStreets.h"
#include "vehicles/EntityBehavior.h"

namespace {

/// The present step, if it is of that kind.
template <typename Target>
Target* Task() {
  // Null if the present step is of another kind. Without a mission there is nothing to look into,
  // so HasMission has to hold first.
  return dynamic_cast<Target*>(ManagerMissions::currMission->StartedTarget()->target.Get());
}
template <typename Target>
bool HasTask(Player player) {
  return player.Ask([] { return Task<Target>() != nullptr; });
}

// Empty while he is on foot, by which DoStep tells driving from walking.
Ref<EntityBehavior> MissionRide() { return PlayerBehavior::MyPlayer()->CurrentCar(); }

/// Until a window stops him.
void WalkInto(Player player, Vector3 place, const char* window) {
  // He goes straight ahead and around nothing, so the way to the place has to be free.
  player.TurnTo(place + Vector3::Up);
  player.KeyDown("W");
  player.WaitFor(window);
  player.KeyUp("W");
}

// --- Vehicles ---

void Board(Tour& tour, Player player) {
  const auto wanted = [] { return Task<MissionTargetHijackVehicle>()->loadedCar; };
  player.WaitUntil("the vehicle is there", [&] { return bool(wanted()); });
  // Kept from here on, because Task may give null once the step is fulfilled.
  const Ref<EntityBehavior> vehicle = player.Ask(wanted);
  // Turns an offset along the vehicle's own x axis into a place in the world, so he comes to the
  // same side however it is parked: first 2.6 units from its middle, then 1.9.
  const auto beside = [&](float x) { return player.Ask([&] { return vehicle->object.PointToWorld({x, 0, 0}); }); };
  WalkThroughStreets(player, beside(-2.6f));
  player.WalkTo(beside(-1.9f), 0.5f);
  player.Tap("car door");
  player.WaitUntil("he drives", [&] { return MissionRide() == vehicle; });
  tour.Wait(1);
}

// --- On foot ---

/// Up the ladder from the beach, to the door of the lamp.
void ClimbLighthouse(Player player, Vector3 lamp) {
  // This is the upper end, at the height of the lamp. For a lamp at (0, 20, -300) it is (-2.5, 20,
  // -297.6), and he starts from (-7, 0, -297.6) on the ground.
  const Vector3 ladder = lamp + Vector3{-2.5f, 0, 2.4f};
  player.WalkTo(ladder + Vector3{-4.5f, -ladder.y, 0}, 0.4f);
  player.TurnTo(ladder + Vector3{0, 1 - ladder.y, 0});
  player.KeyDown("W");
  player.WaitUntil("he is up the ladder",
                   [&] { return PlayerBehavior::MyPlayer()->object.Position().y > ladder.y - 0.2f; });
  player.KeyUp("W");
  player.WalkTo(lamp - Vector3{4.9f, 0, 0}, 0.3f);
}

void SlideDown(Player player) {
  TakeZipLine(player);
  // The mission may end while he slides; then there is no gate left to go to, and the wait must
  // end as well.
  player.WaitUntil("he is down", [] { return !GameController::instance->useZipLine || !HasMission(); });
}

bool IsLastGate() {
  // The count is of gates already passed: with five to pass, the last one is due at 4. The target
  // must also be the mission's last, or another step would follow instead of the closing window.
  return Gates().curCountTarget + 1 == Gates().needCountTarget &&
         &Gates() == ManagerMissions::currMission->listTargetParams.back().target.Get();
}

void GoToGate(Tour& tour, Player player) {
  constexpr float high = 5, island = -CityPlan::shore - 50;
  const Vector3 gate = player.Ask(NextGate);
  // From above, the slide is all that this call does. The next DoStep finds him below and picks
  // the way from there.
  if (gate.y < high && player.Place().y > high) return SlideDown(player);
  if (gate.y > high && gate.z < island) ClimbLighthouse(player, gate);
  else if (gate.y > high) TakeLiftTowards(tour, player, gate);
  else if (gate.z < island) TakeFerry(player);
  else WalkThroughStreets(player, gate, 5);
  // The closing window opens at the last gate, so there he walks until it shows rather than until
  // he has arrived.
  if (player.Ask(IsLastGate)) WalkInto(player, gate, "Missions/Continue");
  else player.WalkTo(gate);
}

// --- Gangs ---

EnemyBehavior* NearestBandit() {
  std::vector<Ref<EnemyBehavior>> bandits = Scenes::Find<MobSpawner>()->enemies;
  std::erase_if(bandits, [](const Ref<EnemyBehavior>& enemy) {
    return enemy->behaviorModel != BehaviorModel::Aggressive || enemy->isDead();
  });
  const auto distance = [](const Ref<EnemyBehavior>& enemy) {
    return Distance(enemy->object.Position(), PlayerBehavior::MyPlayer()->object.Position());
  };
  // The check for an empty list has to come first, as the minimum of an empty range is undefined.
  return bandits.empty() ? nullptr : std::ranges::min(bandits, {}, distance).Get();
}

/// Towards their marker, then towards the nearest, and a burst once he sees him. Who dies of it comes back.
void Fight(Tour& tour, Player player) {
  // Each call takes one decision. A bandit 20 units away and in sight gets a burst; one 30 away,
  // or behind a wall, is run towards. With no bandit left and the marker nearer than 25, he waits
  // a second for others.
  constexpr float near = 25;
  player.WaitUntil("he lives", [] { return !PlayerBehavior::MyPlayer()->isDead(); });
  const EnemyBehavior* bandit = player.Ask(NearestBandit);
  const auto goal = [&] {  // who has killed him goes home
    return bandit && bandit->object.IsActive() ? bandit->object.Position() : Task<MissionTargetKillMob>()->place;
  };
  const bool isInReach = bandit && player.Ask([&] {
    const Vector3 here = PlayerBehavior::MyPlayer()->object.Position();
    return Distance(goal(), here) < near && IsInSight(here, goal());
  });
  if (!bandit && Distance(player.Place(), player.Ask(goal)) < near) return tour.Wait(1);
  if (!isInReach) return RunTowards(player, player.Ask(goal));
  // Passed as a function, so that the aim can follow a bandit who moves, 1.1 units above his
  // position.
  player.TurnTo([&] { return goal() + Vector3::Up * 1.1f; });
  player.HoldOn("fire", 0.5);
}

}  // namespace

bool HasMission() { return bool(ManagerMissions::currMission); }

MissionTargetCheckpoint& Gates() { return *Task<MissionTargetCheckpoint>(); }

// The number of gates passed is also the index of the next one; at() throws if none is left.
Vector3 NextGate() { return Gates().arrCheckpoint.at(Gates().curCountTarget)->object.Position(); }

void StepUpTo(Player player, const char* giver) {
  player.WaitUntil("he lives", [] { return !PlayerBehavior::MyPlayer()->isDead(); });  // some bandits are left
  const Vector3 place = player.Ask([&] { return Scenes::FindObject(giver)->Position(); });
  // Four units to the side, so that he still has to walk into the giver for the window.
  player.Read([&] { PlayerBehavior::MyPlayer()->object.SetPosition(place + Vector3{4, 0.1f, 0}); });
  WalkInto(player, place, "Missions/Start");
}

void TakeJobOf(Player player, const char* giver) {
  StepUpTo(player, giver);
  player.Tap("Missions/Start");
  player.WaitUntil("the mission runs", HasMission);
}

void DoStep(Tour& tour, Player player) {
  if (HasTask<MissionTargetHijackVehicle>(player)) Board(tour, player);
  else if (HasTask<MissionTargetKillMob>(player)) Fight(tour, player);
  else if (!HasTask<MissionTargetCheckpoint>(player)) throw std::logic_error("DoStep has no way to do such a step yet");
  else if (player.Ask([] { return bool(MissionRide()); })) DriveThroughStreets(tour, player, player.Ask(NextGate));
  else GoToGate(tour, player);
}

void DoJob(Tour& tour, Player player) {
  for (int tries = 0; player.Ask(HasMission);) {
    // Two restarts are allowed; the third is still tapped and then ends the tour with an error.
    // Where no restart is offered, the question costs no time.
    if (player.TapIfOffered("Missions/Restart") && ++tries == 3) throw std::runtime_error("he is always too slow");
    DoStep(tour, player);
  }
  // A mission that has ended without this window was not fulfilled, and the wait throws.
  player.WaitFor("Missions/Continue");
}
