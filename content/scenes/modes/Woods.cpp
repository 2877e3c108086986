/*
 * Builds a wooded clearing with a tower, two gardens and a raised starting platform, and ties each
 * to the component that thins it out or loads it. Groves report to one TreesTopLodChief, tower
 * parts are sorted by their names, and garden beds are templates apart from the scene. The
 * WoodsTryout component gathers what the trial needs: its drop height places the platform, and it
 * is then given the parking, the crate's place and a zone line for each map. The hud must be there
 * before the plain map, the lift and those lines, which are hung below it.
 */
#include "combatants/movement/ParacuteButton.h"
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/controls/CameraRig.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/inventory/LootTables.h"
#include "content/match/Match.h"
#include "content/modes/Arena.h"
#include "content/modes/Royale.h"
#include "content/world/Air.h"
#include "content/world/Landscape.h"
#include "content/world/Props.h"
#include "devtools/WoodsTryout.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Material.h"
#include "engine/picture/renderers/DetailGroup.h"
#include "engine/widgets/map/MapLine.h"
#include "engine/widgets/map/MapView.h"
#include "hud/windows/GameTopWindow.h"
#include "vehicles/cars/CarBehavior.h"
#include "world/city/LoadSector.h"
#include "world/city/PreloadingLevel.h"
#include "world/map/miniMap.h"
#include "world/scenery/LODGroupCustomManager.h"
#include "world/scenery/TreesFadeDistanceChanger.h"
#include "world/scenery/TreesTopLodChief.h"

