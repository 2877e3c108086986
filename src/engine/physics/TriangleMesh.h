#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/maths/Shapes.h"

class Mesh;
class btBvhTriangleMeshShape;
class btTriangleIndexVertexArray;

/// The triangles of a mesh in its own space, sorted so that those in a region are found quickly.
class TriangleMesh {
 public:
  /// Colliders of one mesh share it. None where the mesh is empty or damaged.
  static std::shared_ptr<const TriangleMesh> Of(const Mesh& mesh);

  explicit TriangleMesh(const Mesh& mesh);
  ~TriangleMesh();

  using Visit = std::function<void(int triangle, Vector3 a, Vector3 b, Vector3 c)>;
  void ForEachWithin(const Bounds& bounds, const Visit& visit) const;
  void ForEachOnWay(Vector3 from, Vector3 to, const Visit& visit) const;
  const Bounds& GetBounds() const { return _bounds; }
  const std::vector<Vector3>& Corners() const { return _corners; }
  btBvhTriangleMeshShape& Shape() const { return *_shape; }

 private:
  std::vector<Vector3> _corners;
  std::vector<int32_t> _triangles;
  Bounds _bounds;
  std::unique_ptr<btTriangleIndexVertexArray> _arrays;
  std::unique_ptr<btBvhTriangleMeshShape> _shape;
};
