/*
 * Gets a player on foot onto a lift, a zip line or a ferry by waiting until the moving thing or
 * the player has reached a known state, and then walking or letting go of the key. Positions are
 * read anew in each check. Lift and ferry are first awaited away and then back, so that he boards
 * just after an arrival and not just before a departure.
 */
#include "support/TourRides.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "match/GameController.h"
#include "support/TourStreets.h"
#include "world/objects/Lifts.h"
#include "world/objects/ZipLine.h"

namespace {

Vector3 RidersPlace() { return PlayerBehavior::MyPlayer()->object.Position(); }

/// Of either kind.
SceneObject& CabinNear(Vector3 place) {
  std::vector<Ref<SceneObject>> cabins;
  for (const Ref<lift>& one : Scenes::FindAll<lift>()) cabins.emplace_back(one->object);
  for (const Ref<AutomaticElevator>& one : Scenes::FindAll<AutomaticElevator>()) cabins.emplace_back(one->object);
  // The scene must hold at least one cabin, as the minimum of an empty list is undefined.
  return *std::ranges::min(cabins, {}, [&](const Ref<SceneObject>& cabin) {
    // The parent is measured, and without height, so that the cabin's own ride does not change
    // which one is nearest.
    const Vector3 way = cabin->Parent()->Position() - place;
    return std::hypot(way.x, way.z);
  });
}

}  // namespace

void TakeLiftTowards(Tour& tour, Player player, Vector3 place) {
  const auto height = [&] { return CabinNear(place).LocalPosition().y; };
  const auto atShaft = [&](Vector3 way) {
    return player.Ask([&] { return CabinNear(place).Parent()->PointToWorld(way); });
  };
  WalkThroughStreets(player, atShaft({0, 0, -5}));
  player.WaitUntil("the lift has left", [&] { return height() > 1; });
  player.WaitUntil("it is down", [&] { return height() < 0.1f; }, 60);
  player.WalkTo(atShaft({}), 0.5f);
  // His own height counts too, as the lift could have gone up without him.
  player.WaitUntil("he is up", [&] { return height() > 5 && std::abs(RidersPlace().y - place.y) < 1; }, 60);
  tour.Wait(0.5);  // until the boom is up
  player.WalkTo(atShaft({0, 0, 4.5f}));
}

void TakeZipLine(Player player) {
  const auto line = [] {
    return std::ranges::min(Scenes::FindAll<ZipLine>(), {},
                            [](const Ref<ZipLine>& one) { return Distance(one->object.Position(), RidersPlace()); });
  };
  player.TurnTo(player.Ask([&] { return line()->object.Position() + Vector3::Up; }));
  player.KeyDown("W");
  player.WaitUntil("he hangs on the line", [] { return GameController::instance->useZipLine; });
  player.KeyUp("W");
}

void TakeFerry(Player player) {
  const auto ferry = [] { return Scenes::FindObject("Ferry")->Position().z; };
  player.WaitUntil("the ferry is away", [&] { return ferry() < -320; }, 60);
  // At the pier z is above -318.01, and at the island it is below -373.99.
  player.WaitUntil("it is back", [&] { return ferry() > -318.01f; }, 60);
  player.WalkTo("Ferry", 1);
  player.WaitUntil("it has landed", [&] { return ferry() < -373.99f; }, 60);
}
