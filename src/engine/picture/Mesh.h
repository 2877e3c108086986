#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/core/content/Resources.h"
#include "engine/maths/Color.h"
#include "engine/maths/Shapes.h"

class GpuMesh;

/// Triangles. Authored by content, or made and changed at run time: then call Changed.
class Mesh : public Asset {
 public:
  std::vector<Vector3> vertices;
  std::vector<Vector3> normals;  // this and what follows: as many as vertices, or none
  std::vector<Vector4> tangents;
  std::vector<Color> colors;
  std::vector<Vector2> uv;
  std::vector<Vector2> uv2;
  std::vector<uint8_t> bones;      // for a SkinnedRenderer: which of its bones each vertex hangs on
  std::vector<int32_t> triangles;  // three corners each, clockwise as seen from outside
  Bounds bounds;

  /// After the arrays were written. Throws, and draws nothing any more, where their lengths or indices do not fit.
  void Changed();
  uint32_t Version() const { return _version; }
  /// Empties every list but keeps their memory, for meshes that are made anew all the time.
  void Clear();
  void RecalculateBounds();
  /// Smooth where triangles share a vertex.
  void RecalculateNormals();

  /// Four corners, clockwise as seen from outside, with a normal of their own.
  void AddQuad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, const Color& color = {});
  /// For one that consists of quads alone, with four vertices each: brings the triangles in line with the vertices.
  void JoinQuads();
  /// Six faces, a little darker at the foot, so that boxes stand out from the ground and from each other. Each bit of
  /// `hiddenFaces` leaves one out.
  void AddBox(const Bounds& box, const Color& color = {}, int hiddenFaces = 0);

  /// Which way each vertex goes, and how far, while every part of the mesh grows by 1 on all its sides.
  const std::vector<Vector3>& Growth() const;

  /// The cube of size 1 around the origin that most of the world is made of.
  static Mesh& Box();

  void Loaded() override;
  bool IsBulk() const override { return true; }

 private:
  friend class GpuMesh;
  friend class SkinnedRenderer;  // turns the growth of its mesh with the bones
  void Check() const;

  uint32_t _version = 0;
  bool _isSound = false;
  mutable std::vector<Vector3> _growth;
  mutable uint32_t _growthVersion = 0;
  mutable std::shared_ptr<GpuMesh> _gpu;
};
