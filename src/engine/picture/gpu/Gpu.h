#pragma once

#include <epoxy/gl.h>

#include <cstdint>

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

  /// Binds its triangles and vertices. Answers how many corners there are to draw.
  static int Bind(const Mesh& mesh);

 private:
  void Send(const Mesh& mesh);

  GpuObject _vertices;
  GpuObject _triangles;
  uint32_t _version = 0;
  int _corners = 0;
};
