#pragma once

#include <cstdint>
#include <string>

class Material;
struct Shader;

/// The text of a shader as the graphics library compiles it.
struct ShaderSource {
  std::string vertex;
  std::string fragment;

  /// What sets apart the variants of a shader, a bit each: shadows, the finest picture, and the textures and switches
  /// that a material uses.
  using Variant = uint64_t;
  static Variant VariantOf(const Shader& shader, const Material& material, bool hasShadows, bool isFinest);
  static ShaderSource Of(const Shader& shader, Variant variant);

  /// Surfaces in "_ThroughWallsColor" alone.
  static ShaderSource ThroughWalls();
  /// Depth alone.
  static ShaderSource Shadow();
  static ShaderSource Sky();
};
