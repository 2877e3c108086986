/*
 * Packs and unpacks the cells of a storey and makes Detour polygons of them. MakePolygons unpacks
 * the cells into a layer, lets CutHole clear the ground under obstacles and builds regions,
 * outlines and a mesh in turn, which PolygonBytes writes as tile data. Baking calls it without
 * holes, and WalkableMesh calls it again when obstacles change.
 */
#include "engine/navigation/NavigationTiles.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/DetourTileCacheBuilder.h>

#include <algorithm>
#include <memory>

#include "engine/maths/Maths.h"
#include "engine/navigation/Pathfinder.h"

namespace {

/// Pairs of a count and a byte: streets are flat.
struct RunPacker : dtTileCacheCompressor {
  // At worst no two neighbouring bytes are equal, and each becomes a pair.
  int maxCompressedSize(int size) override { return 2 * size; }

  dtStatus compress(const uint8_t* plain, int size, uint8_t* packed, int, int* packedSize) override {
    *packedSize = 0;
    for (int at = 0, run; at < size; at += run) {
      // A count has to fit into a byte, so 300 equal bytes become runs of 255 and 45.
      for (run = 1; run < 255 && at + run < size && plain[at + run] == plain[at];) ++run;
      packed[(*packedSize)++] = static_cast<uint8_t>(run);
      packed[(*packedSize)++] = plain[at];
    }
    return DT_SUCCESS;
  }

  dtStatus decompress(const uint8_t* packed, int packedSize, uint8_t* plain, int room, int* size) override {
    *size = 0;
    for (int at = 0; at + 1 < packedSize; at += 2) {
      // Checked before filling, so that a damaged count cannot write past the room.
      if (*size + packed[at] > room) return DT_FAILURE;
      std::fill_n(plain + *size, packed[at], packed[at + 1]);
      *size += packed[at];
    }
    return DT_SUCCESS;
  }
};

/// Wide enough for a walker to pass it, and down to the ground below it.
void CutHole(dtTileCacheLayer& layer, const NavigationHole& hole) {
  using namespace NavigationTiles;
  const Vector3 half = hole.half + Vector3{walkerRadius, highestStep, walkerRadius};
  if (hole.isRound) {
    // Detour wants the foot of a cylinder and its full height, not the center.
    const Vector3 foot = hole.center - Vector3::Up * half.y;
    dtMarkCylinderArea(layer, layer.header->bmin, cell, cellHeight, &foot.x, half.x, 2 * half.y, 0);
    return;
  }
  const float cos = std::cos(Radians(hole.turn) / 2), sin = std::sin(-Radians(hole.turn) / 2);
  // These are half the negative sine and half the cosine of the whole turn, as dtMarkBoxArea
  // expects them: 0 and 0.5 for no turn, -0.5 and 0 for 90 degrees.
  const float turn[] = {cos * sin, cos * cos - 0.5f};
  dtMarkBoxArea(layer, layer.header->bmin, cell, cellHeight, &hole.center.x, &half.x, turn, 0);
}

std::string PolygonBytes(const dtTileCacheLayerHeader& storey, const dtTileCachePolyMesh& mesh) {
  using namespace NavigationTiles;
  // Detour's default filter passes no polygon without flags, so no way would be found if they
  // stayed 0.
  std::fill_n(mesh.flags, mesh.npolys, Pathfinder::Walkable);
  dtNavMeshCreateParams tile{};
  tile.verts = mesh.verts;
  tile.vertCount = mesh.nverts;
  tile.polys = mesh.polys;
  tile.polyAreas = mesh.areas;
  tile.polyFlags = mesh.flags;
  tile.polyCount = mesh.npolys;
  tile.nvp = DT_VERTS_PER_POLYGON;
  tile.walkableHeight = walkerHeight;
  tile.walkableRadius = walkerRadius;
  tile.walkableClimb = highestStep;
  tile.tileX = storey.tx;
  tile.tileY = storey.ty;
  tile.tileLayer = storey.tlayer;
  tile.cs = cell;
  tile.ch = cellHeight;
  std::copy_n(storey.bmin, 3, tile.bmin);
  std::copy_n(storey.bmax, 3, tile.bmax);

  uint8_t* data = nullptr;
  int size = 0;
  if (!dtCreateNavMeshData(&tile, &data, &size)) return {};
  std::string bytes(data, data + size);
  dtFree(data);
  return bytes;
}

}  // namespace

NavigationTiles::Range::Range(const Bounds& surface, const Bounds& piece) {
  // On a surface 30 metres wide, a piece from 10 to 20 touches tiles 0 and 1, as a tile is 14.4
  // across. A piece that ends before the surface begins gets an east or north of -1 or less, so
  // loops over it do nothing.
  const Vector3 low = piece.Min() - surface.Min(), high = piece.Max() - surface.Min(), size = surface.Size();
  west = std::max(Floored(low.x / across), 0);
  south = std::max(Floored(low.z / across), 0);
  east = Floored(std::min(high.x, size.x) / across);
  north = Floored(std::min(high.z, size.z) / across);
}

dtTileCacheCompressor& NavigationTiles::Packer() {
  static RunPacker packer;  // shared by all threads, as it has no state
  return packer;
}

std::string NavigationTiles::MakePolygons(std::string cells, std::span<const NavigationHole> holes) {
  constexpr float edgeError = 0.7f;  // cells by which an outline is straightened
  // Declared before the owners below, which release into it when they go.
  dtTileCacheAlloc memory;
  const auto own = [&]<typename T>(T* made, void (*free)(dtTileCacheAlloc*, T*)) {
    const auto release = [&memory, free](T* done) { free(&memory, done); };
    return std::unique_ptr<T, decltype(release)>(made, release);
  };

  dtTileCacheLayer* unpacked = nullptr;
  auto* bytes = reinterpret_cast<uint8_t*>(cells.data());
  if (dtStatusFailed(dtDecompressTileCacheLayer(&memory, &Packer(), bytes, static_cast<int>(cells.size()), &unpacked)))
    return {};
  const auto layer = own(unpacked, &dtFreeTileCacheLayer);
  // Holes go into the unpacked layer alone, before regions are built. The caller's cells stay
  // whole, so that the ground comes back once an obstacle leaves.
  for (const NavigationHole& hole : holes) CutHole(*layer, hole);

  const auto outlines = own(dtAllocTileCacheContourSet(&memory), &dtFreeTileCacheContourSet);
  const auto mesh = own(dtAllocTileCachePolyMesh(&memory), &dtFreeTileCachePolyMesh);
  const bool isMade =
      dtStatusSucceed(dtBuildTileCacheRegions(&memory, *layer, cellsAcrossASlope)) &&
      dtStatusSucceed(dtBuildTileCacheContours(&memory, *layer, cellsAcrossASlope, edgeError, *outlines)) &&
      dtStatusSucceed(dtBuildTileCachePolyMesh(&memory, *outlines, *mesh));
  return isMade && mesh->npolys > 0 ? PolygonBytes(*layer->header, *mesh) : std::string();
}
