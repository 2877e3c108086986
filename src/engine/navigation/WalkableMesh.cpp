/*
 * Finds ways on the baked tiles and cuts obstacles out of them on demand. The constructor reads
 * the storeys and attaches their polygons to the Detour mesh; FindPath first has CutHoles renew
 * the tiles around both ends whose holes have changed, and only then searches. The mesh works
 * directly in the bytes kept in _tiles, so these must stay in place while a tile is attached.
 */
#include "engine/navigation/WalkableMesh.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshQuery.h>

#include <algorithm>
#include <array>
#include <stdexcept>

#include "engine/core/content/Archive.h"
#include "engine/maths/Maths.h"
#include "engine/navigation/NavigationTiles.h"

namespace {

constexpr int mostPolygonsOfATile = 256, mostPolygonsSearched = 4096, mostPolygonsOfAWay = 512, mostCorners = 128;
constexpr Vector3 snapping{2, 2, 2};
constexpr float detour = 20;  // metres beside both ends up to which obstacles are looked at

bool IsAboutTheSame(const NavigationHole& a, const NavigationHole& b) {
  return Distance(a.center, b.center) < NavigationTiles::cell / 2 && a.half == b.half &&
         std::abs(DeltaAngle(a.turn, b.turn)) < 3;
}

}  // namespace

WalkableMesh::WalkableMesh(std::string_view baked, const Bounds& bounds)
    : _bounds(bounds), _mesh(std::make_unique<dtNavMesh>()), _query(std::make_unique<dtNavMeshQuery>()) {
  dtNavMeshParams layout{};
  for (ByteReader reader(baked); reader.Left() > 0; ++layout.maxTiles) {
    const Place place{reader.Number<int32_t>(), reader.Number<int32_t>()};
    // Braces evaluate from left to right, so the cells are read before the polygons, as Bake wrote
    // them.
    _tiles[place].storeys.push_back({std::string(reader.Text()), std::string(reader.Text())});
  }
  const Vector3 origin = bounds.Min();
  std::copy_n(&origin.x, 3, layout.orig);
  layout.tileWidth = layout.tileHeight = NavigationTiles::across;
  layout.maxTiles = std::max(layout.maxTiles, 1);
  layout.maxPolys = mostPolygonsOfATile;
  if (dtStatusFailed(_mesh->init(&layout)) || dtStatusFailed(_query->init(_mesh.get(), mostPolygonsSearched)))
    throw std::runtime_error("the walkable surface is too large");
  // Only now, as storeys pushed later could move the strings that the mesh points into.
  for (auto& [place, tile] : _tiles)
    for (Storey& storey : tile.storeys) Attach(storey);
}

WalkableMesh::~WalkableMesh() = default;

void WalkableMesh::Attach(Storey& storey) {
  std::string& bytes = storey.polygons;
  storey.reference = 0;
  if (bytes.size() < sizeof(dtMeshHeader)) return;
  // Without flags Detour does not own the bytes and will not free them.
  _mesh->addTile(reinterpret_cast<uint8_t*>(bytes.data()), static_cast<int>(bytes.size()), 0, 0, &storey.reference);
}

bool WalkableMesh::FindPath(Vector3 from, Vector3 to, std::vector<Vector3>& corners) {
  Bounds ground{from, {}};
  ground.Include(to);
  CutHoles({ground.center, ground.extents + Vector3::One * detour});

  const dtQueryFilter all;
  dtPolyRef first = 0, last = 0;
  Vector3 start, end;
  _query->findNearestPoly(&from.x, &snapping.x, &all, &first, &start.x);
  _query->findNearestPoly(&to.x, &snapping.x, &all, &last, &end.x);
  // The search goes by the boxes around polygons, which reach much farther than they do.
  if (!first || !last || std::max(Distance(start, from), Distance(end, to)) > snapping.Length()) return false;

  std::array<dtPolyRef, mostPolygonsOfAWay> way;
  int length = 0;
  // When the end cannot be reached, Detour still gives a way to the nearest polygon it found, so
  // the last one is checked.
  _query->findPath(first, last, &start.x, &end.x, &all, way.data(), &length, mostPolygonsOfAWay);
  if (length == 0 || way[length - 1] != last) return false;

  std::array<Vector3, mostCorners> straight;
  int count = 0;
  const dtStatus status = _query->findStraightPath(&start.x, &end.x, way.data(), length, &straight[0].x, nullptr,
                                                   nullptr, &count, mostCorners, DT_STRAIGHTPATH_AREA_CROSSINGS);
  // Detour counts a way cut short for lack of room as a success, so the detail is asked for too.
  if (dtStatusFailed(status) || dtStatusDetail(status, DT_BUFFER_TOO_SMALL)) return false;
  corners.assign(straight.begin(), straight.begin() + count);
  // Who walked here on the surface stands in it, and would take a way of no length for a broken one.
  if (Distance(corners[0], from) < 0.01f) corners[0].y += 0.02f;
  return true;
}

void WalkableMesh::CutHoles(const Bounds& ground) {
  std::map<Place, std::vector<NavigationHole>> holes;
  const NavigationTiles::Range asked(_bounds, ground);
  for (const Ref<NavigationObstacle>& obstacle : NavigationObstacle::Enabled()) {
    const NavigationHole hole = obstacle->Hole();
    // The diagonal covers a box however it is turned: halves of 0.5 give 0.71 + 0.6 = 1.31 metres.
    const float reach = std::hypot(hole.half.x, hole.half.z) + 2 * NavigationTiles::walkerRadius;
    const NavigationTiles::Range touched(_bounds, {hole.center, Vector3::One * reach});
    for (int x = std::max(touched.west, asked.west); x <= std::min(touched.east, asked.east); ++x)
      for (int z = std::max(touched.south, asked.south); z <= std::min(touched.north, asked.north); ++z)
        holes[{x, z}].push_back(hole);
  }
  // Places are sorted by x and then z, so the asked part of each x is one stretch of the map, and
  // gaps in it are passed over.
  for (int x = asked.west; x <= asked.east; ++x)
    for (auto tile = _tiles.lower_bound({x, asked.south}); tile != _tiles.end() && tile->first <= Place(x, asked.north);
         ++tile) {
      const auto found = holes.find(tile->first);
      // A tile without holes is passed on too, as it may have to be made whole again.
      Cut(tile->second, found == holes.end() ? std::vector<NavigationHole>() : std::move(found->second));
    }
}

void WalkableMesh::Cut(Tile& tile, std::vector<NavigationHole> holes) {
  if (std::ranges::equal(holes, tile.holes, &IsAboutTheSame)) return;
  tile.holes = std::move(holes);
  for (Storey& storey : tile.storeys) {
    // It has to leave the mesh before its bytes are replaced.
    if (storey.reference) _mesh->removeTile(storey.reference, nullptr, nullptr);
    storey.polygons = NavigationTiles::MakePolygons(storey.cells, tile.holes);
    Attach(storey);
  }
}
