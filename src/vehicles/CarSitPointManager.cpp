/*
 * Draws the seats of the local player's car. Refresh chooses the panel made for that number of
 * seats and passes it the seats, and each seat then lights one mark according to its occupant. The
 * picture is only as fresh as the last Refresh.
 */
#include "vehicles/CarSitPointManager.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "vehicles/SitPoint.h"
#include "vehicles/cars/CarBehavior.h"

DESCRIBE(CarSitPointUI, Component) {
  FIELD(mySitPoint).Required();
  FIELD(teamSitPoint).Required();
  FIELD(emptySitPoint).Required();
  FIELD(enemySitPoint).Required();
}

DESCRIBE(CarSitPointControllerUI, Component) { FIELD(sitPointsUI); }

DESCRIBE(CarSitPointManager, Component) {
  FIELD(sitPointController5).Required();
  FIELD(sitPointController2).Required();
}

// Each thread has its own copy, so it is set only on the thread that ran Wake.
thread_local Ref<CarSitPointManager> CarSitPointManager::instance;

void CarSitPointUI::Show(const Ref<Humanoid>& occupant) {
  const Ref<PlayerBehavior> player = dynamic_cast<PlayerBehavior*>(occupant.Get());
  // The local player is tested before his team, so he gets his own mark whatever IsTeammate says
  // of him. An occupant who is no PlayerBehavior is shown as an empty seat.
  const Ref<SceneObject>& shown = !player                                ? emptySitPoint
                                  : player == PlayerBehavior::MyPlayer() ? mySitPoint
                                  : PlayerBehavior::IsTeammate(player)   ? teamSitPoint
                                                                         : enemySitPoint;
  for (const Ref<SceneObject>& mark : {mySitPoint, teamSitPoint, emptySitPoint, enemySitPoint})
    mark->SetActive(mark == shown);
}

void CarSitPointControllerUI::Init(const std::vector<Ref<SitPoint>>& sitPoints) {
  // Seats and marks are matched by index, and the shorter list sets the end.
  for (std::size_t i = 0; i < std::min(sitPoints.size(), sitPointsUI.size()); ++i)
    sitPointsUI[i]->Show(sitPoints[i]->inObject());
}

void CarSitPointManager::Refresh() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me) return;
  const auto* car = dynamic_cast<const CarBehavior*>(me->CurrentCar().Get());
  for (const auto& [panel, seats] : {std::pair(sitPointController5, 5), std::pair(sitPointController2, 2)}) {
    // Five seats take the first panel and two the second. Any other number, or no car at all,
    // hides both.
    const bool fits = car && std::ssize(car->sitPoints) == seats;
    panel->object.SetActive(fits);
    if (fits) panel->Init(car->sitPoints);
  }
}
