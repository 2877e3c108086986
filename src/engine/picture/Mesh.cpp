/*
 * Builds and checks triangle meshes whose lists run parallel, one entry for each vertex. AddQuad
 * and AddBox append to the lists and widen the bounds, while JoinQuads touches the triangles
 * alone. After such work comes Changed: it raises the version, by which Growth knows that its
 * stored result is old, and runs the check that decides whether the mesh is sound.
 */
#include "engine/picture/Mesh.h"

#include <stdexcept>

DESCRIBE(Mesh, Asset) {
  FIELD(vertices);
  FIELD(normals);
  FIELD(tangents);
  FIELD(colors);
  FIELD(uv);
  FIELD(uv2);
  FIELD(bones);
  FIELD(triangles);
  FIELD(bounds);
}

void Mesh::Loaded() {
  // Most stay as they are: what their lists hold in reserve would never be used.
  const auto shrink = [](auto&... lists) { (lists.shrink_to_fit(), ...); };
  shrink(vertices, normals, tangents, colors, uv, uv2, bones, triangles);
  Changed();
}

void Mesh::Changed() {
  ++_version;
  // Cleared first: when Check throws, the mark stays false, though the version has moved on.
  _isSound = false;
  Check();
  _isSound = true;
}

void Mesh::Check() const {
  const std::size_t count = vertices.size();
  for (const std::size_t length : {normals.size(), tangents.size(), colors.size(), uv.size(), uv2.size(), bones.size()})
    if (length != 0 && length != count)
      throw std::invalid_argument(Join("the mesh ", name, " has ", count, " vertices, but a list of ", length));
  if (triangles.size() % 3 != 0) throw std::invalid_argument(Join("the mesh ", name, " ends within a triangle"));
  uint32_t highest = 0;  // a negative one counts as very high
  for (const int32_t corner : triangles) highest = std::max(highest, static_cast<uint32_t>(corner));
  // A corner of -1 has become 4294967295 and fails here; the message casts it back to -1.
  if (!triangles.empty() && highest >= count)
    throw std::out_of_range(Join("the mesh ", name, " has no vertex ", static_cast<int32_t>(highest)));
}

void Mesh::Clear() {
  vertices.clear();
  normals.clear();
  tangents.clear();
  colors.clear();
  uv.clear();
  uv2.clear();
  bones.clear();
  triangles.clear();
  bounds = {};
}

void Mesh::RecalculateBounds() {
  // Starts at a vertex, since an empty box at the origin would stretch the bounds to there.
  bounds = vertices.empty() ? Bounds{} : Bounds{vertices[0], {}};
  for (const Vector3 vertex : vertices) bounds.Include(vertex);
}

void Mesh::RecalculateNormals() {
  normals.assign(vertices.size(), {});
  for (std::size_t i = 0; i + 2 < triangles.size(); i += 3) {
    const int32_t a = triangles[i], b = triangles[i + 1], c = triangles[i + 2];
    const Vector3 normal = Cross(vertices[b] - vertices[a], vertices[c] - vertices[a]);  // larger triangles count more
    for (const int32_t corner : {a, b, c}) normals[corner] += normal;
  }
  for (Vector3& normal : normals) normal = normal.Normalized();
}

// Computed again only when the version has moved, so new vertices count after Changed alone.
// Without normals every growth is zero.
const std::vector<Vector3>& Mesh::Growth() const {
  if (std::exchange(_growthVersion, _version) == _version) return _growth;
  // Each side that a corner belongs to takes it along. What looks nearly the same way is one side, bent.
  struct Corner {
    std::vector<Vector3> sides;
    Vector3 way;
  };
  // Brings together the vertices that share a place but have normals of their own, or faces would
  // tear apart as they grow. Pointers to the entries stay valid while a map takes in more.
  std::map<std::array<int, 4>, Corner> corners;  // by bone and place, in tenths of a millimetre
  std::vector<const Corner*> cornerOf;
  for (std::size_t i = 0; i < normals.size(); ++i) {
    const Vector3 place = vertices[i] * 10'000, normal = normals[i];
    Corner& corner = corners[{bones.empty() ? 0 : bones[i], Rounded(place.x), Rounded(place.y), Rounded(place.z)}];
    cornerOf.push_back(&corner);
    // 0.7 is the cosine of about 45 degrees. At a cube's corner the three normals have a dot
    // product of 0, so each counts and the way is, say, (1, 1, 1).
    if (std::ranges::any_of(corner.sides, [&](Vector3 side) { return Dot(side, normal) > 0.7f; })) continue;
    corner.sides.push_back(normal);
    corner.way += normal;
  }
  _growth.assign(vertices.size(), {});
  for (std::size_t i = 0; i < cornerOf.size(); ++i) _growth[i] = cornerOf[i]->way;
  return _growth;
}

