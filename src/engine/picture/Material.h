#pragma once

#include <map>
#include <set>
#include <string>

#include "engine/core/Resources.h"
#include "engine/maths/Color.h"
#include "engine/picture/Texture.h"

/// How a surface looks: a shader by name and its parameters. Writing to one changes everybody who uses it; a renderer
/// that wants its own look reads `Renderer::OwnMaterial`.
class Material : public Asset {
 public:
  std::string shader = "Lit";
  /// Lower is drawn first: 2000 solid, 3000 and up see-through. -1 leaves it to the shader.
  int order = -1;
  std::set<std::string> switches;
  std::map<std::string, float> floats;
  std::map<std::string, Color> colors;
  std::map<std::string, Vector4> vectors;
  std::map<std::string, Ref<Texture>> textures;
  Vector2 textureScale{1, 1};
  Vector2 textureOffset;
};
