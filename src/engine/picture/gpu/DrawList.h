#pragma once

#include <array>
#include <cstdint>
#include <deque>
#include <unordered_map>
#include <vector>

#include "engine/maths/Color.h"
#include "engine/maths/Matrix.h"

class Material;
class Mesh;
struct Shader;

/// What one camera, or the sun for its shadows, is about to draw. Renderers add to it in any order; equal meshes with
/// equal materials become one call.
class DrawList {
 public:
  /// One drawn mesh, as the graphics library takes it.
  struct Instance {
    std::array<float, 12> toWorld;  // row by row
    std::array<uint8_t, 4> tint;
    uint32_t receivesShadow;

    Matrix ToWorld() const;
  };
  struct Batch {
    const Mesh* mesh;
    const Material* material;
    const Shader* shader;
    bool isMirrored;  // a negative scale turns the triangles over
    int order;
    float distance;  // of the nearest instance, along the view
    std::vector<Instance> instances;
    std::size_t firstInstance;  // counted over all batches in order of drawing
  };

  /// Mesh and material must live until the frame is drawn. A material of an unknown shader draws nothing.
  void Add(const Mesh& mesh, const Material& material, const Matrix& toWorld, const Color& tint = {},
           bool receivesShadow = true);

  /// Forgets what was there, and takes a new place to look from.
  void Begin(Vector3 eye, const Quaternion& turn, bool isOrthographic);
  /// The same for shadows, which take every material for the same.
  void BeginShadows(Vector3 eye, const Quaternion& turn);
  bool IsForShadows() const { return _isForShadows; }
  /// What turns a flat thing to the view.
  const Quaternion& Turn() const { return _turn; }
  /// From the eye to a point.
  Vector3 WayTo(Vector3 point) const { return _isOrthographic ? _turn * Vector3::Forward : point - _eye; }
  /// Everything added, in order of drawing.
  std::vector<const Batch*> Batches();
  bool IsEmpty() const { return _used == 0; }

 private:
  struct Key {
    const Mesh* mesh;
    const Material* material;
    bool isMirrored;
    bool operator==(const Key&) const = default;
  };
  struct KeyHash {
    std::size_t operator()(const Key& key) const;
  };

  Batch& NewBatch(const Mesh& mesh, const Material& material, const Shader& shader, bool isMirrored);

  Vector3 _eye;
  Quaternion _turn;
  bool _isOrthographic = false;
  bool _isForShadows = false;
  std::deque<Batch> _batches;  // those in use come first; the rest keep their memory for later frames
  std::size_t _used = 0;
  std::unordered_map<Key, Batch*, KeyHash> _shared;
};
