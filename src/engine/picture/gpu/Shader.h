#pragma once

#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

#include "engine/maths/Vector.h"

/// What the word in `Material::shader` stands for. Known without a screen as well.
struct Shader {
  enum class Blending : uint8_t {
    Solid,
    Fading,      // solid, but can become transparent as a whole
    SeeThrough,  // over what is there
    Glow         // adds its light to what is there
  };
  struct Parameter {
    std::string_view name;
    Vector4 value{};  // where neither the material nor anybody for all of them gives one
  };

  std::string_view name;
  std::string_view surface;  // its source: gives the colour of a point
  Blending blending = Blending::Solid;
  int order = 2000;
  bool isTwoSided = false;
  bool isHiddenByNearer = true;
  bool showsThroughWalls = false;  // in "_ThroughWallsColor"
  bool hasOutline = false;         // in "_RimColor", with the switch "RIMLIGHT_ON"
  std::vector<Parameter> parameters{};
  std::vector<std::string_view> textures{};
  std::vector<std::string_view> switches{};
  std::string_view motion = "vec3 moved(vec3 point) { return point; }";  // where a vertex of the world really is

  /// Whether what uses it is drawn far to near.
  bool IsSorted() const { return blending == Blending::SeeThrough || blending == Blending::Glow; }

  const Parameter* Find(std::string_view parameter) const;
  static std::span<const Shader> All();
  /// None when unknown.
  static const Shader* Named(std::string_view name);
};
