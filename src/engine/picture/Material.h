#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>

#include "engine/core/content/Resources.h"
#include "engine/maths/Color.h"
#include "engine/picture/Texture.h"

struct Shader;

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
  /// With the switch "RIMLIGHT_ON" there is a line in "_RimColor" around all surfaces of one figure together. Without a
  /// figure it runs around what has this material.
  Ref<SceneObject> figure;
  Vector2 textureScale{1, 1};
  Vector2 textureOffset;

  /// None where its name is unknown: the material then draws nothing.
  const Shader* GetShader() const;
  /// Whether the shader takes a parameter of that name. Others may be written and change nothing.
  bool Has(const std::string& parameter) const;
  /// As the shader gets it: this material's own value, else the one for all, else the shader's.
  float Float(const std::string& parameter) const { return Vector(parameter).x; }
  Vector4 Vector(const std::string& parameter) const;
  Ref<Texture> FindTexture(const std::string& parameter) const;

  /// Parameters for all materials that have no value of that name themselves. Nothing resets them.
  static Material& ForAll();

 private:
  std::optional<Vector4> OwnVector(const std::string& parameter) const;

  mutable const Shader* _shader = nullptr;  // the last one found
};