/// `./play --scene Woods`: a drop into a clearing, with the ways of saving work that only a very large map needs. Far
/// trees are seen through a scope alone, the tower loses detail, and of two gardens only the one entered last is there.
namespace {

constexpr float woodsWidth = 400;

/// From the sky one slab stands for all its firs.
void AddGrove(SceneObject& level, Vector3 place, TreesTopLodChief& tops) {
  SceneObject& grove = AddPlace(level, "grove", place, place.x * 7);
  for (int i = 0; i < 7; ++i) {
    SceneObject& fir =
        AddPlace(grove, "fir", Quaternion::Euler(0, i * 60.0f, 0) * Vector3{0, 0, i ? 9.0f : 0}, i * 25.0f);
    fir.SetLocalScale(Vector3::One * (1.3f + i % 3 * 0.25f));
    AddSolid(fir, {{0, 1, 0}, {0.6f, 2, 0.6f}, Palette::DarkWood, "Box", "Foliage"}, Surface::Wood);
    for (float tier = 0; tier < 4; ++tier)
      AddStatic(fir, {{0, 2.6f + 1.3f * tier, 0},
                      {4 - tier, 1.3f, 4 - tier},
                      i % 2 ? Palette::Pine : Palette::Leaf,
                      "Box",
                      "Foliage"});
  }
  MeshRenderer& top = Add(grove, {{0, 6, 0}, {22, 9, 22}, Palette::Pine});
  top.castsShadow = top.receivesShadow = false;
  // The chief knows a slab only through this list; one left out would not be under its control.
  tops.arrayTreeTop.push_back(top.object.Add<TreeTopLodDisabler>());
}

void AddGroves(SceneObject& level) {
  TreesTopLodChief& tops = level.Add<TreesTopLodChief>();
  for (const float distance : {65.0f, 125.0f, 175.0f})
    for (float turn = distance; turn < distance + 360; turn += distance < 100 ? 60 : 30)
      AddGrove(level, Quaternion::Euler(0, turn + 25, 0) * Vector3::Forward * distance, tops);
  level.Add<TreesFadeDistanceChanger>().listMaterials = {Resources::Load<Material>("Materials/Foliage")};
}

/// The names of its parts say at which levels of detail they are shown.
void AddLookout(SceneObject& level, Vector3 place) {
  SceneObject& tower = AddPlace(level, "tower", place);
  // The name goes on the object made for the block, and must be set before CreateLODs is called at
  // the end. Of the three levels, lod2 keeps the shaft and roof alone, lod1 adds the bands and
  // lod0 the windows.
  const auto add = [&](const char* name, const Block& block) { Add(tower, block).object.name = name; };
  add("shaft lod0 lod1 lod2", {{0, 11, 0}, {5, 22, 5}, Palette::Plaster});
  add("roof lod0 lod1 lod2", {{0, 23, 0}, {7, 2, 7}, Palette::Red});
  for (const float height : {5, 11, 17}) {
    add("band lod0 lod1", {{0, height, 0}, {5.4f, 0.8f, 5.4f}, Palette::Brick});
    // Two bars crossing through the shaft give windows on all four sides: at 5.2 long they stick
    // out 0.1 from its 5.
    add("windows lod0", {{0, height + 2.5f, 0}, {5.2f, 2, 1.2f}, Palette::WindowGlass});
    add("windows lod0", {{0, height + 2.5f, 0}, {1.2f, 2, 5.2f}, Palette::WindowGlass});
  }
  // One box for the whole shaft, so that what can be bumped into doesn't change with the level of
  // detail.
  AddBox(tower, {0, 11, 0}, {5, 22, 5});
  tower.Add<DetailGroup>();
  tower.Add<LODGroupCustomManager>().CreateLODs(3);
}

// The name is used twice, for the ground object in the level and in the resource path of the beds.
// Keeping it in this one table keeps the two alike.
struct Garden {
  const char* name;
  Vector3 middle;
  Color flowers;
};
constexpr Garden gardens[] = {{"West garden", {-16, 0, 12}, Palette::Pink},
                              {"East garden", {16, 0, 12}, Palette::Yellow}};
constexpr float gardenWidth = 16;

void AddGardens(SceneObject& level) {
  level.Add<sectorManager>();
  for (const Garden& garden : gardens) {
    SceneObject& ground = AddPlace(level, garden.name, garden.middle);
    AddStatic(ground, {{}, {gardenWidth, 0.04f, gardenWidth}, Palette::Sand});
    ground.SetLayer(GameLayers::DontUseAim);
    // The trigger is centred on the ground, so it reaches 3 above it. The gardens lie 16 apart, so
    // one is left before the other is entered.
    AddBox(ground, {}, {gardenWidth, 6, gardenWidth}).SetTrigger(true);
    ground.Add<LoadSector>();
  }
}

PreloadingLevel& AddParking(SceneObject& level) {
  PreloadingLevel& parking = level.Add<PreloadingLevel>();
  // A ParentForAllCar must be in the scene by now, or there is no first element to take.
  parking.parentForCars = Scenes::FindAll<ParentForAllCar>(Among::All).at(0)->object;
  parking.listCarsOnScene = {{{-12, 0, 30}, Quaternion::Euler(0, 90, 0), "_car_van"},
                             {{12, 0, 30}, Quaternion::Euler(0, 270, 0), "_car_hatch"}};
  return parking;
}

/// It shows the cars.
void AddPlainMap(SceneObject& top) {
  // The picture is 600 wide for 400 of woods, 1.5 to a unit, so the card of 150 shows about 100
  // units at a time. The rest is cut off by the panel's clipping.
  constexpr float side = 150, pictureSide = 600;
  const Area room = AtScreen(top, Side::High, Side::High, {side + 140, side + 80}, 16).CutBottom(side).CutLeft(side);
  AddFrame(room, "card", Palette::Ink.WithAlpha(0.7f));
  SceneObject& window = room.Add("plain map");
  Panel& panel = window.Add<Panel>();
  panel.depth = HudDepth::Status + 1;
  panel.clips = true;
  panel.clipSize = room.Inset(4).Size();

  miniMap& map = window.Add<miniMap>();
  map.sizeLevelXZ = {woodsWidth, woodsWidth};
  map.sizeMiniMapXY = {-pictureSide, -pictureSide};
  map.textMiniMap = AddImage(At(window, {}, {pictureSide, pictureSide}));
  map.exampleSprObj = Off(AddIcon(At(window, {}, {18, 18}), "car").object);
  SceneObject& mirror = SceneObject::Create("mirror", &window);
  // Turned upside down, so whatever is rotated below it turns the other way on the screen.
  mirror.SetLocalScale({1, -1, 1});
  map.pointForRotation = AddIcon(At(mirror, {}, {20, 20}), "map_heading", Palette::Yellow).object;
}

/// Up again, for another drop.
void AddLift(SceneObject& top) { AddRoundButton(At(top, {-230, 300}, {56, 56}), "up").object.Add<ParacuteButton>(); }

MapLine& AddZoneLine(const MapView& view) {
  // It hangs beside the icons under the same parent, and one depth above the plane so that the map
  // doesn't cover it.
  MapLine& line = SceneObject::Create("zone", view.iconRoot->Parent()).Add<MapLine>();
  line.depth = view.plane->depth + 1;
  line.thickness = 3;
  return line;
}

}  // namespace

