/*
 * Keeps copies of textures and meshes in the graphics library and sends them again only when
 * needed. GpuTexture and GpuMesh hang on the picture or mesh they copy and remember the version
 * they sent; a newer version or a new window makes them send it again. GpuObject owns the single
 * names and ties them to the window they were made in. Large meshes are sorted into parts by place
 * on the way, so that a caller can leave some out.
 */
#include "engine/picture/gpu/Gpu.h"

#include <span>
#include <utility>

#include "engine/picture/Mesh.h"
#include "engine/picture/Texture.h"
#include "engine/picture/gpu/PictureWindow.h"

GpuObject::GpuObject(Generate generate, Free free) : _window(PictureWindow::Number()), _free(free) {
  generate(1, &_id);
}
// The other one keeps the name 0, so its destructor frees nothing.
GpuObject::GpuObject(GpuObject&& other) noexcept
    : _id(std::exchange(other._id, 0)), _window(other._window), _free(other._free) {}
// Swaps, so that what this one held is freed when the other one dies.
GpuObject& GpuObject::operator=(GpuObject&& other) noexcept {
  std::swap(_id, other._id);
  std::swap(_window, other._window);
  std::swap(_free, other._free);
  return *this;
}
GpuObject::~GpuObject() {
  if (IsUsable()) _free(1, &_id);
}

// Names are handed out anew in each window, so an old one could mean a different object there.
// Such a name is dropped without being freed.
bool GpuObject::IsUsable() const { return _id && PictureWindow::Current() && _window == PictureWindow::Number(); }

/// Whether its pixels are so much alike that nobody sees where one ends.
static bool IsFaint(std::span<const uint8_t> pixels) {
  constexpr int visible = 24;
  std::array<uint8_t, 4> least{255, 255, 255, 255}, most{};
  // Bytes 0, 4, 8 and so on are red, and the other channels follow likewise. Red from 100 to 123
  // differs by 23 and is faint; up to 124 it is not.
  for (std::size_t i = 0; i < pixels.size(); ++i) {
    least[i % 4] = std::min(least[i % 4], pixels[i]);
    most[i % 4] = std::max(most[i % 4], pixels[i]);
  }
  return std::ranges::equal(least, most, [](int low, int high) { return high - low < visible; });
}

GLuint GpuTexture::Of(const Texture& texture) {
  // This has to come before the pixels are read, as a packed picture has none until then.
  texture.Unpack();
  const std::span<const uint8_t> pixels = texture.pixels.Read();
  // The library reads four bytes for each pixel, so a picture of 2 by 2 must have exactly 16, or
  // it would read past the end.
  if (pixels.empty() || pixels.size() != std::size_t{4} * texture.width * texture.height) return 0;
  if (!texture._gpu) texture._gpu = std::make_shared<GpuTexture>();
  GpuTexture& self = *texture._gpu;
  if (self._object.IsUsable() && self._version == texture.Version()) return self._object;

  if (!self._object.IsUsable()) self._object = GpuObject(glGenTextures, glDeleteTextures);
  self._version = texture.Version();
  glBindTexture(GL_TEXTURE_2D, self._object);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, texture.width, texture.height, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
  const GLint border = texture.repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE;
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, border);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, border);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, texture.isSmooth ? GL_LINEAR : GL_NEAREST);
  // Pixels that are finer than the screen's are mixed, or lines would break. It costs much, and does nothing for grain.
  const bool isMixed = texture.isSmooth || !IsFaint(pixels);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, isMixed ? GL_LINEAR_MIPMAP_NEAREST : GL_NEAREST_MIPMAP_NEAREST);
  // The smaller levels are made from the pixels just sent. Without them the filter above would
  // leave the texture incomplete.
  glGenerateMipmap(GL_TEXTURE_2D);
  return self._object;
}

