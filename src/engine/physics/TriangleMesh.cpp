/*
 * Builds search trees over the triangles of meshes and shares them between callers. Of looks in a
 * cache kept for each thread, keyed by the mesh's instance number, and builds anew when the
 * version differs or nobody holds the old tree. The two ForEach methods pass what the tree finds
 * to a callback, in the engine's own vectors.
 */
#include "engine/physics/TriangleMesh.h"

#include <BulletCollision/CollisionShapes/btBvhTriangleMeshShape.h>
#include <BulletCollision/CollisionShapes/btTriangleIndexVertexArray.h>

#include <algorithm>
#include <unordered_map>

#include "engine/physics/Bullet.h"
#include "engine/picture/Mesh.h"

namespace {

struct Known {
  uint32_t version;
  // Weak, so that the cache keeps no triangles alive once their last holder lets go.
  std::weak_ptr<const TriangleMesh> triangles;
};
thread_local std::unordered_map<int, Known> known;

struct Visitor : btTriangleCallback {
  const TriangleMesh::Visit& visit;
  explicit Visitor(const TriangleMesh::Visit& v) : visit(v) {}
  void processTriangle(btVector3* corners, int, int index) override {
    visit(index, FromBullet(corners[0]), FromBullet(corners[1]), FromBullet(corners[2]));
  }
};

bool IsWhole(const Mesh& mesh) {
  const int count = static_cast<int>(mesh.vertices.size());
  return !mesh.triangles.empty() && mesh.triangles.size() % 3 == 0 &&
         std::ranges::all_of(mesh.triangles, [&](int i) { return i >= 0 && i < count; }) &&
         std::ranges::all_of(mesh.vertices, [](Vector3 v) { return IsUsable(v); });
}

}  // namespace

std::shared_ptr<const TriangleMesh> TriangleMesh::Of(const Mesh& mesh) {
  Known& entry = known[mesh.InstanceNumber()];
  if (auto triangles = entry.triangles.lock(); triangles && entry.version == mesh.Version()) return triangles;
  // The entry in use is spared, as it is written to below; erasing others leaves the reference to
  // it valid.
  std::erase_if(known, [&](const auto& k) { return &k.second != &entry && k.second.triangles.expired(); });
  if (!IsWhole(mesh)) return nullptr;
  auto triangles = std::make_shared<const TriangleMesh>(mesh);
  entry = {mesh.Version(), triangles};
  return triangles;
}

// Reads the first corner at once, so the mesh must have one; IsWhole makes sure of that for Of.
TriangleMesh::TriangleMesh(const Mesh& mesh)
    : _corners(mesh.vertices), _triangles(mesh.triangles), _bounds{_corners[0], Vector3::Zero} {
  for (Vector3 corner : _corners) _bounds.Include(corner);
  // Bullet keeps pointers into both vectors and copies nothing, so neither may change while the
  // shape lives.
  _arrays = std::make_unique<btTriangleIndexVertexArray>(
      static_cast<int>(_triangles.size() / 3), _triangles.data(), static_cast<int>(3 * sizeof(int32_t)),
      static_cast<int>(_corners.size()), &_corners[0].x, static_cast<int>(sizeof(Vector3)));
  _shape = std::make_unique<btBvhTriangleMeshShape>(_arrays.get(), true);
}

TriangleMesh::~TriangleMesh() = default;

// Goes by the boxes around triangles, so some that are visited may lie just outside the bounds.
void TriangleMesh::ForEachWithin(const Bounds& bounds, const Visit& visit) const {
  Visitor visitor(visit);
  _shape->processAllTriangles(&visitor, ToBullet(bounds.Min()), ToBullet(bounds.Max()));
}

void TriangleMesh::ForEachOnWay(Vector3 from, Vector3 to, const Visit& visit) const {
  Visitor visitor(visit);
  _shape->performRaycast(&visitor, ToBullet(from), ToBullet(to));
}
