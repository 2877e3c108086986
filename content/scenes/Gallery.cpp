/*
 * Builds a small town with a paved square and sets the gallery stands on it in an arc before the
 * camera. The scene first makes camera, sun and surroundings, then the town, and then places
 * whatever stands GalleryStand::All returns. Each stand gets a base and a sign here, while its own
 * build function adds the exhibit.
 */
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "content/scenes/gallery/Stand.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Light.h"
#include "engine/picture/Surroundings.h"
#include "engine/picture/WorldText.h"

/// Shows every kind of drawing on a town square: a stand for each, in a half circle around the visitor.
namespace {

constexpr int interfaceLayer = 8;

// `place` is the foot of the tree and `size` the height of its trunk. The crown starts at 0.85 of
// the size and its top part at 1.8, each a little inside the piece below, so no gap shows.
void AddTree(SceneObject& town, Vector3 place, float size) {
  AddStatic(town, {place + Vector3{0, size * 0.5f, 0}, {0.35f * size, size, 0.35f * size}, Palette::DarkWood});
  AddStatic(town, {place + Vector3{0, size * 1.35f, 0}, Vector3{1.7f, 1, 1.7f} * size, Palette::Leaf});
  AddStatic(town, {place + Vector3{0, size * 2.1f, 0}, Vector3{1.1f, 0.6f, 1.1f} * size, Palette::Grass});
}

void AddHouse(SceneObject& town, Vector3 place, Vector3 size, const Color& wall, const Color& roof) {
  AddStatic(town, {place + Vector3{0, size.y / 2, 0}, size, wall});
  AddStatic(town, {place + Vector3{0, size.y + 0.25f, 0}, {size.x + 0.6f, 0.5f, size.z + 0.6f}, roof});
  AddStatic(town, {place + Vector3{size.x * 0.2f, size.y + 0.9f, 0}, {size.x * 0.4f, 0.9f, size.z * 0.5f}, Palette::Concrete});
  // A floor for every 3 of height and a window for every 2 of width, rounded down: a house 11 wide
  // and 13 high gets 4 floors of 5 windows. The minimums keep a tiny house from having a blank
  // front.
  const int floors = std::max(1, static_cast<int>(size.y / 3)), windows = std::max(2, static_cast<int>(size.x / 2));
  for (int floor = 0; floor < floors; ++floor)
    for (int i = 0; i < windows; ++i) {
      // Windows go only on the side towards the camera, each in the middle of an equal share of
      // the width. With 5 windows over 11 the first is at -4.4.
      const Vector3 spot{(i + 0.5f) / windows * size.x - size.x / 2, 1.7f + floor * 3, -size.z / 2};
      AddStatic(town, {place + spot, {1.25f, 1.55f, 0.1f}, Palette::White});
      // Set 0.04 further out than the white frame, which is just as deep and would otherwise hide
      // the pane.
      AddStatic(town, {place + spot + Vector3{0, 0, -0.04f}, {1, 1.3f, 0.1f}, Palette::WindowGlass});
    }
}

void BuildTown(SceneObject& town) {
  // The slabs are 1 thick and differ slightly in height, so that no two overlapping tops coincide
  // and flicker: grass ends at 0, concrete at 0.05, paving and road at 0.06.
  AddStatic(town, {{0, -0.5f, 60}, {400, 1, 400}, Palette::Grass});
  AddStatic(town, {{0, -0.45f, 14}, {64, 1, 30}, Palette::Concrete});
  for (int x = -8; x < 8; ++x)  // paving
    for (int z = 0; z < 7; ++z)
      if ((x + z) % 2 == 0) AddStatic(town, {{x * 4.0f + 2, -0.44f, z * 4.0f + 2}, {4, 1, 4}, Palette::Plaster});
  AddStatic(town, {{0, -0.44f, 35}, {400, 1, 9}, Palette::Asphalt});
  for (int i = -12; i < 12; ++i) AddStatic(town, {{i * 6.0f, 0.07f, 35}, {2.4f, 0.02f, 0.3f}, Palette::White});

  const Color walls[] = {Palette::Plaster, Palette::Brick, Palette::Sand, Palette::Cyan, Palette::Concrete, Palette::Orange};
  const Color roofs[] = {Palette::Brick, Palette::DarkStone, Palette::Blue, Palette::White, Palette::Red, Palette::DarkWood};
  const float heights[] = {7, 13, 10, 19, 8, 15, 11, 22, 9};
  for (int i = 0; i < 9; ++i)
    AddHouse(town, {(i - 4) * 14.0f, 0, 47.0f + i % 2 * 2}, {11, heights[i], 9}, walls[i % 6], roofs[(i + 2) % 6]);
  // The back row takes the same heights in another order and nearly doubles them, so that it shows
  // above the front row: the second house is 8 * 1.9 = 15.2 high.
  for (int i = 0; i < 7; ++i)
    AddHouse(town, {(i - 3) * 24.0f + 5, 0, 80}, {14, heights[(i * 4) % 9] * 1.9f, 12}, walls[(i + 1) % 6], roofs[i % 6]);
  // Skips trees 6 and 7, the two nearest the middle, to keep the view down the centre open.
  for (int i = 0; i < 14; ++i)
    if (std::abs(i - 6.5f) > 1) AddTree(town, {(i - 6.5f) * 6, 0, 28.7f}, 1.3f + i % 3 * 0.25f);
}

void AddStand(SceneObject& square, const GalleryStand& built, int index, int count) {
  // Spreads the stands evenly around the middle, at most 24 degrees apart. Five stands run from
  // -48 to 48 degrees; ten are squeezed to 13 degrees each and run from -58.5 to 58.5.
  const float angle = Radians((index - (count - 1) / 2.0f) * std::min(24.0f, 130.0f / count));
  constexpr float radius = 15;
  SceneObject& stand = SceneObject::Create(built.title, &square);
  // Stretched sideways, so the arc is wider than it is deep and neighbours have more room.
  stand.SetLocalPosition({std::sin(angle) * radius * 1.35f, 0.25f, std::cos(angle) * radius});
  stand.SetLocalEulerAngles({0, Degrees(angle) * 0.8f, 0});
  AddStatic(stand, {{0, -0.13f, 0}, {5.4f, 0.35f, 5.4f}, Palette::DarkStone});
  AddStatic(stand, {{0, 0, 0}, {5, 0.25f, 5}, Palette::Snow});

  SceneObject& sign = SceneObject::Create("sign", &stand);
  // Just in front of the base, whose edge is at -2.7.
  sign.SetLocalPosition({0, 0.32f, -2.72f});
  WorldText& title = sign.Add<WorldText>();
  title.text = built.title;
  title.size = 0.62f;
  title.color = Palette::Ink;
  title.materials = {Resources::Load<Material>("Materials/Text")};
  built.build(stand);
}

}  // namespace

SCENE("Gallery") {
  Camera& camera = SceneObject::Create("camera").Add<Camera>();
  camera.isMain = true;
  // Draws every layer except the interface one.
  camera.layers = ~(1u << interfaceLayer);
  camera.fieldOfView = 48;
  camera.object.SetPosition({0, 7.5f, -9});
  camera.object.LookAt({0, 2.2f, 12});

  Light& sun = SceneObject::Create("sun").Add<Light>();
  sun.object.SetEulerAngles({48, 35, 0});
  SceneObject::Create("surroundings").Add<Surroundings>();

  BuildTown(SceneObject::Create("town"));
  SceneObject& square = SceneObject::Create("square");
  const std::vector<const GalleryStand*> stands = GalleryStand::All();
  for (int i = 0; i < std::ssize(stands); ++i) AddStand(square, *stands[i], i, static_cast<int>(stands.size()));
}
