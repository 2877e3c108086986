#pragma once

#include <cstdint>
#include <string>

class Material;
struct Shader;

/// The text of a shader as the graphics library compiles it.
struct ShaderSource {
  std::string vertex;
  std::string fragment;

  /// What can happen to a surface where it lies. A shader leaves out the rest, which would cost as much as if it did.
  struct Place {
    bool mayLieInShadow = false;
    bool mayThinOut = false;  // it is near to the eye
    auto operator<=>(const Place&) const = default;
  };

  /// What sets apart the variants of a shader, a bit each: its place, the finest picture, and the textures and switches
  /// that a material uses.
  using Variant = uint64_t;
  static Variant VariantOf(const Shader& shader, const Material& material, Place place, bool isFinest);
  static ShaderSource Of(const Shader& shader, Variant variant);

  /// Surfaces in "_ThroughWallsColor" alone.
  static ShaderSource ThroughWalls();
  /// Figures in one colour, larger on all sides by the width of a line.
  static ShaderSource Outline();
  /// Depth alone.
  static ShaderSource Shadow();
  static ShaderSource Sky();
};
