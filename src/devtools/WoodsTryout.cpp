/*
 * Plays the parts of a match in the scene without the match itself. Start plans the crate and then
 * sets two routines going side by side: Park fills the scene with cars and marks them on the map,
 * while Drop spawns the player, waits for his jump and sends the crate. LateUpdate draws the zone
 * on its own, from the first frame on.
 */
#include "devtools/WoodsTryout.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Room.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/map/MapLine.h"
#include "engine/widgets/map/MapView.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/GameController.h"
#include "modes/royale/AirDropChest.h"
#include "modes/royale/AirDropController.h"
#include "modes/royale/JumpHud.h"
#include "net/properties/TypeCustomProperties.h"
#include "vehicles/EntityBehavior.h"
#include "world/city/ManagerPreloadingSectors.h"
#include "world/city/PreloadingLevel.h"
#include "world/map/miniMap.h"

DESCRIBE(WoodsTryout, Component) {
  FIELD(parking).Required();
  FIELD(dropHeight);
  FIELD(placeOfCrate);
  FIELD(zoneRadius);
  FIELD(zoneLines);
  wakeOrder(10);  // after the maps have moved
}

void WoodsTryout::Start() {
  PlanCrate();  // before the match makes a plan of its own
  StartRoutine(Park());
  StartRoutine(Drop());
}

Routine WoodsTryout::Park() {
  // The cars have to be there before the loop below, which marks those that the controller lists
  // at that moment.
  co_await parking->PutAllCars();
  co_await Until{[] { return bool(miniMap::thisScript); }};
  miniMap::thisScript->textMiniMap->texture = Resources::Load<Texture>("MiniMaps/Woods");  // it is made from the scene
  for (const Ref<EntityBehavior>& car : GameController::instance->arrAllCar)
    if (!car->privateCar) miniMap::thisScript->addObjMiniMap(car->object);
}

Routine WoodsTryout::Drop() {
  // Spawning waits for both the player and the end of the first loading, in whichever order they
  // come.
  co_await Until{[] { return PlayerBehavior::MyPlayer() && !ManagerPreloadingSectors::thisScript->isFirstLoading; }};
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  me->FirstSpawn(0);
  co_await Seconds(1);
  GameInfoWindow::instance->HideInterface();
  GameController::instance->showWindowGame();

  // Two below the platform counts as having left it: with a dropHeight of 260 the fall begins
  // under 258.
  co_await Until{[&] { return me->object.Position().y < dropHeight - 2; }};
  me->FreeFallStage();
  AltitudeIndicator::Show();
  StartRoutine(DropCrate());
}

void WoodsTryout::PlanCrate() {
  constexpr float height = 150, way = 350;
  const Vector3 above = placeOfCrate + Vector3::Up * height, east = Vector3::Right * way;
  const std::string items = AirDropController::instance->_airdropChest->GenerateAirDropChest();
  // The flight passes straight over the crate's place. For a place at (0, 0, 0) it leads from
  // (-350, 150, 0) to (350, 150, 0), with the drop at (0, 150, 0).
  const AirDropJson plan{{{0, above - east, above + east, above, placeOfCrate, items}}};
  // DropCrate has the air drops generated later, so the plan must be in the room by then.
  Room::Set(ToText(TypeCustomProperties::AirDropSettings), plan.ToText());
}

Routine WoodsTryout::DropCrate() {
  AirDropController::instance->GenerateAirDrops();
  // Time is counted from the start of the player's fall, and the loop has no end of its own.
  for (float seconds = 0;; co_await NextFrame())
    AirDropController::instance->TryDepartAirDrop(seconds += Clock::FrameTime());
}

void WoodsTryout::LateUpdate() {
  for (const Ref<MapLine>& line : zoneLines) {
    if (!line->IsActive()) continue;
    const MapView& view = *line->object.Parent()->FindBelow<MapView>();
    // Made anew in each frame, since the points are places on the map and shift when the map does.
    line->points.clear();
    // Steps of 7.5 degrees give 49 points. The last, at 360, falls on the first and closes the
    // ring, whose centre is the origin of the world.
    for (float turn = 0; turn <= 360; turn += 7.5f)
      line->points.push_back(view.WorldToMap(Quaternion::Euler(0, turn, 0) * Vector3::Forward * zoneRadius));
  }
}
