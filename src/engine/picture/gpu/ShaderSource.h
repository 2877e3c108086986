#pragma once

#include <string>

class Material;
struct Shader;

/// The text of a shader as the graphics library compiles it.
struct ShaderSource {
  std::string vertex;
  std::string fragment;

  static ShaderSource Of(const Shader& shader, const std::string& defines);
  /// What sets apart the variants of a shader: the textures and switches that a material uses.
  static std::string Defines(const Shader& shader, const Material& material, bool hasShadows);

  /// Surfaces in "_ThroughWallsColor" alone.
  static ShaderSource ThroughWalls();
  /// Depth alone.
  static ShaderSource Shadow();
  static ShaderSource Sky();
};
