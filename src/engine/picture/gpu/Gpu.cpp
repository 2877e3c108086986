#include "engine/picture/gpu/Gpu.h"

#include <utility>

#include "engine/picture/Mesh.h"
#include "engine/picture/Texture.h"
#include "engine/picture/gpu/PictureWindow.h"

GpuObject::GpuObject(Generate generate, Free free) : _window(PictureWindow::Number()), _free(free) {
  generate(1, &_id);
}
GpuObject::GpuObject(GpuObject&& other) noexcept
    : _id(std::exchange(other._id, 0)), _window(other._window), _free(other._free) {}
GpuObject& GpuObject::operator=(GpuObject&& other) noexcept {
  std::swap(_id, other._id);
  std::swap(_window, other._window);
  std::swap(_free, other._free);
  return *this;
}
GpuObject::~GpuObject() {
  if (IsUsable()) _free(1, &_id);
}

bool GpuObject::IsUsable() const { return _id && PictureWindow::Current() && _window == PictureWindow::Number(); }

GLuint GpuTexture::Of(const Texture& texture) {
  if (texture.pixels.empty() || texture.pixels.size() != std::size_t{4} * texture.width * texture.height) return 0;
  if (!texture._gpu) texture._gpu = std::make_shared<GpuTexture>();
  GpuTexture& self = *texture._gpu;
  if (self._object.IsUsable() && self._version == texture.Version()) return self._object;

  if (!self._object.IsUsable()) self._object = GpuObject(glGenTextures, glDeleteTextures);
  self._version = texture.Version();
  glBindTexture(GL_TEXTURE_2D, self._object);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, texture.width, texture.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
               texture.pixels.data());
  const GLint border = texture.repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE;
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, border);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, border);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, texture.isSmooth ? GL_LINEAR : GL_NEAREST);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
  glGenerateMipmap(GL_TEXTURE_2D);
  return self._object;
}

int GpuMesh::Bind(const Mesh& mesh) {
  if (!mesh._isSound || mesh.triangles.empty()) return 0;
  if (!mesh._gpu) mesh._gpu = std::make_shared<GpuMesh>();
  GpuMesh& self = *mesh._gpu;
  if (!self._vertices.IsUsable() || self._version != mesh.Version()) self.Send(mesh);
  glBindBuffer(GL_ARRAY_BUFFER, self._vertices);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, self._triangles);
  return self._corners;
}

void GpuMesh::Send(const Mesh& mesh) {
  mesh.Check();  // it may have been written since
  const bool isNew = !_vertices.IsUsable();
  if (isNew) {
    _vertices = GpuObject(glGenBuffers, glDeleteBuffers);
    _triangles = GpuObject(glGenBuffers, glDeleteBuffers);
  }
  _version = mesh.Version();
  _corners = static_cast<int>(mesh.triangles.size());

  std::vector<Vertex> vertices(mesh.vertices.size());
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
  // What is sent again will change again.
  const GLenum usage = isNew ? GL_STATIC_DRAW : GL_DYNAMIC_DRAW;
  glBindBuffer(GL_ARRAY_BUFFER, _vertices);
  glBufferData(GL_ARRAY_BUFFER, vertices.size() * sizeof(Vertex), vertices.data(), usage);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _triangles);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, mesh.triangles.size() * sizeof(int32_t), mesh.triangles.data(), usage);
}
