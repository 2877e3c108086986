// Builds the basic meshes from quads whose corners run clockwise as seen from outside. Where a
// triangle is needed, a quad repeats one of its corners.
#define CONTENT_PACK START_PACK
#include "content/Builder.h"
#include "engine/picture/Mesh.h"

/// Most of the world is made of these, all of size 1 around the origin.

ASSET(Mesh, "Shapes/Box") { asset.AddBox({{}, Vector3::One / 2}); }

ASSET(Mesh, "Shapes/Square") {  // faces back, as what the camera looks at
  asset.AddQuad({-0.5f, -0.5f}, {-0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, -0.5f});
}

ASSET(Mesh, "Shapes/Ramp") {  // rises forward
  const Vector3 low{0, -0.5f, -0.5f}, high{0, 0.5f, 0.5f}, foot{0, -0.5f, 0.5f}, side{0.5f, 0, 0};
  // Slightly darker and bluish, for the faces other than the slope.
  const Color shade{0.85f, 0.85f, 0.88f, 1};
  asset.AddQuad(low - side, high - side, high + side, low + side);
  asset.AddQuad(foot + side, high + side, high - side, foot - side, shade);
  asset.AddQuad(foot - side, low - side, low + side, foot + side, shade);
  asset.AddQuad(foot - side, high - side, low - side, low - side, shade);
  asset.AddQuad(low + side, high + side, foot + side, foot + side, shade);
}

ASSET(Mesh, "Shapes/Cylinder") {  // upright
  constexpr int sides = 16;
  // A point on the edge at radius 0.5. Sixteen sides make steps of 22.5 degrees, and i = 16 comes
  // round to the start, so the last side closes the ring.
  const auto rim = [](int i, float y) {
    const float angle = 2 * Pi * i / sides;
    return Vector3{std::cos(angle) / 2, y, std::sin(angle) / 2};
  };
  for (int i = 0; i < sides; ++i) {
    asset.AddQuad(rim(i, -0.5f), rim(i, 0.5f), rim(i + 1, 0.5f), rim(i + 1, -0.5f));
    asset.AddQuad({0, 0.5f, 0}, rim(i + 1, 0.5f), rim(i, 0.5f), {0, 0.5f, 0});
    asset.AddQuad({0, -0.5f, 0}, rim(i, -0.5f), rim(i + 1, -0.5f), {0, -0.5f, 0});
  }
}

ASSET(Mesh, "Shapes/Ball") {
  constexpr int rings = 8, sides = 16;
  // Ring 0 is the lowest point and ring 8 the highest; at both the ring shrinks to a point and its
  // quads become triangles.
  const auto point = [](int ring, int side) {
    const float height = Pi * ring / rings, angle = 2 * Pi * side / sides;
    return Vector3{std::sin(height) * std::cos(angle), -std::cos(height), std::sin(height) * std::sin(angle)} / 2;
  };
  for (int ring = 0; ring < rings; ++ring)
    for (int side = 0; side < sides; ++side)
      asset.AddQuad(point(ring, side), point(ring + 1, side), point(ring + 1, side + 1), point(ring, side + 1));
  // Around the origin the direction to a vertex is also its normal, so the facets are shaded as
  // one round surface. This can run once the quads have filled both lists.
  for (std::size_t i = 0; i < asset.vertices.size(); ++i) asset.normals[i] = asset.vertices[i].Normalized();
}
