/*
 * Works out the height of the ground, makes meshes of ground and roads from it, and puts them into
 * a level. LandAt gives a height by formula, Heights keeps it for the corners of one grid, and
 * HeightAt and the sheets read that grid, so what is asked agrees with what is drawn. The roads
 * come before the heights: Roads gives corners, Courses turns them into close points, and LandAt
 * keeps its waves away from them. So neither may ask for a height, or the grid would need itself
 * while it is being filled. AddRelief loads the meshes by the paths under which they are
 * registered here.
 */
#include "content/scenes/land/Relief.h"

#include <array>
#include <cmath>

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "content/scenes/land/Plan.h"
#include "content/world/Props.h"
#include "engine/core/content/Content.h"
#include "engine/maths/Maths.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Mesh.h"

namespace LandPlan {
namespace {

constexpr float cell = 12.5f;
// 84 cells in 4 sheets make 21 cells a sheet. The division must come out even, or the last rows
// and columns would be in no sheet.
constexpr int cellsASide = 84, sheetsASide = 4, cellsASheet = cellsASide / sheetsASide;
// 12.5 * 84 / 2 = 525, so the grid runs from -525 to 525 and takes in the slope of the coast,
// which ends around 514.
constexpr float border = cell * cellsASide / 2;
constexpr float seaBed = -7, riverBed = -4;

// Level at its full height as far as `top`, then falling smoothly to nothing at `foot`.
struct Hill {
  Vector2 middle;
  float top, foot;  // from its middle
  float height;
};
// Taken by their index in `places`: whoever reorders that table moves the pit, the basin, the lake
// and two of the hills to other places.
constexpr Vector2 harbour = places[2].middle, quarry = places[3].middle, lake = places[6].middle;
constexpr Hill hills[] = {
    {places[7].middle, 22, 165, 44}, {places[8].middle, 20, 108, 27}, {quarry, 88, 130, 21}, {{-405, -140}, 10, 80, 15},
    {{190, -280}, 6, 62, 9},         {{-60, 215}, 8, 60, 9},          {{0, -410}, 8, 60, 8}};

/// From 0 to 1, without a kink.
float Rise(float from, float to, float value) {
  // `to` must differ from `from`, for it divides by the difference. Rise(9, 24, 16.5f) is 0.5;
  // outside of the range it stays at 0 or 1. Callers that need a fall take 1 minus this.
  const float share = Clamp01((value - from) / (to - from));
  return share * share * (3 - 2 * share);
}

// The x of the river's middle at that z, between 15 and 105. The bridges in Plan.h stand on this
// curve: at z = -20 it gives about 53, the x of the first one. Change them together.
float RiverAt(float z) { return 60 + 45 * std::sin(z / 130); }

/// Three floors, which open to the west.
float QuarryFloorAt(Vector2 place) {
  const Vector2 way = place - quarry;
  // 0 as far as 48 m from the middle, 10 between 58 and 72, and 30 from 84 on. LandAt takes the
  // lower of this and the hill, so the uppermost floor ends up at the hill's 21.
  const float terraces = 10 * Rise(48, 58, way.Length()) + 20 * Rise(72, 84, way.Length());
  // In the western half a lane 14 m to either side of the middle line stays at 0; at 27 m the
  // terraces have their full height again.
  return way.x < 0 ? terraces * Rise(14, 27, std::abs(way.y)) : terraces;
}

/// Where a coast with a few bays would be a circle of that radius.
float FromMiddle(Vector2 place) {
  // Fifth powers instead of squares make a square with round corners: {400, 400} counts as about
  // 459, not 566. The bays then shift this by up to 14 either way.
  const float x = std::pow(std::abs(place.x), 5.0f), z = std::pow(std::abs(place.y), 5.0f);
  const float bays = std::sin(place.x / 41) + std::sin(place.y / 53 + 1);
  return std::pow(x + z, 0.2f) + 7 * bays;
}

// Each step works on the result of the one before, so the order decides who wins: hills, waves,
// quarry, river, lake, harbour basin and at last the sea. A later step may cut through what an
// earlier one raised.
float LandAt(Vector2 place) {
  float height = 0;
  // The highest hill counts, not their sum, so hills that overlap don't pile up.
  for (const Hill& hill : hills)
    height = std::max(height, hill.height * (1 - Rise(hill.top, hill.foot, Distance(place, hill.middle))));
  const float waves = std::sin(place.x / 19 + place.y / 47) + std::sin(place.y / 23 - place.x / 61);
  // Waves only raise the ground, by up to 3.4 m. They are gone within 6 m of a road or a place,
  // which keeps those level, and reach their full height 34 m away.
  height += std::max(0.0f, 1.7f * waves) * Rise(6, 34, std::min(WayToRoad(place), WayToPlace(place)));
  if (Distance(place, quarry) < 110) height = std::min(height, QuarryFloorAt(place));
  // The bed is full 9 m to either side of the river's middle, and the banks end at 24 m, both
  // measured along x and not square to the stream.
  height = Lerp(riverBed, height, Rise(9, 24, std::abs(place.x - RiverAt(place.y))));
  height = Lerp(riverBed, height, Rise(26, 40, Distance(place, lake)));
  // Positive inside the basin: south of z = -454 and within 78 m of the harbour's x. At {256,
  // -461} it is 7, half of the 14 m slope, so the ground lies at -3.5.
  const float intoBasin = std::min(harbour.y - 50 - place.y, 78 - std::abs(place.x - harbour.x));
  height = Lerp(height, seaBed, Rise(0, 14, intoBasin));
  return Lerp(height, seaBed, Rise(shore - 14, shore + 34, FromMiddle(place)));
}

/// Of the corners of all cells, row by row from the south-west.
const std::vector<float>& Heights() {
  // Filled at the first call and then kept, since each LandAt goes through every point of every
  // road, and there are 85 * 85 = 7225 corners.
  static const std::vector<float> heights = [] {
    std::vector<float> all;
    for (int row = 0; row <= cellsASide; ++row)
      for (int column = 0; column <= cellsASide; ++column)
        all.push_back(LandAt({static_cast<float>(column) * cell - border, static_cast<float>(row) * cell - border}));
    return all;
  }();
  return heights;
}

// Both indices run from 0 to 84, one more than there are cells, which is why a row is cellsASide +
// 1 long. Corner(42, 42) lies at the origin.
Vector3 Corner(int column, int row) {
  return {static_cast<float>(column) * cell - border, Heights()[row * (cellsASide + 1) + column],
          static_cast<float>(row) * cell - border};
}

// Cuts each corner at a quarter and three quarters of its sides, three times over. Every round
// doubles the number of points, the ends stay where they are, and corners in one line stay in
// line. There must be at least one corner.
std::vector<Vector2> Smoothed(std::vector<Vector2> corners) {
  for (int round = 0; round < 3; ++round) {
    std::vector<Vector2> finer{corners.front()};
    for (std::size_t i = 0; i + 1 < corners.size(); ++i) {
      finer.push_back(Lerp(corners[i], corners[i + 1], 0.25f));
      finer.push_back(Lerp(corners[i], corners[i + 1], 0.75f));
    }
    finer.push_back(corners.back());
    corners = std::move(finer);
  }
  return corners;
}

/// A point every two metres or so.
std::vector<Vector2> Course(const Road& road) {
  std::vector<Vector2> course;
  const std::vector<Vector2> bends = Smoothed(road.corners);
  for (std::size_t i = 0; i + 1 < bends.size(); ++i) {
    // Rounded down, but at least one: a stretch of 7 m gets 3 steps of 2.33 m.
    const int steps = std::max(1, static_cast<int>(Distance(bends[i], bends[i + 1]) / 2));
    // Leaves out the end of each stretch, as the next one begins with it. Only the very last point
    // is added after the loop, so no point comes twice.
    for (int step = 0; step < steps; ++step)
      course.push_back(Lerp(bends[i], bends[i + 1], static_cast<float>(step) / static_cast<float>(steps)));
  }
  course.push_back(bends.back());
  return course;
}

// In the order of Roads(): both are read with the same index, for the width and the paving.
const std::vector<std::vector<Vector2>>& Courses() {
  static const std::vector<std::vector<Vector2>> courses = [] {
    std::vector<std::vector<Vector2>> all;
    for (const Road& road : Roads()) all.push_back(Course(road));
    return all;
  }();
  return courses;
}

}  // namespace

// Roads join by sharing a corner. The one that ends there keeps it exactly, while one that bends
// there passes a little inside of it.
const std::vector<Road>& Roads() {
  static const std::vector<Road> roads{
      // from the west coast over the great bridge into the quarry
      {{{-450, -35}, {-330, -10}, {-210, -32}, {-60, -20}, {20, -20}, {90, -20}, {160, -20}, {215, 70}, {352, 70}},
       true},
      // from the station past the farm to the harbour
      {{{-60, -20},
        {-72, -130},
        {-120, -230},
        {-60, -300},
        {0, -300},
        {60, -300},
        {130, -330},
        {200, -346},
        {256, -348}},
       true},
      // along the east, from the harbour to the airfield
      {{{256, -348}, {270, -250}, {235, -150}, {160, -20}, {175, 120}, {196, 240}, {200, 330}, {232, 330}}, true},
      // through the village, round the lake, and over the planks
      {{{-210, -32}, {-210, 60}, {-210, 150}, {-150, 240}, {-140, 290}, {-40, 268}, {70, 250}, {134, 250}, {196, 240}},
       false},
      {{{-210, 150}, {-262, 205}, {-300, 270}, {-330, 306}}, false},
      {{{-120, -230}, {-180, -262}, {-250, -262}}, false},
      {{{270, -250}, {330, -225}, {376, -200}}, false}};
  return roads;
}

float HeightAt(Vector2 place) {
  // Beyond the grid the height of its edge goes on. The 0.001 keeps column and row at 83 or less,
  // so that the corners at + 1 still exist.
  const float x = std::clamp((place.x + border) / cell, 0.0f, cellsASide - 0.001f);
  const float z = std::clamp((place.y + border) / cell, 0.0f, cellsASide - 0.001f);
  const int column = static_cast<int>(x), row = static_cast<int>(z);
  const float east = x - static_cast<float>(column), north = z - static_cast<float>(row);
  const float here = Corner(column, row).y, across = Corner(column + 1, row + 1).y;
  // The triangles of Mesh::AddQuad
  if (north >= east) {
    const float ahead = Corner(column, row + 1).y;
    // With here = 0, ahead = 4, across = 8, north = 0.75 and east = 0.25 this gives 3 + 1 = 4.
    // Mixing all four corners instead would let things float over the drawn triangles or sink into
    // them.
    return here + (ahead - here) * north + (across - ahead) * east;
  }
  const float aside = Corner(column + 1, row).y;
  return here + (aside - here) * east + (across - aside) * north;
}

Vector3 GroundAt(Vector2 place) { return {place.x, HeightAt(place), place.y}; }
// A metre above waterLevel, so the lowest strip of the banks counts as wet too.
bool IsDry(Vector2 place) { return HeightAt(place) > -0.3f; }

float WayToRoad(Vector2 place) {
  float way = Infinity;
  // Measured to the points and not to the line between them, so it comes out slightly too far: on
  // a paved edge halfway between points 3 m apart it gives 0.27 instead of 0.
  for (std::size_t road = 0; road < Courses().size(); ++road)
    for (const Vector2 point : Courses()[road]) way = std::min(way, Distance(place, point) - Roads()[road].Width() / 2);
  return way;
}

float WayToPlace(Vector2 place) {
  float way = Infinity;
  for (const Place& known : places) way = std::min(way, Distance(place, known.middle) - known.radius);
  return way;
}

float WoodAt(Vector2 place) {
  // Runs from -3 to 3; what is below -0.3 is open, what is above 1.3 is thick wood.
  const float patches = std::sin(place.x / 67 + 0.6f) + std::sin(place.y / 59 + 2) + std::sin((place.x + place.y) / 83);
  return Rise(-0.3f, 1.3f, patches);
}

// --- What is seen of it ---

namespace {

const Color wheat = Color::Hex(0xf0cf5a), stubble = Color::Hex(0xdcb968), clay = Color::Hex(0xd98f55),
            ochre = Color::Hex(0xe8b878), meadow = Color::Hex(0x8dcc58);

/// Strips of crops around the farm.
std::optional<Color> FieldAt(Vector2 place) {
  const Vector2 way = place - places[1].middle;
  // A field of 210 x 200 m, less the 100 x 76 m in its middle where the farm stands.
  if (std::abs(way.x) > 105 || std::abs(way.y) > 100 || (std::abs(way.x) < 50 && std::abs(way.y) < 38)) return {};
  const Color crops[] = {wheat, meadow, stubble, wheat, Palette::Earth};
  // Strips 25 m wide. The 200 keeps the number positive, as a negative remainder would be no
  // index: way.x = -105 gives strip 3, way.x = 60 gives strip 10 and so crop 0.
  return crops[static_cast<int>((way.x + 200) / 25) % std::size(crops)];
}

// The first rule that fits wins: the quarry, then sand by the water, then fields, then open ground
// that darkens with the woods and turns to stone where it is steep.
Color ColorAt(Vector3 middle, float lowest, float steepness) {
  const Vector2 place{middle.x, middle.z};
  if (Distance(place, quarry) < 108 && middle.x < quarry.x + 100)
    return steepness > 0.25f ? clay : middle.y > 15 ? Palette::Grass : middle.y > 4 ? ochre : Palette::Sand;
  // Goes by the lowest corner, so the sand reaches up the bank as far as a cell that only touches
  // the water's edge.
  if (lowest < -0.7f) return Palette::Sand;
  if (const std::optional<Color> field = FieldAt(place); field && middle.y < 1) return *field;
  const Color open = Lerp(Palette::Grass, meadow, 0.5f + 0.5f * std::sin(middle.x / 31 + std::sin(middle.z / 27)));
  return Lerp(Lerp(open, Palette::Leaf, 0.75f * WoodAt(place)), Palette::Stone, Rise(0.4f, 0.9f, steepness));
}

/// A square of the ground; all together would be drawn wherever one looks.
void BuildSheet(Mesh& sheet, int column, int row) {
  for (int z = row * cellsASheet; z < (row + 1) * cellsASheet; ++z)
    for (int x = column * cellsASheet; x < (column + 1) * cellsASheet; ++x) {
      // In this order the quad is split from a to c, the diagonal on which HeightAt chooses its
      // triangle. Neighbouring sheets share the corners on their border, so no gap opens.
      const Vector3 a = Corner(x, z), b = Corner(x, z + 1), c = Corner(x + 1, z + 1), d = Corner(x + 1, z);
      const auto [low, high] = std::minmax({a.y, b.y, c.y, d.y});
      // Leaves out what lies wholly on the deep sea bed; there is nothing to see or stand on
      // there.
      if (high < seaBed + 0.5f) continue;
      sheet.AddQuad(a, b, c, d, ColorAt((a + b + c + d) / 4, low, (high - low) / cell));
    }
}

/// Beside a point of a road's course, over the ground.
Vector3 Beside(const std::vector<Vector2>& course, std::size_t point, float aside, float lift, float ahead = 0) {
  // From the point before to the point after, so that the road's edges turn evenly in bends; at
  // the ends the point itself stands in for the missing neighbour. A positive `aside` is to the
  // right.
  const Vector2 way = (course[std::min(point + 1, course.size() - 1)] - course[point ? point - 1 : 0]).Normalized();
  const Vector2 place = course[point] + Vector2{way.y, -way.x} * aside + way * ahead;
  const float here = HeightAt(place);
  // Or a crest between two points would break through.
  const float crest = std::max(0.0f, here - (HeightAt(place + 2 * way) + HeightAt(place - 2 * way)) / 2);
  // With 5 m here and 4 m both 2 m ahead and 2 m behind, the crest is 1 and the road lies at 6.
  // Below 0, as over the river, the road stays at 0.
  return {place.x, std::max(0.0f, here + crest) + lift, place.y};  // bridges lie level
}

/// Its rim slopes down into the ground on all sides: feet and wheels get onto it from everywhere.
void BuildRoad(Mesh& mesh, const Road& road, const std::vector<Vector2>& course) {
  constexpr float rim = 0.7f, sunk = -0.1f;
  const float half = road.Width() / 2, lift = road.isPaved ? 0.2f : 0.17f;  // or the ground shines through from afar
  const Color color = road.isPaved ? Palette::Asphalt : Palette::Sand;
  const std::size_t end = course.size() - 1;
  // Four points across: rim, edge, edge, rim. The rims lie under the ground, and with `ahead` set
  // the edges do too, which closes the road's ends.
  const auto row = [&](std::size_t point, float ahead = 0) {
    const float height = ahead == 0 ? lift : sunk;
    return std::array{Beside(course, point, -half - rim, sunk, ahead), Beside(course, point, -half, height, ahead),
                      Beside(course, point, half, height, ahead), Beside(course, point, half + rim, sunk, ahead)};
  };
  std::array last = row(0, -rim);
  // Joins the row in `last` to the next one and then keeps that, so rows must come in the order of
  // the course.
  const auto addUpTo = [&](const std::array<Vector3, 4>& next, bool isRim) {
    for (int i = 0; i < 3; ++i)
      mesh.AddQuad(last[i], next[i], next[i + 1], last[i + 1], i == 1 && !isRim ? color : Palette::Sand);
    last = next;
  };
  for (std::size_t point = 0; point <= end; ++point) addUpTo(row(point), point == 0);
  addUpTo(row(end, rim), true);
}

void BuildRoads(Mesh& mesh) {
  // Compares before it subtracts, so road 0 is built as well and the unsigned index is never used
  // after wrapping.
  for (std::size_t i = Roads().size(); i-- > 0;) BuildRoad(mesh, Roads()[i], Courses()[i]);
}

/// Dashes along the middle of what is paved.
void BuildMarkings(Mesh& mesh) {
  // 4 cm over the asphalt's lift of 0.2, or the two would flicker through each other.
  constexpr float half = 0.14f, lift = 0.24f;
  for (std::size_t road = 0; road < Roads().size(); ++road) {
    const std::vector<Vector2>& course = Courses()[road];
    // Two stretches with a dash, two without: i = 0 and 1 are drawn, 2 and 3 are not.
    for (std::size_t i = 0; Roads()[road].isPaved && i + 1 < course.size(); ++i)
      if (i / 2 % 2 == 0)
        mesh.AddQuad(Beside(course, i, -half, lift), Beside(course, i + 1, -half, lift),
                     Beside(course, i + 1, half, lift), Beside(course, i, half, lift), Palette::Yellow);
  }
}

// Used for registering and for loading alike, so that the two can't drift apart.
std::string SheetPath(int column, int row) { return Join("Land/Ground", column, row); }

}  // namespace
}  // namespace LandPlan

