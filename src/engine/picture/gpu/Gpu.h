#pragma once

#include <epoxy/gl.h>

#include <array>
#include <cstdint>
#include <vector>

#include "engine/maths/Shapes.h"

class Mesh;
class Texture;

/// An object of the graphics library, freed with its owner. It does not outlive the window in which it was made.
class GpuObject {
 public:
  using Generate = void (*)(GLsizei, GLuint*);
  using Free = void (*)(GLsizei, const GLuint*);

  GpuObject() = default;
  /// By a pair such as glGenBuffers and glDeleteBuffers.
  GpuObject(Generate generate, Free free);
  GpuObject(GpuObject&& other) noexcept;
  GpuObject& operator=(GpuObject&& other) noexcept;
  ~GpuObject();

  /// False once its window is gone.
  bool IsUsable() const;
  operator GLuint() const { return _id; }

 private:
  GLuint _id = 0;
  int _window = 0;
  Free _free = nullptr;
};

/// A texture as it was last sent to the graphics library.
class GpuTexture {
 public:
  /// Sends it where it is new or has changed. 0 for one without pixels.
  static GLuint Of(const Texture& texture);

 private:
  GpuObject _object;
  uint32_t _version = 0;
};

/// The same for a mesh.
class GpuMesh {
 public:
  struct Vertex {
    float position[3];
    int8_t normal[4];
    std::array<uint8_t, 4> color;
    float uv[2];
    float uv2[2];
  };

  /// Triangles that lie close together, in the space of the mesh.
  struct Part {
    Bounds bounds;
    int firstCorner, corners;
  };

  /// What is see-through lies over each other as the mesh says; solid things may be drawn in any order.
  enum class Order : bool { Any, Own };

  /// Binds its triangles and vertices. Answers what there is to draw: a large mesh comes in parts, so that those out of
  /// sight can be left out, unless it keeps its own order.
  static const std::vector<Part>& Bind(const Mesh& mesh, Order order);
  /// Binds what it goes with, vertex by vertex, as it grows. For a mesh that was bound before.
  static void BindGrowth(const Mesh& mesh);

 private:
  void Send(const Mesh& mesh, Order order);

  GpuObject _vertices;
  GpuObject _triangles;
  GpuObject _growth;  // none before it is asked for
  uint32_t _version = 0, _growthVersion = 0;
  std::vector<Part> _parts;
};
