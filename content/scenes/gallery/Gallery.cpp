// Builds a town out of static coloured shapes and sets every registered gallery stand on its
// square. The scene makes the camera, sun and town first, then walks through GalleryStand::All()
// and lets AddStand work out a place, build a pedestal and sign, and call the stand's own add
// function on top. The HUD comes last and receives the square, whose children are the finished
// stands. Most positions depend on one another through surface heights, so moving a ground slab
// means moving what rests on it.
#define CONTENT_PACK WORKSHOP_PACK
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "content/scenes/gallery/Hud.h"
#include "content/scenes/gallery/Stand.h"
#include "engine/picture/Camera.h"
#include "foundation/GameLayers.h"

/// Shows every kind of drawing on a town square: a stand for each, in three rows.
namespace {

// The three parts overlap so that no gap shows: for size 1 the trunk ends at 1, the crown runs
// from 0.85 to 1.85 and the tip from 1.8 to 2.4.
void AddTree(SceneObject& town, Vector3 place, float size) {
  AddStatic(town, {place + Vector3{0, size * 0.5f, 0}, {0.35f * size, size, 0.35f * size}, Palette::DarkWood});
  AddStatic(town, {place + Vector3{0, size * 1.35f, 0}, Vector3{1.7f, 1, 1.7f} * size, Palette::Leaf});
  AddStatic(town, {place + Vector3{0, size * 2.1f, 0}, Vector3{1.1f, 0.6f, 1.1f} * size, Palette::Grass});
}

void AddHouse(SceneObject& town, Vector3 place, Vector3 size, const Color& wall, const Color& roof) {
  AddStatic(town, {place + Vector3{0, size.y / 2, 0}, size, wall});
  AddStatic(town, {place + Vector3{0, size.y + 0.25f, 0}, {size.x + 0.6f, 0.5f, size.z + 0.6f}, roof});
  // The box on the roof starts at 0.45 above the walls while the roof ends at 0.5, so it is sunk
  // in slightly and does not float.
  AddStatic(
      town,
      {place + Vector3{size.x * 0.2f, size.y + 0.9f, 0}, {size.x * 0.4f, 0.9f, size.z * 0.5f}, Palette::Concrete});
  // Small houses still get one floor and two windows. A house 11 wide and 9 high gets five windows
  // on each of three floors, with centres from -4.4 to 4.4.
  const int floors = std::max(1, static_cast<int>(size.y / 3)), windows = std::max(2, static_cast<int>(size.x / 2));
  for (int floor = 0; floor < floors; ++floor)
    for (int i = 0; i < windows; ++i) {
      const Vector3 spot{(i + 0.5f) / windows * size.x - size.x / 2, 1.7f + floor * 3, -size.z / 2};
      AddStatic(town, {place + spot, {1.25f, 1.55f, 0.1f}, Palette::White});
      // The glass is moved 0.04 towards the viewer, since at the depth of the equally thick white
      // frame the two front faces would coincide.
      AddStatic(town, {place + spot + Vector3{0, 0, -0.04f}, {1, 1.3f, 0.1f}, Palette::WindowGlass});
    }
}

void AddLamp(SceneObject& town, Vector3 place) {
  AddStatic(town, {place + Vector3{0, 2, 0}, {0.18f, 4, 0.18f}, Palette::DarkStone});
  AddStatic(town, {place + Vector3{0, 4.1f, 0}, {0.6f, 0.5f, 0.6f}, Palette::Yellow, "Box", "Bright"});
}

void AddCar(SceneObject& town, Vector3 place, const Color& color) {
  AddStatic(town, {place + Vector3{0, 0.75f, 0}, {4.2f, 0.8f, 1.9f}, color});
  AddStatic(town, {place + Vector3{-0.2f, 1.45f, 0}, {2.3f, 0.7f, 1.7f}, Palette::WindowGlass});
  AddStatic(town, {place + Vector3{-0.2f, 1.85f, 0}, {2.2f, 0.12f, 1.75f}, color});
  // Turning the cylinders by 90 degrees lays their axles along z, across the car. Their centre is
  // at 0.42, half of 0.84, so they touch the ground at place.y.
  for (const float x : {-1.3f, 1.3f})
    for (const float z : {-0.9f, 0.9f})
      AddStatic(town,
                {place + Vector3{x, 0.42f, z}, {0.84f, 0.3f, 0.84f}, Palette::Ink, "Cylinder", "Plain", {90, 0, 0}});
}

void AddCloud(SceneObject& sky, Vector3 place, float size) {
  // Shadows are turned off on both boxes, or clouds this large could darken parts of the town.
  AddStatic(sky, {place, Vector3{9, 2.2f, 5} * size, Palette::White, "Box", "Bright"}).castsShadow = false;
  AddStatic(sky,
            {place + Vector3{1.5f, 1.6f, 0.5f} * size, Vector3{5, 2, 3.5f} * size, Palette::White, "Box", "Bright"})
      .castsShadow = false;
}

void BuildTown(SceneObject& town) {
  // The slabs are 1 thick and overlap, so the highest top wins: grass at 0, road at 0.06, square
  // at 0.1 and paving at 0.12. Equal heights would flicker where slabs overlap.
  AddStatic(town, {{0, -0.5f, 100}, {500, 1, 500}, Palette::Grass});
  AddStatic(town, {{0, -0.4f, 10}, {58, 1, 36}, Palette::Concrete});
  // The test for an even sum also works for negative x and z, where C++ gives a remainder of -1
  // for odd sums. The tiles cover x from -28 to 28 and z from -8 to 28.
  for (int x = -7; x < 7; ++x)  // paving
    for (int z = -2; z < 7; ++z)
      if ((x + z) % 2 == 0) AddStatic(town, {{x * 4.0f + 2, -0.38f, z * 4.0f + 2}, {4, 1, 4}, Palette::Plaster});
  AddStatic(town, {{0, -0.44f, 36}, {500, 1, 10}, Palette::Asphalt});
  for (int i = -14; i < 14; ++i) AddStatic(town, {{i * 6.0f, 0.07f, 36}, {2.4f, 0.02f, 0.3f}, Palette::White});
  AddCar(town, {-13, 0.06f, 33.6f}, Palette::Red);
  AddCar(town, {9, 0.06f, 38.6f}, Palette::Yellow);
  AddCar(town, {24, 0.06f, 33.6f}, Palette::Blue);

  const Color walls[] = {Palette::Plaster, Palette::Brick,    Palette::Sand,
                         Palette::Cyan,    Palette::Concrete, Palette::Orange};
  const Color roofs[] = {Palette::Brick, Palette::DarkStone, Palette::Blue,
                         Palette::White, Palette::Red,       Palette::DarkWood};
  const float heights[] = {6, 9, 6.5f, 12, 6, 10, 7, 9, 6};
  for (int i = 0; i < 9; ++i)
    AddHouse(town, {(i - 4) * 14.0f, 0, 50.0f + i % 2 * 2}, {11, heights[i], 9}, walls[i % 6], roofs[(i + 2) % 6]);
  // Since 4 and 9 share no factor, i * 4 % 9 uses each height once in another order: 0, 4, 8, 3
  // and so on. The factor 1.8 makes 12 into 21.6, so the back row rises behind the front one.
  for (int i = 0; i < 9; ++i)
    AddHouse(town, {(i - 4) * 22.0f + 7, 0, 95}, {13, heights[(i * 4) % 9] * 1.8f, 12}, walls[(i + 1) % 6],
             roofs[i % 6]);
  for (int i = 0; i < 12; ++i) AddTree(town, {(i - 5.5f) * 7, 0, 29.5f}, 1.2f + i % 3 * 0.25f);
  for (const float x : {-24.5f, -8.2f, 8.2f, 24.5f}) AddLamp(town, {x, 0.1f, 26});

  const Vector3 clouds[] = {{-98, 44, 215}, {-42, 54, 240},  {30, 49, 215},
                            {92, 58, 230},  {-165, 56, 240}, {165, 46, 230}};
  for (int i = 0; i < 6; ++i) AddCloud(town, clouds[i], 2.2f + i % 3 * 0.6f);
}

/// In three rows, each a step higher than the one before.
void AddStand(SceneObject& square, const GalleryStand& built, int index, int count) {
  constexpr int rows = 3;
  // Columns are rounded up so that a part-filled last column counts: 8 stands give (8 + 2) / 3 =
  // 3.
  const int row = index % rows, columns = (count + rows - 1) / rows;
  // The middle row is shifted by half a column to show between the others, and -0.25 centres the
  // result. With 8 stands, index 4 is in row 1 and column 1, so x is 0.25 * 6.1 = 1.525, y is 1.7
  // and z is 15. The index is the position in the list, not the stand's number.
  const Vector3 place{(index / rows - (columns - 1) / 2.0f + row % 2 * 0.5f - 0.25f) * 6.1f, 0.1f + row * 1.6f,
                      row * 7.0f + 8};
  const std::string name(built.key.second);
  SceneObject& stand = SceneObject::Create(name, &square);
  stand.SetLocalPosition(place);
  // The block reaches from 0.15 below the ground to 0.15 above place.y, which hides its foot in
  // the square and its top inside the slab added next.
  AddStatic(stand, {{0, -place.y / 2, 0}, {5.6f, place.y + 0.3f, 5.6f}, Palette::Stone});
  AddStatic(stand, {{0, 0.1f, 0}, {5.8f, 0.2f, 5.8f}, Palette::Snow});

  AddStatic(stand, {{0, 0.5f, -2.7f}, {3.6f, 0.85f, 0.14f}, Palette::Ink, "Box", "Plain", {35, 0, 0}});
  // The text has the same tilt as the plate and sits about 0.1 in front of its centre, beyond the
  // plate's half thickness of 0.07.
  SceneObject& sign = AddPlace(stand, "sign", {0, 0.56f, -2.78f});
  sign.SetLocalEulerAngles({35, 0, 0});
  AddWorldText(sign, 0.62f, name);
  // The place is at 0.2, the upper face of the slab, so a stand can treat height 0 as its floor.
  built.add(AddPlace(stand, "top", {0, 0.2f, 0}));
}

}  // namespace

SCENE("Gallery") {
  Camera& camera = SceneObject::Create("camera").Add<Camera>();
  camera.isMain = true;
  // This camera draws every layer except the interface.
  camera.layers = ~GameLayers::Of(GameLayers::Interface);
  camera.fieldOfView = 45;
  camera.object.SetPosition({0, 7.8f, -12});
  // The position has to be set before this, because the direction is worked out from where the
  // camera stands.
  camera.object.LookAt({0, 3.9f, 12});

  AddSun(42);
  BuildTown(SceneObject::Create("town"));
  SceneObject& square = SceneObject::Create("square");
  const std::vector<GalleryStand>& stands = GalleryStand::All();
  for (int i = 0; i < std::ssize(stands); ++i) AddStand(square, stands[i], i, static_cast<int>(stands.size()));
  AddGalleryHud(square);
}