namespace {

/// Sorts the triangles of a mesh into cells that are about as large as they are.
std::vector<GpuMesh::Part> SortByPlace(const Mesh& mesh, std::vector<int32_t>& triangles) {
  constexpr float smallestCell = 12;  // metres: smaller ones hide little more, and each takes a look
  std::map<std::array<int, 4>, std::vector<std::size_t>> cells;
  for (std::size_t i = 0; i < triangles.size(); i += 3) {
    Bounds triangle{mesh.vertices[triangles[i]], {}};
    for (const int corner : {1, 2}) triangle.Include(mesh.vertices[triangles[i + corner]]);
    // Doubles from 12 until the cell is at least twice the largest extent: for an extent of 20 it
    // goes 12, 24, 48.
    float size = smallestCell;
    while (size < 2 * std::max({triangle.extents.x, triangle.extents.y, triangle.extents.z})) size *= 2;
    const Vector3 place = triangle.center / size;
    // The centre alone picks the cell, so a triangle may reach beyond it. At size 48 a centre at x
    // = 100 falls into column 2.
    cells[{Rounded(size), Floored(place.x), Floored(place.z), Floored(place.y)}].push_back(i);
  }

  std::vector<GpuMesh::Part> parts;
  std::vector<int32_t> sorted;
  for (const auto& [cell, members] : cells) {
    const auto first = static_cast<int>(sorted.size());
    // Starts at a real corner; an empty box at the origin would stretch the bounds to there.
    Bounds bounds{mesh.vertices[triangles[members[0]]], {}};
    for (const std::size_t member : members)
      for (const int corner : {0, 1, 2}) {
        sorted.push_back(triangles[member + corner]);
        bounds.Include(mesh.vertices[sorted.back()]);
      }
    parts.push_back({bounds, first, static_cast<int>(sorted.size()) - first});
  }
  // The parts count corners in the new order, so the caller must send these triangles and not
  // those of the mesh.
  triangles = std::move(sorted);
  return parts;
}

}  // namespace

const std::vector<GpuMesh::Part>& GpuMesh::Bind(const Mesh& mesh, Order order) {
  static const std::vector<Part> nothing;
  if (!mesh._isSound || mesh.triangles.empty()) return nothing;
  if (!mesh._gpu) mesh._gpu = std::make_shared<GpuMesh>();
  GpuMesh& self = *mesh._gpu;
  if (!self._vertices.IsUsable() || self._version != mesh.Version()) self.Send(mesh, order);
  glBindBuffer(GL_ARRAY_BUFFER, self._vertices);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, self._triangles);
  return self._parts;
}

void GpuMesh::BindGrowth(const Mesh& mesh) {
  if (!mesh._gpu) return;
  GpuMesh& self = *mesh._gpu;
  const bool isNew = !self._growth.IsUsable();
  if (isNew) self._growth = GpuObject(glGenBuffers, glDeleteBuffers);
  glBindBuffer(GL_ARRAY_BUFFER, self._growth);
  // Notes the new version and compares the old one in one go. A new buffer is empty, so it is
  // filled even if the versions agree.
  if (std::exchange(self._growthVersion, mesh.Version()) == mesh.Version() && !isNew) return;
  const std::vector<Vector3>& growth = mesh.Growth();
  glBufferData(GL_ARRAY_BUFFER, growth.size() * sizeof(Vector3), growth.data(), GL_STATIC_DRAW);
}

void GpuMesh::Send(const Mesh& mesh, Order order) {
  mesh.Check();  // it may have been written since
  const bool isNew = !_vertices.IsUsable();
  if (isNew) {
    _vertices = GpuObject(glGenBuffers, glDeleteBuffers);
    _triangles = GpuObject(glGenBuffers, glDeleteBuffers);
  }
  _version = mesh.Version();
  std::vector<int32_t> triangles = mesh.triangles;
  // What is sent again will change again.
  const bool isSorted = order == Order::Any && isNew && triangles.size() > 1000;
  // The limit counts corners, so sorting starts at 334 triangles. Otherwise a single part covers
  // the whole mesh.
  _parts =
      isSorted ? SortByPlace(mesh, triangles) : std::vector{Part{mesh.bounds, 0, static_cast<int>(triangles.size())}};

  std::vector<Vertex> vertices(mesh.vertices.size());
  // Clamped, because a larger number would not fit into a signed byte. The rest is cut off: 0.5
  // gives 63.
  const auto whole = [](float part) { return static_cast<int8_t>(std::clamp(part, -1.0f, 1.0f) * 127); };
  for (std::size_t i = 0; i < vertices.size(); ++i) {
    const Vector3 place = mesh.vertices[i];
    const Vector3 normal = mesh.normals.empty() ? Vector3::Up : mesh.normals[i];
    const Color color = mesh.colors.empty() ? Color() : mesh.colors[i];
    const Vector2 uv = mesh.uv.empty() ? Vector2() : mesh.uv[i];
    const Vector2 uv2 = mesh.uv2.empty() ? Vector2() : mesh.uv2[i];
    vertices[i] = {{place.x, place.y, place.z},
                   {whole(normal.x), whole(normal.y), whole(normal.z), 0},
                   color.Bytes(),
                   {uv.x, uv.y},
                   {uv2.x, uv2.y}};
  }
  const GLenum usage = isNew ? GL_STATIC_DRAW : GL_DYNAMIC_DRAW;
  glBindBuffer(GL_ARRAY_BUFFER, _vertices);
  glBufferData(GL_ARRAY_BUFFER, vertices.size() * sizeof(Vertex), vertices.data(), usage);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _triangles);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, triangles.size() * sizeof(int32_t), triangles.data(), usage);
}