void Mesh::AddQuad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, const Color& color) {
  if (vertices.empty()) bounds = {a, {}};
  for (const Vector3 corner : {a, b, c, d}) bounds.Include(corner);
  const auto first = static_cast<int32_t>(vertices.size());
  vertices.insert(vertices.end(), {a, b, c, d});
  // Tangents, uv2 and bones are not filled here: a mesh that has them must lengthen them too, or
  // Check throws.
  normals.insert(normals.end(), 4, Cross(b - a, c - a).Normalized());
  colors.insert(colors.end(), 4, color);
  uv.insert(uv.end(), {{0, 0}, {0, 1}, {1, 1}, {1, 0}});
  triangles.insert(triangles.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
}

void Mesh::JoinQuads() {
  // With 12 vertices and 6 indices, has is 1 and needs is 3: two quads are added, the first as 4,
  // 5, 6, 4, 6, 7.
  const std::size_t has = triangles.size() / 6, needs = vertices.size() / 4;
  triangles.resize(needs * 6);
  for (std::size_t quad = has; quad < needs; ++quad)
    for (int i = 0; i < 6; ++i) triangles[quad * 6 + i] = quad * 4 + std::array{0, 1, 2, 0, 2, 3}[i];
}

void Mesh::AddBox(const Bounds& box, const Color& color, int hiddenFaces) {
  constexpr Color footShade{0.78f, 0.78f, 0.82f, 1};
  const Vector3 a = box.Min(), b = box.Max();
  const auto face = [&](Vector3 lowerLeft, Vector3 upperLeft, Vector3 upperRight, Vector3 lowerRight) {
    const bool isHidden = hiddenFaces & 1;
    // Shifted before the return, so that each call uses up one bit, in the order of the calls
    // below: 1 hides the back, 16 the top, 32 the bottom.
    hiddenFaces >>= 1;
    if (isHidden) return;
    AddQuad(lowerLeft, upperLeft, upperRight, lowerRight, color);
    for (std::size_t i = vertices.size() - 4; i < vertices.size(); ++i)
      if (vertices[i].y == a.y) colors[i] = color * footShade;
  };
  face({a.x, a.y, a.z}, {a.x, b.y, a.z}, {b.x, b.y, a.z}, {b.x, a.y, a.z});  // back
  face({b.x, a.y, b.z}, {b.x, b.y, b.z}, {a.x, b.y, b.z}, {a.x, a.y, b.z});  // front
  face({a.x, a.y, b.z}, {a.x, b.y, b.z}, {a.x, b.y, a.z}, {a.x, a.y, a.z});  // left
  face({b.x, a.y, a.z}, {b.x, b.y, a.z}, {b.x, b.y, b.z}, {b.x, a.y, b.z});  // right
  face({a.x, b.y, a.z}, {a.x, b.y, b.z}, {b.x, b.y, b.z}, {b.x, b.y, a.z});  // top
  face({a.x, a.y, b.z}, {a.x, a.y, a.z}, {b.x, a.y, a.z}, {b.x, a.y, b.z});  // bottom
}

Mesh& Mesh::Box() {
  constexpr const char* path = "Shapes/Box";
  if (const Ref<Mesh> known = Resources::Load<Mesh>(path)) return *known;
  Mesh& box = Resources::Create<Mesh>(path);
  box.AddBox({{}, Vector3::One / 2});
  box.Changed();
  return box;
}
