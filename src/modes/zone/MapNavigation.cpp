/*
 * Redraws three lines on a map in every late update, from the zone of the running match. The
 * points are cleared before the checks, so a match that has not begun, a dead player or a hidden
 * zone leaves no stale line behind. World positions go through the map's own conversion, so the
 * order of waking matters here.
 */
#include "modes/zone/MapNavigation.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/map/MapLine.h"
#include "engine/widgets/map/MapView.h"
#include "modes/royale/BrawlfieldsController.h"
#include "modes/zone/KillSphere.h"

DESCRIBE(MapNavigation, Component) {
  FIELD(map).Required();
  FIELD(_raysForSafeZone).Required();
  FIELD(_raysForUnsafeZone).Required();
  FIELD(_rayForLine).Required();
  wakeOrder(10);  // after the map has moved
}

void MapNavigation::LateUpdate() {
  for (const Ref<MapLine>& line : {_raysForSafeZone, _raysForUnsafeZone, _rayForLine}) line->points.clear();
  const Ref<BrawlfieldsController> match = BrawlfieldsController::instance;
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!match || !match->gameIsStarted || !match->killSphere || !player || player->isDead()) return;
  const KillSphere& zone = *match->killSphere;
  if (!zone.IsShown()) return;

  DrawCircle(*_raysForUnsafeZone, zone.Middle(), zone.Radius());
  // The last circles are left to be found.
  if (zone.CurrentStage() > 2) DrawCircle(*_raysForSafeZone, zone.GetSafeSphereCenter(), zone.GetSafeSphereRadius());
  if (const std::optional<Vector3> way = zone.WhereToRun())
    _rayForLine->points = {map->WorldToMap(player->object.Position()), map->WorldToMap(*way)};
}

void MapNavigation::DrawCircle(MapLine& line, Vector3 middle, float radius) const {
  // Points lie five degrees apart, 73 in all. 360 is included so that the last one falls on the
  // first and the ring closes.
  for (float turn = 0; turn <= 360; turn += 5)
    line.points.push_back(map->WorldToMap(middle + Quaternion::Euler(0, turn, 0) * Vector3::Forward * radius));
}