CONTENT_GROUP() {
  for (int row = 0; row < LandPlan::sheetsASide; ++row)
    for (int column = 0; column < LandPlan::sheetsASide; ++column)
      content.AddAsset<Mesh>(LandPlan::SheetPath(column, row),
                             [=](Mesh& mesh) { LandPlan::BuildSheet(mesh, column, row); });
}
ASSET(Mesh, "Land/Roads") { LandPlan::BuildRoads(asset); }
ASSET(Mesh, "Land/Markings") { LandPlan::BuildMarkings(asset); }

void AddRelief(SceneObject& level) {
  const auto add = [&](const std::string& name, const std::string& path, const char* material) -> SceneObject& {
    SceneObject& part = SceneObject::Create(name, &level);
    part.tag = Surface::Ground;
    MeshRenderer& renderer = part.Add<MeshRenderer>();
    renderer.mesh = Resources::Load<Mesh>(path);
    renderer.materials = {Resources::Load<Material>(Join("Materials/", material))};
    renderer.castsShadow = false;
    return part;
  };
  // The collider takes the very mesh that is drawn. The markings do without one, as the road
  // beneath them carries whoever walks there.
  const auto addSolid = [&](const std::string& name, const std::string& path, const char* material) {
    add(name, path, material).Add<MeshCollider>().SetMesh(Resources::Load<Mesh>(path));
  };
  for (int row = 0; row < LandPlan::sheetsASide; ++row)
    for (int column = 0; column < LandPlan::sheetsASide; ++column)
      addSolid("ground", LandPlan::SheetPath(column, row), "Grass");
  addSolid("road", "Land/Roads", "Grained");
  add("markings", "Land/Markings", "Grained");
}
