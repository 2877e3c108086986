#pragma once

#include "engine/core/Component.h"

class BoxCollider;
class Mesh;

/// Darkens the floor around the upright boxes below its object, so that they are seen to stand on it. All of it is one
/// mesh, made when the level starts.
class ContactShade : public Component {
 public:
  float width = 0.55f;
  float darkness = 0.3f;

  void Start() override;

 private:
  void Surround(const BoxCollider& box, Mesh& mesh) const;
};
