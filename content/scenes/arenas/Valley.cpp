/*
 * Lays out a closed race track with its surroundings and sets up the race on it. The track is one
 * curve, kept in a single shared object that turns a distance driven into a place and a heading,
 * and a place back into a distance. Road pieces, arches and the lines across the track are put
 * down by that distance, so they follow when a corner is moved. Ground, gully, jump, lagoon,
 * stands and grid have places of their own and must be moved by hand. Plants ask the curve whether
 * they are clear of the road.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/controls/CameraRig.h"
#include "content/controls/FixedCameras.h"
#include "content/figures/Fans.h"
#include "content/hud/MatchHud.h"
#include "content/match/Match.h"
#include "content/modes/Arena.h"
#include "content/modes/Race.h"
#include "content/scenes/city/Lot.h"
#include "content/world/Audio.h"
#include "content/world/FittingParts.h"
#include "content/world/Landscape.h"
#include "content/world/Props.h"
#include "controls/spectating/StaticCamerasController.h"
#include "engine/maths/Maths.h"
#include "engine/picture/Camera.h"
#include "modes/race/FinishersView.h"
#include "modes/race/RaceController.h"
#include "modes/race/RacePoint.h"

/// The race track. From the stands it winds through a wood, jumps over a gully, and goes round a lagoon in the desert,
/// which narrow planks cross.
namespace valley {

constexpr float roadWidth = 14;
// Half the width and half the length of the ground: x runs from -150 to 150, z from -116 to 116.
constexpr Vector2 reach{150, 116};
constexpr float gully = 9;  // from its middle to a bank
constexpr float gullyBed = -3;
// A corner and a size, in x and z: it covers x -134 to -78 and z -8 to 28.
constexpr Rect lagoon{-134, -8, 56, 36};

/// The middle of the road: a smooth line through its corners, from the finish once round.
class Course {
 public:
  // Takes 40 samples on every stretch between two corners and notes how far each lies from the
  // start. The 21 corners give 840 points, and the first one again closes the ring. _ways begins
  // with the 0 of the first point, so both lists end up equally long, which At and WayTo rely on.
  Course() {
    constexpr int steps = 40;
    constexpr int count = std::size(corners);
    for (int i = 0; i < count; ++i)
      for (int step = 0; step < steps; ++step) {
        const Vector3 point = Between(corners[(i + count - 1) % count], corners[i], corners[(i + 1) % count],
                                      corners[(i + 2) % count], static_cast<float>(step) / steps);
        if (!_points.empty()) _ways.push_back(Length() + Distance(_points.back(), point));
        _points.push_back(point);
      }
    _ways.push_back(Length() + Distance(_points.back(), _points.front()));
    _points.push_back(_points.front());
  }

  // The last entry belongs to the closing point, so it is one whole lap. While the constructor
  // runs, it is the way to the latest sample.
  float Length() const { return _ways.back(); }

  // Takes any number, for it is first brought into one lap: -1 means 1 before the finish. Between
  // two samples the road is taken as straight.
  Vector3 At(float way) const {
    way -= std::floor(way / Length()) * Length();
    // Finds the first sample beyond way. The one before it is not beyond, so the division below
    // never has a zero length under it. If rounding leaves way at the full length, no sample is
    // beyond and the last point serves.
    const auto next = std::max<std::ptrdiff_t>(std::ranges::upper_bound(_ways, way) - _ways.begin(), 1);
    if (next >= std::ssize(_ways)) return _points.back();
    return Lerp(_points[next - 1], _points[next], (way - _ways[next - 1]) / (_ways[next] - _ways[next - 1]));
  }

  // The heading in degrees from half a unit behind to half a unit ahead: 0 along z, 90 along x. At
  // wraps both ways, so it also works on the finish line.
  float TurnAt(float way) const {
    const Vector3 ahead = At(way + 0.5f) - At(way - 0.5f);
    return Degrees(std::atan2(ahead.x, ahead.z));
  }

  // Goes through all samples, so the answer is only as fine as their spacing. The first and last
  // are the same place; min_element keeps the first, so the finish gives 0 and not a whole lap.
  float WayTo(Vector3 place) const {
    return _ways[std::ranges::min_element(_points, {}, [&](Vector3 point) { return Distance(point, place); }) -
                 _points.begin()];
  }

  // Measured from the middle of the road: a margin of 9 asks for more than 16.
  bool IsClear(Vector3 place, float margin) const { return Distance(At(WayTo(place)), place) > roadWidth / 2 + margin; }

 private:
  // In driving order. The first is the finish, where way 0 lies, and the last is joined to it.
  static constexpr Vector3 corners[] = {
      {0, 0, -82},  {64, 0, -82}, {108, 0, -64}, {118, 0, -28},  {98, 0, 4},     {94, 0, 34},    {102, 0, 60},
      {82, 0, 84},  {44, 0, 86},  {0, 0, 86},    {-48, 0, 86},   {-94, 0, 84},   {-116, 0, 64},  {-94, 0, 46},
      {-62, 0, 34}, {-50, 0, 6},  {-70, 0, -22}, {-102, 0, -30}, {-122, 0, -52}, {-100, 0, -78}, {-56, 0, -82}};

  // A Catmull-Rom curve. It gives from at share 0 and to at share 1, while before and after shape
  // the direction there, so that neighbouring stretches meet without a kink.
  static Vector3 Between(Vector3 before, Vector3 from, Vector3 to, Vector3 after, float share) {
    const float square = share * share, cube = square * share;
    return (from * 2 + (to - before) * share + (before * 2 - from * 5 + to * 4 - after) * square +
            (from * 3 - before - to * 3 + after) * cube) /
           2;
  }

  // Both lists go together, index by index: a point, and its distance from the start along the
  // road.
  std::vector<Vector3> _points;
  std::vector<float> _ways{0};
};

// Built at the first call and shared from then on.
const Course& Road() {
  static const Course road;
  return road;
}

/// What is not on the road.
void BuildGround(SceneObject& level) {
  // Takes the ground as seen from above, with y and height along z. The slab hangs 6 down from
  // top.
  const auto slab = [&](Rect ground, const Color& color, float top = 0) {
    AddSolid(level, {{ground.x + ground.width / 2, top - 3, ground.y + ground.height / 2},
                     {ground.width, 6, ground.height},
                     color});
  };
  const float west = -reach.x, south = -reach.y, border = -44;
  slab({west, south, 2 * reach.x, border - south}, Palette::Grass);
  slab({gully, border, reach.x - gully, reach.y - border}, Palette::Leaf);
  // Begins at z -44, so the finish straight at z -82 runs on whole ground.
  slab({-gully, border, 2 * gully, reach.y - border}, Palette::Earth, gullyBed);

  const float right = lagoon.x + lagoon.width, top = lagoon.y + lagoon.height;
  // Four slabs around the lagoon leave a hole, which BuildLagoon fills with bed and water from the
  // same rectangle. It has to stay between the western edge and the gully, or a slab gets a
  // negative width.
  slab({west, border, lagoon.x - west, reach.y - border}, Palette::Sand);
  slab({right, border, -gully - right, reach.y - border}, Palette::Sand);
  slab({lagoon.x, top, lagoon.width, reach.y - top}, Palette::Sand);
  slab({lagoon.x, border, lagoon.width, lagoon.y - border}, Palette::Sand);
}

/// Whoever falls in drives out on the far side, beside the road.
void BuildGully(SceneObject& level) {
  // The ramps climb to the bank at negative x, the one that cars jump towards: 3 up over a length
  // of 10.2.
  for (const float z : {112.0f, 60.0f, 24.0f, -16.0f})
    AddSlope(level, 12, {-gully - 0.2f, 0, z}, {1, gullyBed, z}, Palette::Earth, 1.2f);
  AddStatic(level, {{0, gullyBed + 0.5f, 36}, {2 * gully, 0.02f, 160}, Palette::Water.WithAlpha(0.6f), "Box", "Glass"})
      .castsShadow = false;
  for (int i = 0; i < 9; ++i) AddRock(level, {i % 2 ? 6.5f : -6.8f, gullyBed, -36 + i * 12.0f}, 1.4f, i * 40.0f);
}

void BuildJump(SceneObject& level) {
  // The lip stands 1 before the near bank. From x 10 to the far bank at -9 a car has to fly 19.
  constexpr float height = 2.6f, length = 15, lip = gully + 1;
  // Turned so that its own z points to negative x, the way cars drive here. The slope thus climbs
  // from x 25 to x 10.
  SceneObject& jump = AddPlace(level, "jump", {lip, 0, 86}, -90);
  AddSlope(jump, roadWidth - 1, {0, 0, -length}, {0, height, 0}, Palette::Orange, 1);
  SceneObject& face = AddPlace(jump, "arrows", {0, height, 0});
  // The slope's own angle, atan(2.6 / 15) or nearly 10 degrees, lays the arrows flat upon it.
  face.SetLocalEulerAngles({-Degrees(std::atan2(height, length)), 0, 0});
  for (const float side : {-1.0f, 1.0f}) {
    AddSolid(jump, {{side * 6, height / 2 - 0.3f, -0.6f}, {0.8f, height - 0.4f, 0.8f}, Palette::DarkStone});
    for (const float z : {-3.0f, -7.0f, -11.0f})
      AddStatic(face, {{side * 1.6f, 0, z}, {4.4f, 0.04f, 0.9f}, Palette::White, "Box", "Plain", {0, 35 * side, 0}});
  }
  // Covers the last 4 of the slope, so that a car meets it before it leaves the ground.
  SceneObject& air = AddZone(AddPlace(jump, "lip", {0, height, -2}), "flight", {roadWidth, 5, 4});
  air.tag = "pointExitCar";  // from here on nothing presses cars to the ground
}

void BuildLagoon(SceneObject& level) {
  constexpr float bed = -2.6f;
  const Vector3 middle{lagoon.x + lagoon.width / 2, 0, lagoon.y + lagoon.height / 2};
  AddSolid(level, {middle + Vector3::Up * (bed - 0.5f), {lagoon.width, 1, lagoon.height}, Palette::Sand}, "Dno",
           GameLayers::SeaBed);
  AddWater(level, middle - Vector3::Up * 0.7f, {lagoon.width, lagoon.height}, Palette::Water.WithAlpha(0.7f), "Water");

  // The short cut: narrow, and not quite straight.
  constexpr float x = -118, plank = 3.4f;
  // The ends lie 3 inland on each shore. Both planks share the middle post, 2.5 aside and 0.25 up,
  // so that they join there.
  const Vector3 posts[] = {{x, 0, lagoon.y + lagoon.height + 3}, {x + 2.5f, 0.25f, 12}, {x, 0, lagoon.y - 3}};
  for (int i = 0; i < 2; ++i) AddSlope(level, plank, posts[i], posts[i + 1], Palette::Wood, 0.5f);
  // The supports reach down to -2.8, a little into the bed at -2.6.
  for (float z = lagoon.y; z < lagoon.y + lagoon.height; z += 6)
    AddStatic(level, {{x + 1.2f, -1.6f, z + 2}, {3, 2.4f, 0.5f}, Palette::DarkWood});
  // Barrels stand in pairs 6 beyond each end, at z 37 and -17, 3 to either side of the way in.
  for (const float z : {posts[0].z + 6, posts[2].z - 6})
    for (const float side : {-3.0f, 3.0f}) AddBarrel(level, {x + side, 0, z}, Palette::Red);
}

/// Painted on the ground; higher coats cover lower ones.
void Paint(SceneObject& piece, float x, Vector2 size, const Color& color, int coat) {
  AddStatic(piece, {{x, 0.012f * coat, 0}, {size.x, 0.01f, size.y}, color}).castsShadow = false;
}

void BuildRoad(SceneObject& level) {
  constexpr float length = 4;
  // Rounded down and then spread evenly over the lap, so the pieces lie at least 4 apart and no
  // odd remainder is left at the finish.
  const int pieces = static_cast<int>(Road().Length() / length);
  for (int i = 0; i < pieces; ++i) {
    const float way = Road().Length() * (static_cast<float>(i) + 0.5f) / static_cast<float>(pieces);
    const Vector3 place = Road().At(way);
    // The test of z spares the finish straight, which crosses x 0 as well, at z -82.
    if (std::abs(place.x) < gully + 1.5f && place.z > 0) continue;  // in the air
    SceneObject& piece = AddPlace(level, "road", place, Road().TurnAt(way));
    // Half as long again as its share of the road, to cover the wedges that open on the outside of
    // bends.
    Paint(piece, 0, {roadWidth, length * 1.5f}, Palette::Asphalt, 1);
    // Neighbouring edges overlap. White takes coat 3 and red coat 4, so that they do not flicker
    // at one height.
    for (const float side : {-1.0f, 1.0f})
      Paint(piece, side * roadWidth / 2, {1.2f, length * 1.2f}, i % 2 ? Palette::Red : Palette::White, 3 + i % 2);
    if (i % 3 == 0) Paint(piece, 0, {0.3f, 2.4f}, Palette::White, 5);
  }
}

/// Two posts and a beam over the road. What shines belongs to the point, and is there while it is the next one.
SceneObject& AddArch(SceneObject& level, float way, const Color& color) {
  SceneObject& arch = AddPlace(level, "arch", Road().At(way), Road().TurnAt(way));
  // The posts' inner faces are 8.15 from the middle, 1.15 beyond the edge of the road.
  constexpr float side = roadWidth / 2 + 1.6f, height = 6.4f;
  for (const float x : {-side, side}) AddSolid(arch, {{x, height / 2, 0}, {0.9f, height, 0.9f}, color});
  AddStatic(arch, {{0, height + 0.6f, 0}, {2 * side + 0.9f, 1.2f, 0.9f}, color});
  return arch;
}

// Hangs a point of the wanted type under an arch, with a trigger that fills the gap between the
// posts and is 3 deep. Trigger and shining parts sit on an object of their own, so the arch stays
// when they go.
template <typename Point>
Point& AddPoint(SceneObject& arch, const Color& color) {
  constexpr float width = roadWidth + 2.4f, height = 6;
  SceneObject& point = AddPlace(arch, "point");
  AddBox(point, {0, height / 2, 0}, {width, height, 3}).SetTrigger(true);
  point.SetLayer(GameLayers::DontUseAim);
  Add(point, {{0, height / 2, 0}, {width, height, 0.1f}, color.WithAlpha(0.28f), "Box", "Glass"}).castsShadow = false;
  for (const float x : {-1.0f, 1.0f})
    Add(point, {{x * width / 2, height / 2, 0}, {0.3f, height, 1.2f}, color, "Box", "Bright"});
  return point.Add<Point>();
}

void BuildFinish(SceneObject& arch) {
  // Fourteen tiles span the road's width of 14. At 0.08 they lie above its highest coat, 5 * 0.012
  // = 0.06.
  for (int x = 0; x < 14; ++x)
    for (int z = 0; z < 3; ++z)
      AddStatic(arch, {{x - 6.5f, 0.08f, z - 1.0f}, {1, 0.01f, 1}, (x + z) % 2 ? Palette::Ink : Palette::White})
          .castsShadow = false;
  // Covers both faces of the beam: 0.47 is just outside its half depth of 0.45.
  for (int x = 0; x < 18; ++x)
    for (int y = 0; y < 2; ++y)
      for (const float z : {-0.47f, 0.47f})
        AddStatic(arch,
                  {{x - 8.5f, 6.75f + y * 0.6f, z}, {1, 0.6f, 0.05f}, (x + y) % 2 ? Palette::Ink : Palette::White});
}

void BuildStands(SceneObject& level) {
  for (const float x : {-44.0f, -16.0f, 20.0f}) {
    // Turned round, so that the rows rise away from the road and the fans look towards it.
    SceneObject& stand = AddPlace(level, "stand", {x, 0, -100}, 180);
    for (int row = 0; row < 4; ++row) {
      AddSolid(stand, {{0, 0.5f + row * 0.5f, row * 1.6f}, {24, 1.0f + row, 1.6f}, Palette::Concrete});
      for (int seat = 0; seat < 14; ++seat) {
        // Front seats 1, 4, 7, 10 and 13. They are tested before the gaps below, so none of them
        // is left empty.
        if (row == 0 && seat % 3 == 1) {  // in front some are seen to live
          AddFan(stand, {seat * 1.6f - 10.4f, 1, 0}, 180, seat / 3 + static_cast<int>(x + 44));
          continue;
        }
        // The sum is negative for some seats where x is below 0, but a multiple of 4 still leaves
        // 0.
        if ((seat * 7 + row * 5 + static_cast<int>(x)) % 4 == 0) continue;
        const Color& shirt = City::gaudy[(seat * 3 + row) % std::size(City::gaudy)];
        AddStatic(stand, {{seat * 1.6f - 10.4f, 1.45f + row, row * 1.6f}, {0.7f, 0.9f, 0.5f}, shirt});
        AddStatic(stand, {{seat * 1.6f - 10.4f, 2.15f + row, row * 1.6f}, {0.5f, 0.5f, 0.5f}, Palette::LightSkin});
      }
    }
    AddStatic(stand, {{0, 7.4f, 3}, {25, 0.3f, 8}, x > 0 ? Palette::Red : Palette::Blue});
    for (const float side : {-12.0f, 12.0f}) AddSolid(stand, {{side, 3.7f, 6}, {0.4f, 7.4f, 0.4f}, Palette::Metal});
  }
}

void AddCactus(SceneObject& level, Vector3 place, float size) {
  // The turn comes from the place, so that they differ and yet stay the same at every build.
  SceneObject& cactus = AddPlace(level, "cactus", place, place.x * 31);
  AddSolid(cactus, {{0, size, 0}, {0.5f * size, 2 * size, 0.5f * size}, Palette::DarkGreen});
  for (const float side : {-1.0f, 1.0f}) {
    AddStatic(cactus, {{side * 0.5f * size, size, 0}, {0.7f * size, 0.3f * size, 0.3f * size}, Palette::DarkGreen});
    AddStatic(cactus,
              {{side * 0.8f * size, 1.35f * size, 0}, {0.3f * size, 0.8f * size, 0.3f * size}, Palette::DarkGreen});
  }
}

void AddMesa(SceneObject& level, Vector3 place, float size) {
  // A layer starts 0.36 of size above the last but is 0.42 thick, so they sink into each other.
  // With size 5 they are 7.5, 6 and 4.5 wide.
  const Color layers[] = {Palette::Orange, Palette::Sand, Palette::Brick};
  for (int i = 0; i < 3; ++i)
    AddSolid(level, {place + Vector3{0, size * (0.2f + 0.36f * i), 0},
                     {size * (1.5f - 0.3f * i), size * 0.42f, size * (1.2f - 0.25f * i)},
                     layers[i]});
}

/// By the land that it stands in. Nothing is in anybody's way.
void BuildGrowth(SceneObject& level) {
  for (int i = 0; i < 22; ++i)
    for (int j = 0; j < 17; ++j) {
      // A number from 0 to 16 made from the grid cell, so the same plants grow at every build.
      // Cell 12, 6 gives 1926 % 17 = 5 and the place 20, -23.8. That is in the wood, and 5 % 4 is
      // not 0, so a tree of size 2.1 + 0.6 = 2.7 stands there.
      const int chance = (i * 37 + j * 91 + i * j * 13) % 17;
      const Vector3 place{-142 + i * 13.5f + chance % 5, 0, -108 + j * 13.2f + chance % 7};
      // The wide margin of 14 in z keeps the ends of the planks and their barrels free.
      const bool isInLagoon = place.x > lagoon.x - 3 && place.x < lagoon.x + lagoon.width + 3 &&
                              place.z > lagoon.y - 14 && place.z < lagoon.y + lagoon.height + 14;
      const bool isInGully = std::abs(place.x) < gully + 3 && place.z > -46;
      // Beyond z -94 is the room of the stands.
      if (isInLagoon || isInGully || !Road().IsClear(place, 9) || place.z < -94) continue;
      const float size = 1.5f + 0.12f * chance;
      if (place.z < -44) {
        if (chance % 3 == 0) AddTree(level, place, size);
        else if (chance % 3 == 1) AddFlowers(level, place, chance % 2 ? Palette::Pink : Palette::Yellow);
      } else if (place.x > 0) {
        if (chance % 4 != 0) AddTree(level, place, size + 0.6f);
      } else if (chance % 5 == 0) {
        // Asked before the cactus: 15 can be divided by 5 and by 3, and becomes a mesa.
        AddMesa(level, place, 4 + chance % 3);
      } else if (chance % 3 == 0) {
        AddCactus(level, place, size * 0.8f);
      }
    }
}

/// Nobody drives out.
void BuildRim(SceneObject& level) {
  for (const float side : {-1.0f, 1.0f}) {
    for (int i = 0; i < 12; ++i) {
      // Blocks 26 wide stand every 25, so they overlap and show no slit. Their tops change between
      // 12, 14 and 16.
      const float x = -reach.x + 12.5f + i * 25;
      const Color& color = x < -gully && side > 0 ? Palette::Sand : i % 2 ? Palette::Leaf : Palette::Pine;
      AddStatic(level, {{x, 4.0f + i % 3 * 2, side * (reach.y + 9)}, {26, 16, 18}, color});
    }
    for (int i = 0; i < 10; ++i) {
      const float z = -reach.y + 11.6f + i * 23.2f;
      // Of these two sides only the western one, from z -44 on, borders on the desert.
      const Color& color =
          side > 0 || z < -44 ? (i % 2 ? Palette::Leaf : Palette::Pine) : (i % 2 ? Palette::Sand : Palette::Orange);
      AddStatic(level, {{side * (reach.x + 9), 4.0f + i % 3 * 2, z}, {18, 16, 24}, color});
    }
  }
}

/// In two staggered rows behind the finish line.
std::vector<Ref<SceneObject>> AddGrid(SceneObject& level) {
  std::vector<Ref<SceneObject>> slots;
  for (int i = 0; i < mostRacers; ++i) {
    // Slot 0 is the nearest to the finish, at x -9. The others follow 5.5 apart, by turns 3.4 to
    // either side of the road's middle, and look along the drive.
    SceneObject& slot = AddPlace(level, "start", {-9 - 5.5f * i, 0.3f, i % 2 ? -85.4f : -78.6f}, 90);
    // 0.3 - 0.22 puts the mark at 0.08, above the coats of the road.
    AddStatic(slot, {{0, -0.22f, 2.8f}, {3, 0.01f, 0.25f}, Palette::White}).castsShadow = false;
    slots.push_back(slot);
  }
  return slots;
}

/// The last line lies right behind the finish.
std::vector<RaceTrackPath> Lines(const std::vector<float>& checkPoints) {
  constexpr int count = 64;
  const float finish = 2.5f;
  std::vector<RaceTrackPath> lines;
  // Runs from 1 to 64, so the last way is the whole lap, and At wraps the 2.5 added to it to just
  // past the finish.
  for (int i = 1; i <= count; ++i) {
    const float way = Road().Length() * static_cast<float>(i) / count;
    const Vector3 center = Road().At(way + finish);
    // A whole road width to each side, so a line reaches 7 beyond both edges.
    const Vector3 side = Quaternion::Euler(0, Road().TurnAt(way + finish), 0) * Vector3::Right * roadWidth;
    // Compares ways that are not wrapped. On the last line, at Length() + 2.5, all check points
    // therefore count as behind.
    const auto isBehind = [&](float checkPoint) { return checkPoint < way + finish; };
    lines.push_back({{center.x, center.z},
                     {center.x - side.x, center.z - side.z},
                     {center.x + side.x, center.z + side.z},
                     static_cast<int>(std::ranges::count_if(checkPoints, isBehind))});
  }
  return lines;
}

void AddRace(SceneObject& level) {
  SceneObject& holder = AddPlace(level, "race");
  RaceController& race = holder.Add<RaceController>();
  race.circleCount = raceLaps;
  race.startPositions = AddGrid(level);
  std::vector<float> ways;
  // In driving order. The second lies past the jump. The planks cut off a bend between the second
  // and the third, so whoever takes them still meets all three.
  for (const Vector3 place : {Vector3{94, 0, 34}, {-60, 0, 86}, {-122, 0, -52}}) {
    ways.push_back(Road().WayTo(place));
    race.checkPoints.push_back(AddPoint<RaceCheckPoint>(AddArch(level, ways.back(), Palette::Yellow), Palette::Yellow));
  }
  SceneObject& finish = AddArch(level, 0, Palette::Red);
  BuildFinish(finish);
  race.finish = AddPoint<RaceFinish>(finish, Palette::Green);
  // Needs the ways gathered above, as each line keeps the number of check points behind it.
  race.raceTrackPath = Lines(ways);
}

SCENE("race1_valley") {
  SceneObject& level = AddLevel("valley", 40);
  SetMood(Mood::Afternoon);
  BuildGround(level);
  BuildGully(level);
  BuildJump(level);
  BuildLagoon(level);
  BuildRoad(level);
  BuildStands(level);
  BuildGrowth(level);
  BuildRim(level);
  AddUnseenWalls(level, reach);

  AddCameraRig({-50, 18, -60}, {0, 0, -82});
  AddSurroundings("Wind");
  SpawnPointChief& spawns = AddMatch({TypeGame::race});
  // One place beside each slot of the grid, 10 from the middle of the road: 3 off its edge and
  // still before the stands.
  SpawnPointGroup besideTheGrid;
  for (int i = 0; i < mostRacers; ++i)
    besideTheGrid.listPoints.push_back(SpawnAt({-9 - 5.5f * i, 0.1f, -92}, {0, 0, -82}));
  ShareSpawns(spawns, besideTheGrid);
  AddRace(level);  // after the match, which it asks for the game type
  // What they show stands above the results.
  const StaticCamerasController& views =
      AddFixedCameras(AddMatchHud(), {{{24, 12, -60}, {0, -11, -84}}, {{-30, 14, 60}, {14, -14, 86}}});
  for (const auto& [team, camera] : views._cameras) camera->object.Add<FinishersView>();
}

ARENA("race1_valley") {
  arena.name = "Valley";
  arena.title = {"Long way valley", "Долина долгих кругов"};
  arena.isForTraining = false;  // nobody races alone
  arena.map = {{-160, -160, 320, 320}, 512};
  arena.view = {{-56, 30, -130}, {20, 0, -60}};
}

}  // namespace valley
