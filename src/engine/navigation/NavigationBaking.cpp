/*
 * Turns solid boxes into the packed bytes of a walkable surface, by way of Recast. Bake hands each
 * box to the tiles it may touch; BakeTile fills a heightfield from them, filters it and splits it
 * into storeys, and PackStorey packs the cells of one. For each storey Bake writes the tile's x
 * and z, the cells and the polygons, in the order in which WalkableMesh reads them.
 */
#include <recastnavigation/DetourTileCacheBuilder.h>
#include <recastnavigation/Recast.h>

#include <algorithm>
#include <map>
#include <stdexcept>

#include "engine/core/content/Archive.h"
#include "engine/maths/Maths.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/navigation/NavigationTiles.h"

namespace {

using namespace NavigationTiles;

constexpr int cellsAround = 4;    // of its neighbours, so that a tile knows the walls beside it
constexpr float steepest = 0.7f;  // the upward part of a walkable slope's normal
constexpr float evenest = 0.99f;  // and that of what is no slope
/// Slopes are an area of their own, so that a way has a corner where one begins and where it ends. The greater one
/// stays where two tops meet.
constexpr uint8_t slopeArea = RC_WALKABLE_AREA, evenArea = slopeArea - 1;

/// A solid as columns of cells meet it. It is filled, so that no floor is found inside of a house.
struct FilledBox {
  explicit FilledBox(const NavigationSolid& solid)
      : center(solid.center),
        axes{solid.rotation * Vector3::Right, solid.rotation * Vector3::Up, solid.rotation * Vector3::Forward},
        half{solid.half.x, solid.half.y, solid.half.z},
        bounds{center, {}} {
    for (int i = 0; i < 3; ++i) {
      if (std::abs(axes[i].y) < steepest) half[i] += cell / 2;  // no wall slips between two columns
      bounds.extents += Vector3{std::abs(axes[i].x), std::abs(axes[i].y), std::abs(axes[i].z)} * half[i];
    }
  }

  struct Span {
    float bottom = -Infinity, top = Infinity;
    uint8_t area = RC_NULL_AREA;
  };

  // Clips the upright line through x and z by the three pairs of faces and keeps the heights
  // between all of them. For an unturned box centered at height 1 and 2 high, start is -1 on the
  // up axis, which gives a = 0 and b = 2.
  std::optional<Span> At(float x, float z) const {
    Span span;
    for (int i = 0; i < 3; ++i) {
      const float start = Dot(Vector3{x, 0, z} - center, axes[i]), rise = axes[i].y;
      // The line runs along these faces, so it lies between them for its whole length or misses
      // the box.
      if (std::abs(rise) < 1e-4f) {
        if (std::abs(start) > half[i]) return std::nullopt;
        continue;
      }
      const float a = (-half[i] - start) / rise, b = (half[i] - start) / rise;
      span.bottom = std::max(span.bottom, std::min(a, b));
      // The lowest of the upper faces is the one walked on, so it alone decides the area; a rise
      // of 0.9 makes it a slope.
      if (std::max(a, b) >= span.top) continue;
      span.top = std::max(a, b);
      span.area = std::abs(rise) < steepest ? RC_NULL_AREA : std::abs(rise) < evenest ? slopeArea : evenArea;
    }
    return span.bottom <= span.top ? std::optional(span) : std::nullopt;
  }