ASSET(Material, "Materials/Foliage") {
  asset.shader = "Foliage";
  asset.floats["_MaxDIstance"] = 110;
}

CONTENT_GROUP() {
  // The garden is captured by reference, which holds because the table is static and outlives the
  // templates; i is captured by value, as it ends with the loop.
  for (const Garden& garden : gardens)
    for (int i = 0; i < 8; ++i)
      content.AddTemplate(Join("Resources/", garden.name, "/bed ", i), [&garden, i](SceneObject& root) {
        // The garden's middle is part of the position, so a bed needs no parent to stand right.
        // Eight beds at 6 from the middle, 45 degrees apart, stay inside the 16 wide square.
        root.SetPosition(garden.middle + Quaternion::Euler(0, i * 45.0f + 22.5f, 0) * Vector3{0, 0, 6});
        Add(root, {{0, 0.35f, 0}, {1.8f, 0.7f, 1.8f}, Palette::Leaf});
        for (const float x : {-0.45f, 0.45f})
          for (const float z : {-0.45f, 0.45f}) Add(root, {{x, 0.8f, z}, Vector3::One * 0.4f, garden.flowers});
      });
}

ASSET(SettingsChest, "Inventory/Woods") {
  AddFixedChest(asset, {0, 0, 6}, {"Weapon_Sniper01"});  // a rifle with a scope
}

SCENE("Woods") {
  SceneObject& level = AddLevel("woods", 32, 110);
  SetFog(150, 700);
  AddSunShafts();
  AddSolid(level, {{0, -1, 0}, {4 * woodsWidth, 2, 4 * woodsWidth}, Palette::Grass});
  AddGroves(level);
  AddLookout(level, {-10, 0, 42});
  AddGardens(level);

  AddCameraRig({-14, 9, -22}, {0, 0, 10});
  SpawnPointChief& spawns = AddMatch({TypeGame::Brawlfields, Resources::Load<SettingsChest>("Inventory/Woods")});

  WoodsTryout& tryout = level.Add<WoodsTryout>();
  // The height is read from the component, so it must be added first. At z -300 the platform is
  // outside the woods, but still above the grass, which reaches 800 each way.
  const Vector3 platform{0, tryout.dropHeight, -300};
  // The plank is 0.4 thick and lowered by half of that, so its top is exactly at the spawn height.
  AddSolid(level, {platform - Vector3::Up * 0.2f, {2, 0.4f, 2}, Palette::Wood}, Surface::Wood);
  ShareSpawns(spawns, SpawnsAt({platform}));
  tryout.parking = AddParking(level);
  tryout.placeOfCrate = {8, 0, -22};
  SceneObject& hud = AddMatchHud();
  AddRoyale(hud, {.width = woodsWidth, .flights = {{{-100, 150, 0}, {100, 150, 0}}}, .lastPlaces = {{}}});
  SceneObject& top = hud.FindBelow<GameTopWindow>(Among::All)->object;
  AddPlainMap(top);
  AddLift(top);
  // The views are looked up once, so a MapView added to the hud after this gets no zone line.
  for (const Ref<MapView>& view : hud.FindAllBelow<MapView>(Among::All)) tryout.zoneLines.push_back(AddZoneLine(*view));
}

ARENA("Woods") {
  arena.title = {"Woods", "Лес"};
  // Written out by hand to match woodsWidth, 200 each way from the middle; change the two
  // together.
  arena.map = {{-200, -200, 400, 400}, 512};
}
