#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"

/// A light. The first directional one is the sun, which lights the world along its object's forward axis and throws
/// shadows; of the others the game reads and writes the values.
class Light : public Component {
 public:
  enum class Type : uint8_t { Directional, Point, Spot };

  Type type = Type::Directional;
  static constexpr Color defaultColor = Color::Hex(0xfff1d6);
  static constexpr float defaultIntensity = 0.62f;  // with the light of the sky a white floor is just white
  Color color = defaultColor;
  float intensity = defaultIntensity;
  float range = 10;

  /// The enabled ones, in the order in which they came on.
  static const std::vector<Ref<Light>>& All();
  /// The first directional one, or none. Without one the world is lit from over the shoulder.
  static Ref<Light> Sun();
  static Vector3 SunDirection();
  static Color SunLight();

  void OnEnable() override;
  void OnDisable() override;
};