  Vector3 center;
  std::array<Vector3, 3> axes;
  std::array<float, 3> half;
  Bounds bounds;
};

void FillColumns(rcContext& context, rcHeightfield& field, const FilledBox& box) {
  const auto column = [&](float place, int axis) { return Floored((place - field.bmin[axis]) / cell); };
  const auto level = [&](float y) {
    return static_cast<uint16_t>(std::clamp(Floored((y - field.bmin[1]) / cellHeight), 0, RC_SPAN_MAX_HEIGHT - 1));
  };
  const Vector3 low = box.bounds.Min(), high = box.bounds.Max();
  const int west = std::max(column(low.x, 0), 0), east = std::min(column(high.x, 0), field.width - 1);
  const int south = std::max(column(low.z, 2), 0), north = std::min(column(high.z, 2), field.height - 1);
  for (int z = south; z <= north; ++z)
    for (int x = west; x <= east; ++x) {
      const auto span = box.At(field.bmin[0] + (x + 0.5f) * cell, field.bmin[2] + (z + 0.5f) * cell);
      // A box below the field has to go here, or level would lift it to 0 and make a floor of it.
      if (!span || span->top < field.bmin[1]) continue;
      // The 1 added to the top gives even a flat span some thickness. A top above the field still
      // blocks but is not walked on. The last 1 lets the areas of tops one level apart merge.
      rcAddSpan(&context, field, x, z, level(span->bottom), level(span->top) + 1,
                span->top <= field.bmax[1] ? span->area : RC_NULL_AREA, 1);
    }
}

void NeedStep(bool hasWorked) {
  if (!hasWorked) throw std::runtime_error("the walkable surface cannot be baked: too much stands in one place");
}

std::string PackStorey(const rcHeightfieldLayer& storey, int x, int z, int number) {
  dtTileCacheLayerHeader header{};
  header.magic = DT_TILECACHE_MAGIC;
  header.version = DT_TILECACHE_VERSION;
  header.tx = x;
  header.ty = z;
  header.tlayer = number;
  std::copy_n(storey.bmin, 3, header.bmin);
  std::copy_n(storey.bmax, 3, header.bmax);
  header.hmin = storey.hmin;
  header.hmax = storey.hmax;
  header.width = storey.width;
  header.height = storey.height;
  header.minx = storey.minx;
  header.maxx = storey.maxx;
  header.miny = storey.miny;
  header.maxy = storey.maxy;

  uint8_t* data = nullptr;
  int size = 0;
  NeedStep(dtStatusSucceed(
      dtBuildTileCacheLayer(&Packer(), &header, storey.heights, storey.areas, storey.cons, &data, &size)));
  std::string bytes(data, data + size);
  dtFree(data);
  return bytes;
}

// The field is 48 + 2 * 4 = 56 cells wide, 16.8 metres for a tile of 14.4; the margin falls away
// when the storeys are built.
std::vector<std::string> BakeTile(const std::vector<const FilledBox*>& boxes, const Bounds& surface, int x, int z) {
  constexpr int cells = cellsAcross + 2 * cellsAround;
  // Ground at a round height lies amid its cell, and the surface a little above it.
  const Vector3 low =
      surface.Min() + Vector3{x * across - cellsAround * cell, -cellHeight / 2, z * across - cellsAround * cell};
  const Vector3 high = low + Vector3{cells * cell, surface.Size().y, cells * cell};

  rcContext context(false);
  rcHeightfield field;
  NeedStep(rcCreateHeightfield(&context, field, cells, cells, &low.x, &high.x, cell, cellHeight));
  for (const FilledBox* box : boxes) FillColumns(context, field, *box);
  // The filters need all boxes in the field. This one runs first, as it could make ledges walkable
  // again that the next has taken out.
  rcFilterLowHangingWalkableObstacles(&context, cellsOfAStep, field);
  // On the steepest slope a cell rises about 6 levels, so its neighbours lie about 12 apart; with
  // the limit of one step, slopes would count as ledges.
  rcFilterLedgeSpans(&context, cellsOfAWalker, cellsAcrossASlope, field);
  rcFilterWalkableLowHeightSpans(&context, cellsOfAWalker, field);

  rcCompactHeightfield floors;
  rcHeightfieldLayerSet storeys;
  // Eroding takes 0.3 / 0.3 = 1 cell off along walls and edges, while the margin still shows the
  // walls of the neighbours.
  NeedStep(rcBuildCompactHeightfield(&context, cellsOfAWalker, cellsOfAStep, field, floors) &&
           rcErodeWalkableArea(&context, Rounded(walkerRadius / cell), floors) &&
           rcBuildHeightfieldLayers(&context, floors, cellsAround, cellsOfAWalker, storeys));
  std::vector<std::string> packed;
  for (int i = 0; i < storeys.nlayers; ++i) packed.push_back(PackStorey(storeys.layers[i], x, z, i));
  return packed;
}

}  // namespace

std::string NavigationSurface::Bake(const std::vector<NavigationSolid>& solids, const Bounds& bounds) {
  // The tiles point into this vector, so it must not change until they are baked.
  const std::vector<FilledBox> boxes(solids.begin(), solids.end());
  std::map<std::pair<int, int>, std::vector<const FilledBox*>> tiles;
  for (const FilledBox& box : boxes) {
    // What begins more than a walker's height above the surface takes no headroom from it.
    if (box.bounds.Min().y > bounds.Max().y + walkerHeight) continue;
    // Widened by the margin of 1.2 metres, so that a wall just past a tile's edge reaches that
    // tile as well.
    const Range range(bounds, {box.center, box.bounds.extents + Vector3::One * (cellsAround * cell)});
    for (int x = range.west; x <= range.east; ++x)
      for (int z = range.south; z <= range.north; ++z) tiles[{x, z}].push_back(&box);
  }

  ByteWriter baked;
  for (const auto& [place, within] : tiles)
    for (const std::string& cells : BakeTile(within, bounds, place.first, place.second)) {
      baked.Number<int32_t>(place.first);
      baked.Number<int32_t>(place.second);
      baked.Text(cells);
      baked.Text(MakePolygons(cells, {}));
    }
  return baked.Take();
}
