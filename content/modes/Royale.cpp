/*
 * Sets up a battle royale in a scene. AddRoyale makes one root object and hangs the rules, the
 * closing zone, the plane and the air drops on it, fed from the given RoyaleLand. The zone's
 * stages are scaled from the table to the land's width, and its wall uses the mesh and material
 * defined here by name. The HUD's part is looked up below the given object: the rules get its zone
 * indicator, and each map gets lines for the zone.
 */
#include "content/modes/Royale.h"

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/modes/AirDrops.h"
#include "content/picture/Build.h"
#include "engine/core/Scenes.h"
#include "engine/maths/Maths.h"
#include "engine/picture/Material.h"
#include "engine/picture/Mesh.h"
#include "engine/sound/AudioClip.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/map/MapLine.h"
#include "engine/widgets/map/MapView.h"
#include "hud/status/ZoneIndicatorController.h"
#include "modes/royale/BrawlfieldsController.h"
#include "modes/zone/KillSphere.h"
#include "modes/zone/MapNavigation.h"
#include "modes/zone/SphereMaterialController.h"
#include "net/sync/NetGroupManager.h"

namespace {

/// On a land of 1000 m; a smaller one is over sooner. The last one leaves nobody a place. The first of all lies
/// anywhere around the second, which keeps within the border: so both are the whole land, and nobody comes down
/// outside.
struct ZoneStage {
  int radius;
  float rest, move;  // seconds
  int damage;
  float minimap;  // metres that the minimap shows
};
constexpr ZoneStage zoneStages[] = {{640, 0, 0, 2, 260},   {640, 90, 70, 2, 260}, {350, 75, 60, 3, 220},
                                    {190, 60, 50, 5, 180}, {90, 40, 40, 8, 140},  {25, 30, 40, 12, 110},
                                    {0, 0, 0, 0, 110}};

SceneObject& AddZoneWall(SceneObject& parent) {
  MeshRenderer& wall = Add(parent, {.color = Palette::Violet, .shape = "ZoneWall", .material = "ZoneWall"});
  wall.castsShadow = wall.receivesShadow = false;
  wall.object.name = "zone wall";
  wall.object.Add<SphereMaterialController>()._distanseToDisableUnsafeMesh = 600;
  // Starts hidden; the zone receives this object as _sphereObject.
  wall.object.SetActive(false);
  return wall.object;
}

KillSphere& AddZone(SceneObject& parent, const RoyaleLand& land) {
  KillSphere& zone = SceneObject::Create("zone", &parent).Add<KillSphere>();
  // Sizes and times shrink with the land, damage does not. At a width of 500 the scale is 0.5, so
  // the second stage rests 45 seconds and moves for 35. The zoom is the land's width over the
  // metres shown, 1000 / 260 or about 3.8, and is held at 1 or more for lands narrower than that
  // stretch.
  const float scale = land.width / 1000;
  for (const ZoneStage& stage : zoneStages)
    zone.sphereInfoList.push_back({.diameter = Rounded(static_cast<float>(stage.radius) * scale),
                                   .waitTime = stage.rest * scale,
                                   .startMoveTime = stage.move * scale,
                                   .damagePlayer = stage.damage,
                                   .miniMapZoom = std::max(1.0f, land.width / stage.minimap)});
  zone.listPoints = land.lastPlaces;
  constexpr float play = 2;  // places for its middle are tried a metre apart
  zone._radiusBorderSphere = static_cast<float>(zone.sphereInfoList.front().diameter) + play;
  // A land 1000 wide gives 60 seconds, one of 500 gives 45.
  zone._prestartTimer = 30 + 30 * scale;  // until all have landed
  zone._sphereObject = AddZoneWall(zone.object);
  return zone;
}

void DrawZoneOn(MapView& map) {
  MapNavigation& drawing = map.object.Add<MapNavigation>();
  // The return type is spelled out because a plain lambda would return a copy of the MapLine
  // instead of the one in the scene.
  const auto line = [&](const Color& color, float thickness) -> MapLine& {
    MapLine& made = SceneObject::Create("zone", map.iconRoot->Parent()).Add<MapLine>();
    made.depth = map.plane->depth + 1;
    made.color = color;
    made.thickness = thickness;
    return made;
  };
  drawing.map = map;
  drawing._raysForUnsafeZone = line(Palette::Violet, 3);
  drawing._raysForSafeZone = line(Palette::White, 2);
  drawing._rayForLine = line(Palette::Yellow, 2);
}

}  // namespace

ASSET(Material, "Materials/ZoneWall") { asset.shader = "ZoneWall"; }

/// Open above and below.
ASSET(Mesh, "Shapes/ZoneWall") {
  // The ring is 1 across and 1 high, so an object's scale is directly its size. Each side spans
  // 360 / 72 = 5 degrees, and the last one ends at the full turn, where the first began.
  constexpr int sides = 72;
  const auto rim = [](int i, float y) {
    const float angle = 2 * Pi * static_cast<float>(i) / sides;
    return Vector3{std::cos(angle) / 2, y, std::sin(angle) / 2};
  };
  for (int i = 0; i < sides; ++i) asset.AddQuad(rim(i, -0.5f), rim(i, 0.5f), rim(i + 1, 0.5f), rim(i + 1, -0.5f));
  // Relies on four uv entries for each quad. The whole division i / 4 gives the side, so entries 4
  // to 7 belong to side 1 and run from 1/72 to 2/72.
  for (std::size_t i = 0; i < asset.uv.size(); ++i)  // once around
    asset.uv[i].x = (static_cast<float>(i / 4) + asset.uv[i].x) / sides;
}

void AddRoyale(SceneObject& hud, const RoyaleLand& land) {
  // Takes the first manager found, so the match has to be in the scene before this call.
  Scenes::FindAll<NetGroupManager>(Among::All).at(0)->_distanceForSubscription = 0;  // each object says for itself
  SceneObject& royale = SceneObject::Create("battle royale");
  BrawlfieldsController& rules = royale.Add<BrawlfieldsController>();
  rules.timeFindPlayers = 20;
  rules.killSphere = AddZone(royale, land);
  rules.zoneIndicatorController = hud.FindBelow<ZoneIndicatorController>(Among::All);

  PlaneController& plane = royale.Add<PlaneController>();
  plane.planeSpeed = 40;
  plane.pathesOfPlane = land.flights;
  plane.audioClipActiveteButton = Resources::Load<AudioClip>("Sounds/Interface/Open");
  AddAirDrops(royale, land.crateZones, land.lastPlaces);
  for (const Ref<MapView>& map : hud.FindAllBelow<MapView>(Among::All)) DrawZoneOn(*map);
}
